// The built application, compressed once and kept, as a real host serves it. With UNPACKED set it goes out as it is: tests start
// so many platforms that compressing would be most of their work.
import { readFile, stat } from 'node:fs/promises'
import { extname, join, normalize } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import { Hono } from 'hono'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8', '.js': 'text/javascript; charset=utf-8', '.mjs': 'text/javascript; charset=utf-8', '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml', '.json': 'application/json', '.png': 'image/png', '.jpg': 'image/jpeg', '.webp': 'image/webp', '.wasm': 'application/wasm', '.pdf': 'application/pdf',
  '.m3u8': 'application/x-mpegURL', '.ts': 'video/mp2t',
}
/** Whoever asks first for a large file waits for it to be packed: at the best level for up to two seconds. */
const level = (file: Uint8Array) => ({ params: { [constants.BROTLI_PARAM_QUALITY]: file.length > 2 ** 18 ? 9 : 11 } })
const packers = { br: (file: Uint8Array) => promisify(brotliCompress)(file, level(file)), gzip: promisify(gzip) }
const packed = new Map<string, Promise<Uint8Array>>()

export const files = new Hono()

files.get('*', async (context) => {
  const path = normalize(context.req.path)
  const file = join(process.env.DIST ?? 'dist', path === '/' ? 'index.html' : path)
  const about = await stat(file).catch(() => undefined)
  if (!about?.isFile()) return context.notFound()
  const type = types[extname(file)] ?? 'application/octet-stream'
  const headers: Record<string, string> = { 'content-type': type, 'cache-control': path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache' }
  const accepted = context.req.header('accept-encoding') ?? ''
  const encoding = !process.env.UNPACKED && /text|json|svg|wasm/.test(type) ? (['br', 'gzip'] as const).find(name => accepted.includes(name)) : undefined
  if (!encoding) return context.body(Uint8Array.from(await readFile(file)), 200, headers)
  const key = `${encoding} ${file} ${about.mtimeMs}`
  if (!packed.has(key)) packed.set(key, readFile(file).then(packers[encoding]))
  return context.body(Uint8Array.from(await packed.get(key)!), 200, { ...headers, 'content-encoding': encoding, vary: 'accept-encoding' })
})
