/** A stored picture. Some records have its address in `url`. */
export interface Photo { path?: string, url?: string }

/** The bytes of a data URL, with its type. */
export function dataURLtoBlob(url: string) {
  const [head = '', text = ''] = url.split(',')
  return new Blob([Uint8Array.from(atob(text), letter => letter.charCodeAt(0))], { type: head.slice(5).split(';')[0] })
}
