import { capability } from './device'

export interface Clipboard {
  /** Whether the text lies on the clipboard now. */
  copy(text: string): Promise<boolean>
}

const browser: Clipboard = {
  async copy(text) {
    try {
      await navigator.clipboard.writeText(text)
      return true
    } catch {
      return copySelected(text) // no secure page, or the tap is too long ago
    }
  },
}

function copySelected(text: string) {
  const area = document.createElement('textarea')
  area.value = text
  area.readOnly = true // opens no keyboard
  area.style.position = 'fixed'
  document.body.append(area)
  area.select()
  const copied = document.execCommand('copy')
  area.remove()
  return copied
}

const phone: Clipboard = {
  async copy(text) {
    const { Clipboard } = await import('@capacitor/clipboard')
    return Clipboard.write({ string: text }).then(() => true, () => false)
  },
}

export const clipboard = capability('clipboard', browser, phone)
