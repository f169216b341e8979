import { capability } from './device'

export interface Orientation {
  /** Holds the screen upright or lying, where the device can. */
  lock(to: 'portrait' | 'landscape'): Promise<void>
}

const browser: Orientation = {
  async lock(to) {
    const { orientation } = screen as { orientation?: { lock?(to: string): Promise<void> } }
    await orientation?.lock?.(to).catch(() => {})
  },
}

const phone: Orientation = {
  async lock(to) {
    const { ScreenOrientation } = await import('@capacitor/screen-orientation')
    await ScreenOrientation.lock({ orientation: to })
  },
}

export const orientation = capability('orientation', browser, phone)
