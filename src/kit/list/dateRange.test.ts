import { afterEach, expect, it, vi } from 'vitest'
import { useDateRange } from './dateRange'

afterEach(() => void vi.useRealTimers())

it('the last week ends today, whatever day that is by then, until somebody picks a day', () => {
  vi.useFakeTimers({ now: new Date('2026-03-01T23:50') })
  const { asked, choose } = useDateRange()
  expect(asked(1)).toEqual({ start: '2026-02-22', end: '2026-03-01' })
  vi.setSystemTime(new Date('2026-03-02T00:05'))
  expect(asked(2)).toEqual({ start: '2026-02-22', end: '2026-03-01' }) // the next page of the same list
  expect(asked(1)).toEqual({ start: '2026-02-23', end: '2026-03-02' })
  choose('start', '2026-02-10')
  vi.setSystemTime(new Date('2026-03-03T00:05'))
  expect(asked(1)).toEqual({ start: '2026-02-10', end: '2026-03-02' })
})
