import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import { get } from '../../core/request'
import type { Call } from '../page/page'
import { useSearchList } from './searchList'

const endpoint = get<{ page: number, search: string }, { id: number }[]>('/rows')

it('asks for a text when it is entered, pulled or emptied, and pages through the one asked for', async () => {
  const asked: string[] = []
  const call = (async ({ pa }: { pa: { page: number, search: string } }) => {
    asked.push(`${pa.page} ${pa.search}`)
    return { ok: true, code: 200, msg: '', data: [{ id: pa.page }], nopage: pa.page, pagetotal: 9 }
  }) as unknown as Call
  const list = useSearchList(call, (page, search) => endpoint({ page, search }), { id: row => row.id })
  const steps = [
    () => list.ask(), () => void (list.text.value = 'a'), () => list.more(), () => list.ask(), () => list.more(),
    () => void (list.text.value = 'ab'), () => list.refresh(), () => void (list.text.value = ''),
  ]
  for (const step of steps) {
    await step()
    await nextTick()
  }
  expect(asked).toEqual(['1 ', '2 ', '1 a', '2 a', '1 ab', '1 '])
})
