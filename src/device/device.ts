// The phone, a file for each capability: its interface, the browser's own way and the phone's.
// What the host page offers under `window.device` comes first, such as another bridge.

declare global {
  interface Window {
    device?: Record<string, unknown>
    Capacitor?: { isNativePlatform(): boolean, getPlatform(): string }
  }
}

/** "android" or "ios" in the phone's own shell, "web" in a browser. */
export const platform = window.Capacitor?.isNativePlatform() ? window.Capacitor.getPlatform() : 'web'
export const onPhone = platform !== 'web'

export function capability<T>(name: string, browser: T, phone: T = browser): T {
  return (window.device?.[name] as T | undefined) ?? (onPhone ? phone : browser)
}
