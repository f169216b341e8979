interface Drawing {
  /** From 0 to 1; the browser's own without it. */
  quality?: number
  /** Draws on the picture. */
  paint?: (context: CanvasRenderingContext2D, width: number, height: number) => void
}

/** A picture drawn anew, upright, as a JPEG. Nothing when it can't be read. */
export async function redraw(picture: Blob, { quality, paint }: Drawing) {
  const url = URL.createObjectURL(picture)
  const image = new Image()
  image.src = url
  const readable = await image.decode().then(() => true, () => false)
  URL.revokeObjectURL(url)
  if (!readable) return
  const scale = Math.min(1, Math.sqrt(2 ** 24 / image.width / image.height)) // phones draw no more than 16 million pixels
  const canvas = document.createElement('canvas')
  const width = canvas.width = Math.floor(image.width * scale)
  const height = canvas.height = Math.floor(image.height * scale)
  const context = canvas.getContext('2d')!
  context.drawImage(image, 0, 0, width, height)
  paint?.(context, width, height)
  return new Promise<Blob | undefined>(resolve => canvas.toBlob(drawn => resolve(drawn ?? undefined), 'image/jpeg', quality))
}
