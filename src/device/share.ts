// Links for chat apps and text messages. A phone's browser has one sheet for all its apps, so each app counts as there;
// a browser without it puts the link on the clipboard.
import { clipboard } from './clipboard'
import { capability } from './device'

export type ChatApp = 'wechat' | 'qq'
export interface LinkCard { title: string, description: string, url: string }

export interface Share {
  /** Nothing when the phone can't tell. */
  installed(app: ChatApp): Promise<boolean | undefined>
  /** Hands a card over; what becomes of it nobody learns. Gives the phone's words if it has done something else. */
  send(app: ChatApp, card: LinkCard): Promise<string>
  /** Opens a text message without a recipient. Gives the phone's words if it can't. */
  sms(text: string): Promise<string>
}

export const share = capability<Share>('share', {
  installed: async () => true,
  async send(_app, { title, description, url }) {
    if (!('share' in navigator)) return await clipboard.copy(url) ? '已成功复制链接' : '复制链接失败！'
    await navigator.share({ title, text: description, url }).catch(() => {})
    return ''
  },
  async sms(text) {
    location.href = `sms:?&body=${encodeURIComponent(text)}` // "&" for iPhones
    return ''
  },
})
