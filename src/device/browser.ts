import { capability } from './device'

export interface Browser {
  /** Opens an address outside the application. */
  open(url: string): Promise<void>
}

const browser = capability<Browser>('browser', {
  async open(url) {
    window.open(url, '_blank', 'noopener')
  },
}, {
  async open(url) {
    const { Browser } = await import('@capacitor/browser')
    await Browser.open({ url })
  },
})

/** Addresses from outside are opened, framed and played only when they are web addresses. */
export const isWebAddress = (url: unknown): url is string => typeof url === 'string' && /^https?:\/\//i.test(url)

/** Opens an address from outside in the system browser. Answers whether it did. */
export async function openOutside(url: unknown) {
  if (!isWebAddress(url)) return false
  await browser.open(url)
  return true
}
