// Links for chat apps and text messages. A phone's browser has one sheet for all its apps, so each app counts as there.
import { capability } from './device'

export type ChatApp = 'wechat' | 'qq'
export interface LinkCard { title: string, description: string, url: string }

export interface Share {
  /** Nothing when the phone can't tell. */
  installed(app: ChatApp): Promise<boolean | undefined>
  /** Hands a card over; what becomes of it nobody learns. */
  send(app: ChatApp, card: LinkCard): Promise<void>
  /** Opens a text message without a recipient. Gives the phone's words if it can't. */
  sms(text: string): Promise<string>
}

export const share = capability<Share>('share', {
  installed: async () => 'share' in navigator,
  async send(_app, { title, description, url }) {
    await navigator.share({ title, text: description, url }).catch(() => {})
  },
  async sms(text) {
    location.href = `sms:?&body=${encodeURIComponent(text)}` // "&" for iPhones
    return ''
  },
})
