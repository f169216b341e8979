/*
 * Checks the history that the water points are given at start, relative to the current time, and
 * the sums drawn from it. The tests work on the shared `waterPoints` array. The second one
 * replaces its contents and a pump's changes; it puts the points back but not the changes, so the
 * check of past months comes before it.
 */
import { expect, it } from 'vitest'
import { findPoint, flagOf, readingAt, reportedAt, reports, startPump, waterBetween, waterPoints, type Gauge, type Pump } from './waterPoints.ts'
import { MINUTE } from '../time.ts'

it('tells what the water systems did in each of the last four months', () => {
  const now = new Date()
  const month = (back: number) => new Date(now.getFullYear(), now.getMonth() - back, 1).getTime()
  for (const back of [4, 3, 2, 1]) {
    const { starts, manualMinutes, outOfRange } = waterBetween(201, month(back), month(back - 1))
    expect([starts.length > 20, manualMinutes > 60, outOfRange.length > 0], `${back} months ago`).toEqual([true, true, true])
  }
  expect(waterBetween(206, month(4), month(0))).toEqual({ starts: [], manualMinutes: 0, outOfRange: [] })
})

it('counts of a time in manual mode only what lies between the two moments', () => {
  const pump = findPoint(201, '201-2-01') as Pump
  // Emptied in place, because `waterBetween` reads this same array; other pumps would add their
  // minutes. `others` holds all points, this pump too.
  const others = waterPoints.splice(0, waterPoints.length, pump)
  const at = Date.now() - 1000 * MINUTE
  pump.changes = [{ at, what: '手动' }, { at: at + 60 * MINUTE, what: '自动' }]
  // Manual mode lasts from minute 0 to 60. From 50 to 90 only 50 to 60 counts; from 10 to 20 no
  // change falls inside, so the state at the start decides.
  expect([[-30, 30], [10, 20], [50, 90], [61, 99]].map(([from, until]) => waterBetween(201, at + from! * MINUTE, at + until! * MINUTE).manualMinutes)).toEqual([30, 10, 10, 0])

  startPump(pump)
  const [began, stopped] = pump.changes.slice(-2)
  expect([began?.what, stopped?.what, stopped!.at - began!.at]).toEqual(['启动', '停止', 10 * MINUTE])
  waterPoints.splice(0, 1, ...others)
})

it('has in the first building all that can be wrong with a gauge, and its latest record is what it reads', () => {
  const gauges = waterPoints.filter((point): point is Gauge => point.bid === 201 && point.kind === 'press')
  // A gauge that never reported gives 0 here, like a normal one.
  const flags = gauges.map(gauge => reportedAt(gauge) && flagOf(gauge, readingAt(gauge, reportedAt(gauge))))
  expect([...new Set(flags)].sort()).toEqual([0, 1, 2])
  expect(gauges.filter(gauge => !reports(gauge).length)).toHaveLength(2)
  for (const gauge of gauges) expect(reports(gauge)[0] ?? 0).toBe(reportedAt(gauge))
})
