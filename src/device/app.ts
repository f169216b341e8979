import { capability } from './device'

export interface App {
  /** Settles when the phone's services can be used. */
  ready(): Promise<void>
  /** The user comes back to the application. */
  onResume(resumed: () => void): void
  /** The one handler of the phone's back button. A browser's Back goes through the history by itself. */
  onBackButton(pressed: () => void): void
  exit(): void
  /** Starts the application anew, at its first page. */
  restart(): void
}

const browser: App = {
  ready: async () => {},
  onResume() {},
  onBackButton() {},
  exit: () => close(),
  restart: () => location.replace(location.pathname + location.search), // without a fragment it is a new load
}

const phone: App = {
  ...browser,
  async onResume(resumed) {
    const { App } = await import('@capacitor/app')
    App.addListener('resume', resumed)
  },
  async onBackButton(pressed) {
    const { App } = await import('@capacitor/app')
    App.addListener('backButton', pressed)
  },
  async exit() {
    const { App } = await import('@capacitor/app')
    App.exitApp()
  },
}

export const app = capability('app', browser, phone)
