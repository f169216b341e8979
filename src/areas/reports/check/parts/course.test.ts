import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { mounted } from '../../../../../test/mounted'
import type { CheckResult } from '../api'
import { useCourse } from './course'

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

function begin(result: CheckResult) {
  let course!: ReturnType<typeof useCourse>
  mounted({ setup: () => (course = useCourse(), () => null) })
  course.start(result)
  return course
}
const system = (sstypeid: number, total: number) => ({ sstypeid, totalNum: total, normalNum: total })
const sysList = (...totals: number[]) => totals.map((totalNum, i) => ({ sstypeid: i + 1, totalNum }))

it('ticks the systems off in their order, with the ticks of all that run', () => {
  const random = vi.spyOn(Math, 'random')
  for (const fraction of [.134, .847, .764, .255]) random.mockReturnValueOnce(fraction)
  const { rows, percent, completed } = begin({
    totalNum: 11, sysList: sysList(5, 2, 3, 1), abnormalSysList: [system(1, 5), system(2, 2)], normalSysList: [system(3, 3), system(4, 1)],
  })
  const done: [at: number, id: unknown][] = []
  const shown: number[] = []
  for (let at = 0; at < 7764; at++) {
    if (shown.at(-1) !== percent.value) shown.push(percent.value)
    for (const { id } of rows.value.filter(row => row.done && !done.some(([, known]) => known === row.id))) done.push([at, id])
    vi.advanceTimersByTime(1)
  }
  expect(done).toEqual([[4764, 1], [5134, 2], [6134, 3], [6764, 4]])
  expect(shown).toEqual([0, 9, 18, 27, 36, 45, 54, 63, 72, 81, 90, 100])
  expect(completed.value).toBe(true)
})

it.each<[string, CheckResult, marked: number[]]>([
  ['a system without items, the first one too', { totalNum: 1, sysList: sysList(0, 1, 0), abnormalSysList: [system(1, 0), system(2, 1)], normalSysList: [system(3, 0)] }, [1, 2, 3]],
  ['ticks that run out early', { totalNum: 9, sysList: sysList(9), abnormalSysList: [system(1, 2)] }, []],
  ['no tick at all', { totalNum: 0, abnormalSysList: [], normalSysList: [] }, []],
  ['no counts', { totalNum: 4, normalSysList: [system(1, 2)] }, []],
])('ends with the result: %s', (_, result, marked) => {
  const { rows, percent, completed } = begin(result)
  const seen = new Set<unknown>()
  for (let i = 0; i < 100; i++) {
    vi.advanceTimersByTime(100)
    for (const { id, done } of rows.value) if (done) seen.add(id)
  }
  expect([[...seen], percent.value, completed.value]).toEqual([marked, 100, true])
})
