// Pictures that users store. They last as long as the platform runs.
import { Hono } from 'hono'
import { uploadImage } from '../src/kit/photos/api.ts'
import type { UploadEntry } from '../src/kit/photos/photo.ts'
import { answer, refuse, type Who } from './answer.ts'
import { newId } from './ids.ts'

/** One of the platform's own drawings, as a photo from before the start. */
export const picture = (name: string): UploadEntry => ({ path: `/demo/media/${name}.svg`, type: 1, attachId: newId() })
/** Photos with the address that the asker can fetch. */
export const shown = <Photo extends { path: string }>(photos: Photo[], { origin }: Who) => photos.map(entry => ({ ...entry, path: new URL(entry.path, origin).href }))

type Fields = Record<string, unknown>
const takers: ((entry: UploadEntry, fields: Fields, who: Who) => void)[] = []
/** An area says here what it does with a new picture that names one of its records. It may refuse it. */
export const takePictures = (take: typeof takers[number]) => takers.push(take)

const stored = new Map<string, { type: string, bytes: Uint8Array }>()

answer(uploadImage, async (form, who) => {
  const picture = [...form.values()].find(part => part instanceof Blob)
  if (!picture || !['image/jpeg', 'image/png'].includes(picture.type)) refuse('请上传图片！')
  const attachId = newId()
  const downName = `${attachId}.${picture.type.slice(6)}`
  const bytes = new Uint8Array(await picture.arrayBuffer())
  const entry: UploadEntry = { path: `${who.origin}/demo/pictures/${downName}`, flowNum: String(attachId), type: 1, size: Math.round(bytes.length / 102.4) / 10, downName, attachId }
  for (const take of takers) take(entry, Object.fromEntries(form), who)
  stored.set(downName, { type: picture.type, bytes })
  return [entry]
})

export const pictures = new Hono()

pictures.get('/:name', (context) => {
  const picture = stored.get(context.req.param('name'))
  return picture ? context.body(Uint8Array.from(picture.bytes), 200, { 'content-type': picture.type }) : context.notFound()
})
