// Pictures that users store. They last as long as the platform runs.
import { Hono } from 'hono'
import { uploadImage } from '../src/kit/photos/api.ts'
import { answer, refuse } from './answer.ts'
import { newId } from './ids.ts'

const stored = new Map<string, { type: string, bytes: Uint8Array }>()

answer(uploadImage, async (form, { origin }) => {
  const picture = [...form.values()].find(part => part instanceof Blob)
  if (!picture || !['image/jpeg', 'image/png'].includes(picture.type)) refuse('请上传图片！')
  const attachId = newId()
  const downName = `${attachId}.${picture.type.slice(6)}`
  const bytes = new Uint8Array(await picture.arrayBuffer())
  stored.set(downName, { type: picture.type, bytes })
  return [{ path: `${origin}/demo/pictures/${downName}`, flowNum: String(attachId), type: 1, size: Math.round(bytes.length / 102.4) / 10, downName, attachId }]
})

export const pictures = new Hono()

pictures.get('/:name', (context) => {
  const picture = stored.get(context.req.param('name'))
  return picture ? context.body(Uint8Array.from(picture.bytes), 200, { 'content-type': picture.type }) : context.notFound()
})
