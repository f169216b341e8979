import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { get, type Reply } from '../../core/request'
import { useBatch } from './batch'
import { usePagedList } from './list'
import type { Call } from '../page/page'

interface Row { id: number }
const endpoint = get<{ page: number }, Row[]>('/rows')

async function setUp() {
  const call = (async () => ({ ok: true, code: 200, msg: '', data: [{ id: 1 }, { id: 2 }, { id: 3 }], nopage: 1, pagetotal: 2 } satisfies Reply<Row[]>)) as Call
  const list = usePagedList(call, { load: page => endpoint({ page }), id: row => row.id })
  await list.ask()
  const batch = useBatch(list)
  const ids = () => batch.chosen.value.map(row => row.id)
  const [one, two] = list.rows.value as [Row, Row]
  return { list, batch, ids, one, two }
}
beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

it('chooses the held row; the tap that ends the long press leaves it chosen', async () => {
  const { batch, ids, one, two } = await setUp()
  batch.start(one)
  batch.toggle(one)
  batch.start(two)
  expect(ids()).toEqual([1])
  vi.advanceTimersByTime(500)
  batch.toggle(one)
  batch.toggle(two)
  expect(ids()).toEqual([2])
})

it('keeps the choice with its rows', async () => {
  const { list, batch, ids, one } = await setUp()
  batch.start(one)
  batch.toggleAll()
  expect([ids(), batch.all.value]).toEqual([[1, 2, 3], true])
  list.remove(row => row.id === 2)
  expect([ids(), batch.all.value]).toEqual([[1, 3], true])
  batch.toggleAll()
  expect(ids()).toEqual([])
  list.remove(() => true)
  await nextTick()
  expect(batch.on.value).toBe(false)
})
