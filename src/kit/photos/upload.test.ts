import { expect, it, vi } from 'vitest'
import type { Request } from '../../core/request'
import type { Call } from '../page/page'
import { dataURLtoBlob } from './photo'
import { uploadImg, type PictureFields } from './upload'

async function sent(picture: Blob, fields: PictureFields) {
  let parts: [string, string][] = []
  const call = (async ({ body }: Request<unknown>) => {
    parts = [...body as FormData].map(([name, value]) => [name, value instanceof File ? value.type : value])
    return { ok: true, code: 200, msg: '', data: [{ path: 'x' }, { path: 'y' }] }
  }) as unknown as Call
  expect(await uploadImg(call, picture, fields)).toEqual({ entry: { path: 'x' }, ok: true, lost: false, msg: '' })
  return parts
}

it('names a picture by its time and sends the fields in their order', async () => {
  vi.useFakeTimers({ now: 1700000000000 })
  const photo = new Blob(['x'], { type: 'image/jpeg' })
  expect(await sent(photo, { bid: null, eid: 7, module: '100' }))
    .toEqual([['1700000000000.jpeg', 'image/jpeg'], ['bid', ''], ['eid', '7'], ['module', '100']])
  expect(await sent(photo, { module: '1600', bid: 7 })).toEqual([['file', 'image/jpeg'], ['module', '1600'], ['bid', '7']])
  expect(await sent(dataURLtoBlob('data:image/png;base64,iVBORw=='), { module: '700' }))
    .toEqual([['1700000000000.png', 'image/png'], ['module', '700']])
  vi.useRealTimers()
})

it('gives a large picture the time that a slow line needs, on top of what any request gets', async () => {
  const times: number[] = []
  const call = (async ({ timeout }: Request<unknown>) => (times.push(timeout!), { ok: true, code: 200, msg: '', data: [{ path: 'x' }] })) as unknown as Call
  const photo = new Blob([new Uint8Array(900_000)], { type: 'image/jpeg' })
  await uploadImg(call, photo, { module: '1' })
  await uploadImg(call, photo, { module: '0' }, { timeout: 20_000 })
  expect(times).toEqual([100_000, 110_000])
})
