// Reads tags held to the phone.
import { capability } from './device'

export interface Nfc {
  /** Why tags can't be read: "NO_NFC", "NFC_DISABLED" or other words; nothing when they can. The first time it needs a fresh tap. */
  unavailable(): Promise<string | undefined>
  /** Hands over the text of each tag's first record, or nothing for a record without one. Gives the way to end it. */
  listen(read: (text?: string) => void): Promise<() => void>
  /** Opens the phone's own settings; false where that can't be done. */
  openSettings(): Promise<boolean>
}

interface NdefRecord { recordType: string, data?: DataView, encoding?: string }
interface Reader {
  scan(options: { signal: AbortSignal }): Promise<void>
  onreading: (event: { message: { records: NdefRecord[] } }) => void
}
const kit = () => (window as { NDEFReader?: new () => Reader }).NDEFReader

function textOf({ recordType, data, encoding }: NdefRecord) {
  return ['text', 'url'].includes(recordType) ? new TextDecoder(encoding).decode(data) : undefined
}

const browser: Nfc = {
  async unavailable() {
    const NDEFReader = kit()
    if (!NDEFReader) return 'NO_NFC'
    const trial = new AbortController()
    try {
      await new NDEFReader().scan({ signal: trial.signal })
    } catch (error) {
      const { name, message } = error as DOMException
      return name === 'NotSupportedError' ? 'NO_NFC' : name === 'NotReadableError' ? 'NFC_DISABLED' : message
    } finally {
      trial.abort()
    }
  },
  async listen(read) {
    const NDEFReader = kit()
    if (!NDEFReader) throw 'NO_NFC'
    const reader = new NDEFReader()
    const ended = new AbortController()
    reader.onreading = ({ message }) => {
      const [record] = message.records
      read(record && textOf(record))
    }
    await reader.scan({ signal: ended.signal }).catch(({ message }: Error) => Promise.reject(message))
    return () => ended.abort()
  },
  openSettings: async () => false, // no page can
}

/** No plugin is chosen yet. */
const phone: Nfc = {
  unavailable: async () => 'NO_NFC',
  listen: () => Promise.reject('NO_NFC'),
  openSettings: async () => false,
}

export const nfc = capability('nfc', browser, phone)
