import { expect, it, vi } from 'vitest'
import type { Reply } from '../../../core/request'
import type { Call } from '../../../kit/page/page'
import { useCabinet } from './cabinet'

/** A form whose lookups are answered by hand, by the number asked for. */
function looking() {
  const answers: Record<string, (reply: Partial<Reply<string>>) => void> = {}
  const call = vi.fn(({ pa }: { pa: { bindingSn: string } }) => new Promise(resolve => answers[pa.bindingSn] = resolve))
  const form = { bindingSn: 'A', did: 'cabinet A' }
  return { form, call, answers, ...useCabinet(call as unknown as Call, form) }
}

it('another number empties the id, and only its own answer fills it, however late the others come', async () => {
  const { form, answers, type, find } = looking()
  type('B')
  expect(form.did).toBe('')
  const before = find()
  type('C')
  const now = find()
  answers.C!({ ok: true, data: 'cabinet C' })
  expect(await now).toBe(true)
  answers.B!({ ok: true, data: 'cabinet B' })
  expect(await before).toBe(false)
  expect(form).toEqual({ bindingSn: 'C', did: 'cabinet C' })
})

it('asks once for each number, and again where there was no answer or no cabinet', async () => {
  const { form, call, answers, type, find } = looking()
  type('')
  expect(await find()).toBe(true)
  expect(call).not.toBeCalled()
  type('B')
  for (const reply of [{ ok: false, msg: '' }, { ok: true, msg: '', data: '' }, { ok: true, msg: '', data: 'cabinet B' }] as const) {
    const both = Promise.all([find(), find()])
    answers.B!(reply)
    expect(await both).toEqual([reply.ok, reply.ok])
  }
  await find()
  expect(call).toBeCalledTimes(3)
  expect(form.did).toBe('cabinet B')
})
