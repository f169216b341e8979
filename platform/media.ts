// A short recorded clip of a corridor, as cameras send it, and a few pictures: anybody may fetch them, from any page.
import { readFile } from 'node:fs/promises'
import { extname } from 'node:path'
import { Hono } from 'hono'

const types: Record<string, string> = { '.m3u8': 'application/x-mpegURL', '.mp4': 'video/mp4', '.m4s': 'video/iso.segment', '.svg': 'image/svg+xml' }

export const media = new Hono()

/** A stream that never ends: the clip's segments in a ring, by the clock. */
media.get('/live/:camera{[\\w-]+\\.m3u8}', (context) => {
  const now = Math.floor(Date.now() / 4000)
  const rounds = Math.floor(now / 3)
  const segments = [0, 1, 2].map(i => now + i).map(n => `${n % 3 ? '' : '#EXT-X-DISCONTINUITY\n#EXT-X-MAP:URI="../corridor.mp4"\n'}#EXTINF:4.000000,\n../corridor${n % 3}.m4s`)
  return context.body(`#EXTM3U\n#EXT-X-VERSION:7\n#EXT-X-TARGETDURATION:4\n#EXT-X-MEDIA-SEQUENCE:${now}\n#EXT-X-DISCONTINUITY-SEQUENCE:${rounds}\n#EXT-X-MAP:URI="../corridor.mp4"\n${segments.join('\n')}\n`, 200, { 'content-type': 'application/x-mpegURL', 'cache-control': 'no-store' })
})

media.get('/:file{[\\w.]+}', async (context) => {
  const name = context.req.param('file')
  const file = await readFile(new URL(`media/${name}`, import.meta.url)).catch(() => undefined)
  if (!file) return context.notFound()
  return context.body(Uint8Array.from(file), 200, { 'content-type': types[extname(name)] ?? 'application/octet-stream' })
})
