// What the charts show of a report's files.
import { listOf } from '../../../../core/request'
import { isBlank } from '../../../../kit/tools'
import type { Files, Point, Totals } from '../api'

export const [LAST, THIS] = ['#2EC8CA', '#B7A6E1']
/** The slider's part at first, in per cent. */
export const START = [1, 30] as const

/** The totals of both months, side by side. */
export const totals = <Name extends string>({ lastMonth, thisMonth }: { lastMonth?: Totals<Name>, thisMonth?: Totals<Name> }, ...names: Name[]) =>
  ([['上月', LAST, lastMonth], ['本月', THIS, thisMonth]] as const).map(([name, color, months]) => ({ name, color, values: names.map(one => listOf(months)[0]?.[one]) }))

const valuesOf = (points: Point[]) => points.map(({ rateCount }) => isBlank(rateCount) ? null : Number(rateCount))
/** The scores or shares of both months, day by day. */
export function courseOf(file: Files['facilityInfo']) {
  const [before, points] = [listOf(file.lastMonth), listOf(file.thisMonth)]
  const [last, now] = [valuesOf(before), valuesOf(points)]
  return {
    labels: points.map(({ pumpDate }) => pumpDate ?? ''), last, now,
    /** The axis begins at 80, or at the next ten below the lowest value. */
    bottom: Math.min(80, ...[...last, ...now].flatMap(value => value === null ? [] : Math.floor(value / 10) * 10)),
  }
}
/** Each score stands at its point, below the axis' name, on an axis that begins near the lowest one. */
export const scores = { grid: { top: 48 }, xAxis: { boundaryGap: true }, yAxis: { scale: true, min: undefined, nameGap: 28 }, series: { symbol: 'circle', label: { show: true, color: '#546472' } } }
