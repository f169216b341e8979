import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { get } from './request'
import { onForceOut, resourceUnit } from './resource'

const call = get<object>('/x')
const answer = (body: string, status = 200, type = 'application/json') => vi.stubGlobal('fetch', vi.fn(async () => new Response(body, { status, headers: { 'content-type': type } })))
const words = { code: 500, msg: '操作异常，请稍后再试！' }

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it.each([
  ['a good reply', '{"code":"200","data":[7]}', 200, { ok: true, code: 200, data: [7] }],
  ['nothing at all', 'null', 200, { ok: true, code: 204 }],
  ['a refusal', '{"code":3,"msg":"姓名重复"}', 200, { ok: false, code: 3, msg: '姓名重复' }],
  ['a refusal without words', '{"code":3}', 200, { ...words, ok: false, code: 3 }],
  ['a page of somebody else on the line', '<html>', 200, { ...words, ok: false }],
  ['a forbidden call', '{"code":4001,"msg":"x"}', 403, { ok: false, code: 500, msg: '服务连接出错，请稍后再试！' }],
  ['a fault', '{"code":200}', 500, { ...words, ok: false }],
])('%s', async (_, body, status, reply) => {
  answer(body, status)
  expect(await resourceUnit(call())).toMatchObject(reply)
})

it('a picture comes as one, and a refusal in its place says why', async () => {
  answer('bytes', 200, 'image/jpeg;charset=UTF-8')
  expect(await resourceUnit(call({}, { responseType: 'blob' }))).toMatchObject({ ok: true, data: expect.any(Blob) })
  answer('{"code":500,"msg":"请稍后再试"}')
  expect(await resourceUnit(call({}, { responseType: 'blob' }))).toMatchObject({ ok: false, msg: '请稍后再试' })
})

it.each([4003, '405'])('a login that has ended (%s) is told by the root screen alone', async (code) => {
  const forceOut = vi.fn()
  onForceOut(forceOut)
  answer(JSON.stringify({ code, msg: '请重新登录' }), 403)
  expect(await resourceUnit(call())).toMatchObject({ ok: false, msg: '' })
  expect(forceOut.mock.calls).toEqual([['请重新登录']])
})

it('each call sends the headers of its moment, or its own', async () => {
  answer('{"code":200}')
  localStorage.setItem('headers', '{"orgCode":"7"}')
  await resourceUnit(call({ name: 'A&B', none: null }))
  localStorage.setItem('headers', '{"orgCode":"8"}')
  await resourceUnit(call())
  await resourceUnit(call({}, { headers: {} }))
  const sent = vi.mocked(fetch).mock.calls
  expect(sent.map(([, init]) => init?.headers)).toEqual([{ orgCode: '7' }, { orgCode: '8' }, {}])
  expect(sent[0]![0]).toMatch(/\/x\?randomtime=\d+&name=A%26B$/)
})

it.each([
  ['ends with its request', true, 10_000, '服务连接出错，请稍后再试！'],
  ['ends though its request does not', false, 20_000, '连接超时，请稍后再试！'],
])('a call without an answer %s', async (_, ends, after, msg) => {
  vi.stubGlobal('fetch', (_url: string, { signal }: { signal: AbortSignal }) =>
    new Promise((_resolve, reject) => ends && signal.addEventListener('abort', () => reject(signal.reason))))
  const settled = vi.fn()
  resourceUnit(call({}, { timeout: 10_000 })).then(settled)
  await vi.advanceTimersByTimeAsync(after - 1)
  expect(settled).not.toBeCalled()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(settled.mock.calls).toEqual([[{ ok: false, code: 0, msg }]])
})

it('offline nothing is sent', async () => {
  answer('{"code":200}')
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  expect(await resourceUnit(call())).toEqual({ ok: false, code: -1, msg: '没有网络连接，请稍后再试！' })
  expect(fetch).not.toBeCalled()
})
