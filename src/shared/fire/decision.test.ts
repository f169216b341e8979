import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Reply, Request } from '../../core/request'
import { mounted, settled } from '../../../test/mounted'
import type { Call } from '../../kit/page'
import { decide, FALSE, isDeciding, onDecided, REAL, useFireDecision } from './decision'

const alarm = { bid: 1, id: 7 }
const good: Reply<unknown> = { ok: true, code: 200, msg: '' }
const bad: Reply<unknown> = { ok: false, code: 500, msg: '服务繁忙' }

let sent: { path: string, body: unknown, answer: (reply: Reply<unknown>) => void }[] = []
const call = ((request: Request<unknown>) => new Promise<Reply<unknown>>(answer => sent.push({ path: request.path.split('/').at(-1)!, body: request.body, answer }))) as Call
let shown = true
const { processed, distort } = useFireDecision({ call, shown: () => shown })

const text = () => document.body.textContent
const tap = (word: string) => [...document.querySelectorAll<HTMLElement>('.question button, .question a')].findLast(element => element.textContent === word)!.click()

const told = vi.fn()
let leave: () => void
beforeEach(() => {
  sent = []
  shown = true
  leave = mounted({ setup: () => (onDecided(told), () => null) }).leave
})
afterEach(async () => {
  leave()
  told.mockClear()
  await new Promise(gone => setTimeout(gone, 310))
  document.body.innerHTML = ''
})

it('confirms a fire after its question, and then offers the call', async () => {
  processed({ ...alarm, buildingName: 'A' } as typeof alarm)
  processed(alarm)
  await settled()
  expect(document.querySelectorAll('.question')).toHaveLength(1)
  expect(sent).toEqual([])
  tap('确认')
  await settled()
  expect(sent).toMatchObject([{ path: 'processed', body: alarm }])
  expect(text()).not.toContain('119')
  sent[0]!.answer(good)
  await settled()
  expect(told.mock.calls).toEqual([[[alarm], REAL]])
  expect(text()).toContain('是否拨打119')
  tap('取消')
})

const state = (flowStatus: unknown): Reply<unknown> => ({ ...good, data: { flow: [{ flowStatus }] } })

it.each([
  ['the answer is no', '取消', [], true, []],
  ['another page is on the screen', '确认', [good], false, [REAL]],
  ['it failed', '确认', [bad, bad], true, []],
  ['it was refused, and nobody has decided', '确认', [bad, state('1')], true, []],
  ['a colleague took it for a false alarm', '确认', [bad, state('4')], true, [FALSE]],
])('offers no call when %s', async (_, word, replies, stays, news) => {
  processed(alarm)
  await settled()
  tap(word)
  shown = stays
  for (const [i, reply] of replies.entries()) {
    await settled()
    sent[i]!.answer(reply)
  }
  await settled()
  expect(text()).not.toContain('119')
  expect(told.mock.calls).toEqual(news.map(status => [[alarm], status]))
})

it('offers the call when the platform took the decision and only its answer got lost', async () => {
  processed(alarm)
  await settled()
  tap('确认')
  await settled()
  sent[0]!.answer(bad)
  await settled()
  expect(sent[1]).toMatchObject({ path: 'process' })
  sent[1]!.answer(state(3))
  await settled()
  expect(text()).toContain('是否拨打119')
  expect(told.mock.calls).toEqual([[[alarm], REAL]])
  tap('取消')
})

it('takes one decision for an alarm at a time, whichever and wherever', async () => {
  const first = distort(alarm)
  expect(isDeciding({ bid: '1', id: '7' })).toBe(true)
  expect([await distort(alarm), await processed(alarm)]).toEqual([false, false])
  const batch = decide([alarm, { bid: 2, id: 7 }], FALSE, async ([...alarms]) => (expect(alarms).toEqual([{ bid: 2, id: 7 }]), good))
  expect(await batch).toBe(true)
  sent[0]!.answer(bad)
  await settled()
  sent[1]!.answer(bad)
  expect(await first).toBe(false)
  expect(told.mock.calls).toEqual([[[{ bid: 2, id: 7 }], FALSE]])

  distort(alarm)
  expect(sent).toHaveLength(3)
  sent[2]!.answer(good)
  await settled()
  expect(told).toHaveBeenLastCalledWith([alarm], FALSE)
})
