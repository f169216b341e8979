// Outdoor hydrants: public ones, for everybody. One record gives map, row and pressures.
import * as api from '../../src/areas/registers/hydrants/api.ts'
import { answer, paged } from '../answer.ts'
import { mixed, same } from '../ids.ts'
import { acrosses, alongs, houseAt, townOf } from '../map.ts'
import { HOUR, text } from '../time.ts'

/**
 * `position` and `usual` may be missing: such a hydrant has no place on the map, or no pressure
 * readings.
 */
interface Hydrant {
  pid: string
  number: string
  type: string
  address: string
  position?: { lng: number, lat: number }
  state: number
  usual?: number
  county: string
  district: string
  power: number
  signals: number
  records: number
}

const counties = [['310101', '黄浦区'], ['310115', '浦东新区']] as const
/**
 * 23 hydrants in the first county and 14 in the second. Everything is worked out from `n` and
 * `side`, so each start gives the same ones.
 */
const hydrants: Hydrant[] = counties.flatMap(([county, name], side) => Array.from({ length: side ? 14 : 23 }, (_, n): Hydrant => {
  const street = n % 3 ? alongs[(n * 2 + 3) % alongs.length]! : acrosses[side ? 6 + n % 3 : n % 4]!
  const house = n % 3 ? (side ? 114 + n * 17 % 60 : 6 + n * 13 % 90) : 10 + n * 29 % 150
  // The first match wins: n = 14 fits both `n % 9 === 5` and `n % 8 === 6` and gets 2. State 3
  // goes with a usual pressure of .09, below the lower bound of .14.
  const state = n === 8 && !side ? 7 : n % 7 === 2 ? 3 : n % 9 === 5 ? 2 : n % 8 === 6 ? 0 : 1
  return {
    pid: `HX${side + 1}${String(n + 1).padStart(3, '0')}`, number: `XHS-${side ? 'P' : 'H'}${String(101 + n)}`, type: n % 4 ? '地上式消火栓' : '地下式消火栓', address: `上海市${name}${street}${house}号`,
    position: n === 11 && !side ? undefined : houseAt(street, house), state, usual: n === 4 && side ? undefined : state === 3 ? .09 : .32 + n % 5 * .02,
    county, district: townOf(county, n), power: 96 - n * 11 % 70, signals: 98 - n * 17 % 80, records: n % 6 === 4 ? 0 : n ? 8 + n * 3 : 45,
  }
}))

/** What one reported, newest first: now and then a reading leaves its bounds. */
function recordsOf({ usual, records, state }: Hydrant, { minval = .14, maxval = .5 } = {}) {
  if (usual === undefined) return []
  // Rounded down to the full hour, so calls within one hour give the same times. A hydrant in
  // state 0 last reported 30 hours before that.
  const last = Date.now() - Date.now() % HOUR - (state ? 0 : 30 * HOUR)
  return Array.from({ length: records }, (_, i) => {
    // Readings swing by .01 around the usual value, except that i = 6 gives .08 and i = 9 gives
    // .55. With the default bounds these are flagged 2 and 1; the caller's bounds change the
    // flags, not the values.
    const value = Number((i % 11 === 6 ? .08 : i % 13 === 9 ? .55 : usual + Math.sin(i) * .01).toFixed(2))
    return { value, flag: mixed(value > maxval ? 1 : value < minval ? 2 : 0), logTime: text(new Date(last - i * 4 * HOUR)) }
  })
}
/**
 * The value shown is the newest reading, or the usual pressure when there are no records.
 * Spreading a missing `position` adds nothing, so `lng` and `lat` are then absent.
 */
const row = (hydrant: Hydrant): api.Hydrant => ({
  pid: hydrant.pid, number: hydrant.number, address: hydrant.address, fireCockType: hydrant.type, devstatus: mixed(hydrant.state), value: recordsOf(hydrant)[0]?.value ?? hydrant.usual,
  signals: hydrant.signals, power: hydrant.power, ...hydrant.position, maxval: .5, minval: .14,
})
/**
 * An empty or missing filter lets everything through; if both are given, both must match.
 */
const inArea = ({ county, district }: { county?: string, district?: string }) => hydrants.filter(one => (!county || one.county === county) && (!district || one.district === district))

answer(api.allHydrants, query => ({ fireCockList: inArea(query).map(row) }))
answer(api.hydrantPage, query => paged(inArea(query).filter(({ number }) => number.includes(query.number?.trim() ?? '')).map(row), query))
// An unknown `pid` gives an empty page, not a refusal.
answer(api.pressureRecords, ({ pid, maxval, minval, ...query }) => {
  const hydrant = hydrants.find(one => same(one.pid, pid))
  return paged(hydrant ? recordsOf(hydrant, { maxval: Number(maxval ?? .5), minval: Number(minval ?? .14) }) : [], query)
})
