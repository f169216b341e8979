// A short recorded clip of a corridor, as cameras send it, and a few pictures: anybody may fetch them, from any page.
import { readFile } from 'node:fs/promises'
import { extname } from 'node:path'
import { Hono } from 'hono'

const types: Record<string, string> = { '.m3u8': 'application/x-mpegURL', '.mp4': 'video/mp4', '.m4s': 'video/iso.segment', '.svg': 'image/svg+xml' }

export const media = new Hono()

media.get('/:file{[\\w.]+}', async (context) => {
  const name = context.req.param('file')
  const file = await readFile(new URL(`media/${name}`, import.meta.url)).catch(() => undefined)
  if (!file) return context.notFound()
  return context.body(Uint8Array.from(file), 200, { 'content-type': types[extname(name)] ?? 'application/octet-stream' })
})
