import { expect, it } from 'vitest'
import { clockOf, timeBetween } from './time'

const start = '2026-05-03 08:00:00'
const after = (seconds: number) => new Date(2026, 4, 3, 8, 0, seconds).getTime()

it.each([
  ['just begun', 2, [0, 1]],
  ['the second minute', 60, [0, 2]],
  ['before a full hour', 3570, [1, 0]],
  ['after it', 3660, [1, 2]],
  ['three days', 70 * 3600 + 5, [70, 1]],
  ['not begun yet', -10, [0, 0]],
])('the clock: %s', (_, seconds, figures) => expect(clockOf(start, after(seconds))).toEqual(figures))
it('a job without a start has no clock', () => expect([clockOf(null, 0), clockOf('昨天', 0)]).toEqual([['--', '--'], ['--', '--']]))

it.each([
  ['2026-05-03 08:00:00', 0, 1],
  ['2026-05-03 08:59:59', 0, 60],
  ['2026-05-04 14:00:00', 30, 1],
])('until %s a job took %i hours and %i minutes', (end, hours, minutes) => expect(timeBetween(start, end)).toEqual({ before: false, hours, minutes }))
