// What the pages of a point have in common: what it is and reads, and its latest records.
import type { Id, Request } from '../../../core/request'
import { usePage, useRecord } from '../../../kit/page'
import { accDiv, isBlank } from '../../../kit/tools'
import { deviceDetail, type PointDetail, type PointRecord } from '../api'

export type Point = ReturnType<typeof usePoint>

export function usePoint(history: (bid: Id, pid: Id) => Request<PointRecord[]>) {
  const page = usePage<{ bid: Id, pid: Id, isonline?: Id }>()
  const { values: { bid, pid }, call } = page
  const detail = useRecord(call, () => deviceDetail({ bid, pointid: pid }))
  const records = useRecord(call, () => history(bid, pid))
  detail.ask()
  records.ask()
  return { ...page, detail, records }
}

/** The thresholds of a gauge in the unit of its reading. What is missing is left out. */
export function limitsOf({ minval, maxval, unit }: PointDetail) {
  const limit = (raw?: Id | null) => {
    const value = Number(unit) ? Number(accDiv(raw, unit)) : NaN
    return Number.isFinite(value) ? value : undefined
  }
  return { low: limit(minval), high: limit(maxval) }
}

const passes = (one?: Id | null, other?: Id | null) => !isBlank(one) && !isBlank(other) && Number(one) > Number(other)
/** Where a reading lies. What is compared is what the platform sent, as numbers; a missing threshold is never passed. */
export function stateOf({ value, minval, maxval }: PointDetail = {}) {
  return passes(value, maxval) ? 'high' : passes(minval, value) ? 'low' : 'normal'
}
