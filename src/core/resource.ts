// The one way to the platform server. One request has one outcome, and the outcome is a value.
import { baseconfig } from '../../edition/edition'
import { network } from '../device/network'
import { UNSENT, type Failure, type Reply, type Request, type Success } from './request'
import { readHeaders } from './session'

export const config = baseconfig()
export const { SERVERROOT, WEBURL, version } = config

const fail = (code: number, msg: string): Failure => ({ ok: false, code, msg })

/** Logs out a user whose login has ended elsewhere; the root screen says how. */
let forceOut = (_msg: string) => {}
export function onForceOut(out: typeof forceOut) {
  forceOut = out
}

/** Whether a request may be sent. */
export const checkConnection = () => network.connected()

export function resourceUnit<Data>(request: Request<Data>): Promise<Reply<Data>> {
  if (!checkConnection()) return Promise.resolve(fail(UNSENT, '没有网络连接，请稍后再试！'))
  const { timeout } = request
  return new Promise((resolve) => {
    const controller = new AbortController()
    const end = setTimeout(() => controller.abort(), timeout ?? 20000)
    const watchdog = setTimeout(() => {
      controller.abort()
      resolve(fail(0, '连接超时，请稍后再试！'))
    }, timeout ? timeout + 10000 : 60000)
    send(request, controller.signal).catch(() => fail(0, '服务连接出错，请稍后再试！')).then((reply) => {
      clearTimeout(end)
      clearTimeout(watchdog)
      resolve(reply)
    })
  })
}

async function send<Data>({ path, method, pa, body, headers, responseType }: Request<Data>, signal: AbortSignal): Promise<Reply<Data>> {
  const form = body instanceof FormData
  const response = await fetch(address(path, pa), {
    method: method.toUpperCase(),
    headers: { ...(headers ?? readHeaders()), ...(body && !form && { 'Content-Type': 'application/json' }) },
    body: form ? body : body && JSON.stringify(body),
    credentials: 'omit',
    signal,
  })
  if (response.ok && response.headers.get('content-type')?.startsWith('image/')) {
    return { ok: true, code: 200, msg: '', data: await response.blob() as Data }
  }
  const text = await response.text()
  return dealREsponse(response.status, parse(text), responseType)
}

function address(path: string, pa: object = {}) {
  const query = new URLSearchParams({ randomtime: String(Date.now()) })
  for (const [name, value] of Object.entries(pa)) {
    if (value != null) query.set(name, typeof value === 'object' ? JSON.stringify(value) : String(value))
  }
  return `${SERVERROOT}${path}?${query}`
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

function dealREsponse<Data>(status: number, body: unknown, responseType?: 'blob'): Reply<Data> {
  const envelope = (body && typeof body === 'object' ? body : {}) as Partial<Success<Data>>
  const { code = 500, msg } = envelope
  if (status === 200) {
    const nothing = body === null || body === ''
    if ((nothing || String(code) === '200') && !responseType) return { ...envelope, ok: true, code: nothing ? 204 : 200, msg: msg ?? '' }
    return { ...envelope, ok: false, code, msg: msg || '操作异常，请稍后再试！' }
  }
  if (status === 403 && ['4003', '405'].includes(String(code))) {
    forceOut(msg || '')
    return fail(500, '')
  }
  return fail(500, status === 403 ? '服务连接出错，请稍后再试！' : '操作异常，请稍后再试！')
}
