// The demo platform and the built application on one port: `node --import tsx platform/main.ts`.
// With --dev the application comes straight from its sources and reloads by itself.
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import { getRequestListener } from '@hono/node-server'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { compress } from 'hono/compress'
import { cors } from 'hono/cors'
import { calls, File, Paged, Refusal, Said, type Who } from './answer.ts'
import { attachBus } from './bus.ts'
import { files } from './files.ts'
import { framed } from './framed.ts'
import { map } from './map.ts'
import { whoAsks } from './tokens.ts'
import './areas/index.ts'
import { reportFiles } from './areas/reportMonthly.ts'
import { demo } from './demo.ts'

const app = new Hono()
app.use(compress())
app.use(cors()) // a phone's shell has the application from a place of its own
app.use(bodyLimit({ maxSize: 50 * 2 ** 20 })) // it is held in memory; a photo is far smaller

app.route('/', reportFiles)
app.on(['GET', 'POST'], ['/platform/*', '/open/api/*'], async (context) => {
  const { req } = context
  const call = calls.get(req.path)
  if (!call || call.method !== req.method.toLowerCase()) return context.json({ code: 404, msg: '该功能暂未开放' })
  const who = whoAsks(name => req.header(name))
  if (typeof who === 'string' && !call.open) return context.json({ code: '4003', msg: who }, 403)
  try {
    const result = await call.handler(await input(req) as never, (typeof who === 'string' ? {} : who) as Who as never)
    if (result instanceof File) return context.body(Uint8Array.from(result.bytes), 200, { 'content-type': result.type })
    if (result instanceof Paged) return context.json({ code: 200, msg: '', data: result.data, ...result.page })
    if (result instanceof Said) return context.json({ code: 200, msg: result.msg, data: result.data ?? null })
    return context.json({ code: 200, msg: '', data: result ?? null })
  } catch (error) {
    if (error instanceof Refusal) return context.json({ code: error.code, msg: error.message, data: error.data ?? null })
    console.error(error)
    return context.json({ code: 500, msg: '操作异常，请稍后再试！' }, 500)
  }
})

async function input(req: { method: string, query(): Record<string, string>, header(name: string): string | undefined, json(): Promise<unknown>, formData(): Promise<FormData> }) {
  if (req.method === 'GET') return req.query()
  if (req.header('content-type')?.startsWith('multipart/')) return req.formData()
  return req.json().catch(() => ({}))
}

app.route('/demo', demo)
app.route('/', framed)
app.route('/', map)
app.route('/', files)

type Next = (request: IncomingMessage, response: ServerResponse) => void

/** Starts on the given port (0: any free one) and answers the address. Its passwords are known: only this machine gets in, unless HOST says otherwise. */
export async function start(port: number, { dev = false } = {}) {
  const platform = getRequestListener(app.fetch)
  let pages: Next = platform
  const server = createServer((request, response) => {
    const path = request.url?.split('?')[0] ?? ''
    const own = /^\/(platform|open\/api|demo|map|locationservice)\//.test(path) || framed.routes.some(page => page.path === path)
    ;(own ? platform : pages)(request, response)
  })
  attachBus(server)
  if (dev) {
    const { createServer: createVite } = await import('vite')
    const vite = await createVite({ server: { middlewareMode: true, hmr: { server } }, appType: 'spa' })
    pages = (request, response) => vite.middlewares(request, response, () => platform(request, response))
  }
  const { HOST } = process.env
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, HOST || '127.0.0.1', resolve))
  const address = server.address()
  return { url: `http://${HOST || 'localhost'}:${typeof address === 'object' && address ? address.port : port}`, server }
}
