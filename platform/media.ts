// Short clips, as cameras send and record them, and a few pictures: anybody may fetch them, from any page.
import { readFile } from 'node:fs/promises'
import { extname } from 'node:path'
import { Hono } from 'hono'

const types: Record<string, string> = { '.m3u8': 'application/x-mpegURL', '.mp4': 'video/mp4', '.m4s': 'video/iso.segment', '.svg': 'image/svg+xml' }

export const media = new Hono()

/** A stream that never ends: the clip's segments in a ring, by the clock. */
media.get('/live/:clip{\\w+}/:camera{[\\w-]+\\.m3u8}', (context) => {
  const clip = `../../${context.req.param('clip')}`
  const start = `#EXT-X-MAP:URI="${clip}.mp4"\n`
  const now = Math.floor(Date.now() / 4000)
  const segments = [now, now + 1, now + 2].map(n => `${n % 3 ? '' : `#EXT-X-DISCONTINUITY\n${start}`}#EXTINF:4.000000,\n${clip}${n % 3}.m4s\n`)
  // The discontinuities before this list, without the one that it may begin with: some players stop at a wrong number.
  const head = `#EXTM3U\n#EXT-X-VERSION:7\n#EXT-X-TARGETDURATION:4\n#EXT-X-MEDIA-SEQUENCE:${now}\n#EXT-X-DISCONTINUITY-SEQUENCE:${Math.floor((now - 1) / 3)}\n`
  return context.body(head + start + segments.join(''), 200, { 'content-type': 'application/x-mpegURL', 'cache-control': 'no-store' })
})

media.get('/:file{[\\w.]+}', async (context) => {
  const name = context.req.param('file')
  const file = await readFile(new URL(`media/${name}`, import.meta.url)).catch(() => undefined)
  if (!file) return context.notFound()
  return context.body(Uint8Array.from(file), 200, { 'content-type': types[extname(name)] ?? 'application/octet-stream' })
})
