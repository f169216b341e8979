// Codes of a station in words. A code without an entry has none.
import { listOf, type Id } from '../../../../core/request'
import { same } from '../../../../core/session'
import { useRecord, type Call } from '../../../../kit/page'
import { dictionary, unitList } from '../api'

/** The duties of members, by their codes from 1. */
export const peopleType = ['站长', '副站长', '消防员', '控制室值班员', '驾驶员']
export const dutyOf = (type?: Id) => peopleType[Number.parseInt(String(type), 10) - 1]

/** The buildings that a station can belong to. */
export function useUnits(call: Call) {
  const units = useRecord(call, () => unitList())
  units.ask()
  return { units, UnitTypeFormat: (bid?: Id) => listOf(units.record.value).find(unit => same(unit.bid, bid))?.bName }
}

/** The kinds of stations, or of their equipment. */
export function useDictionary(call: Call, typeCode: Parameters<typeof dictionary>[0]['typeCode']) {
  const entries = useRecord(call, () => dictionary({ typeCode }))
  entries.ask()
  return { entries, nameOf: (code?: Id) => listOf(entries.record.value).find(entry => same(entry.code, code))?.val }
}
