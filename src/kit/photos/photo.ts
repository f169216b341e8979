import type { Id } from '../../core/request'

/** A stored picture. Some records have its address in `url`. */
export interface Photo { path?: string, url?: string }

/** A stored picture. It goes back to the server whole, with the record that it belongs to. */
export interface UploadEntry {
  path: string
  flowNum?: Id
  /** 0 where the platform wants it. */
  moduleTag?: Id
  type?: Id
  size?: Id
  downName?: string
  attachId?: Id
}

/** The bytes of a data URL, with its type. */
export function dataURLtoBlob(url: string) {
  const [head = '', text = ''] = url.split(',')
  return new Blob([Uint8Array.from(atob(text), letter => letter.charCodeAt(0))], { type: head.slice(5).split(';')[0] })
}
