import { capability } from './device'

export interface StatusBar {
  /** A colour as #RRGGBB, and whether the phone's signs on it are dark or light. */
  set(color: string, signs: 'dark' | 'light'): void
}

const browser: StatusBar = {
  set: color => document.querySelector('meta[name=theme-color]')?.setAttribute('content', color),
}

/** Until the first page, and when an iPhone comes back from its camera, the signs are as capacitor.config.json says. */
const phone: StatusBar = {
  async set(color, signs) {
    const { StatusBar, Style } = await import('@capacitor/status-bar')
    StatusBar.setStyle({ style: signs === 'dark' ? Style.Light : Style.Dark })
    StatusBar.setBackgroundColor({ color }) // iPhones and Android from 15 on show the page through instead
  },
}

export const statusbar = capability('statusbar', browser, phone)
