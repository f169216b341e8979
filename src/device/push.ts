import { capability } from './device'

export interface Push {
  /** Registers the phone; it may ask the user first. */
  init(): Promise<void>
  /** The phone's address for notifications; empty until it is registered. */
  registrationID(): Promise<string>
  /** Hands over the extra text of each notification that the user opens, also of one opened before this call. */
  onOpened(opened: (extraParam: unknown) => void): void
  /** Takes away the notifications shown and the application's badge. */
  clear(): Promise<void>
  /** The number on the application's icon. */
  badge(count: number): void
}

const browser: Push = {
  init: async () => {},
  registrationID: async () => '',
  onOpened() {},
  clear: async () => {},
  badge() {},
}

let id = ''
const phone: Push = {
  async init() {
    const { PushNotifications } = await import('@capacitor/push-notifications')
    await PushNotifications.addListener('registration', token => id = token.value)
    const { receive } = await PushNotifications.requestPermissions()
    if (receive === 'granted') await PushNotifications.register()
  },
  registrationID: async () => id,
  async onOpened(opened) {
    const { PushNotifications } = await import('@capacitor/push-notifications')
    PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) => opened(notification.data?.extraParam))
  },
  async clear() {
    const { PushNotifications } = await import('@capacitor/push-notifications')
    await PushNotifications.removeAllDeliveredNotifications().catch(() => {}) // not registered: none are shown
  },
  badge() {}, // the plugin has no way to set it
}

export const push = capability('push', browser, phone)
