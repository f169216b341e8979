// Micro fire stations, as each team has registered them.
import * as api from '../../src/areas/registers/stations/api.ts'
import type { Id } from '../../src/core/request.ts'
import { madeOnce } from '../again.ts'
import { answer, refuse, teamOf, type Who } from '../answer.ts'
import { mixed, newId, same } from '../ids.ts'
import { houseAt, townOf } from '../map.ts'
import { buildingsOf, state } from '../state.ts'
import { ownBuilding } from './buildings.ts'

/** The list has every position, a record only some. */
type Station = api.Station & { stationId: number, orgCode: string, listed?: boolean }

/**
 * Codes are positions counted from 1 and passed through `mixed`, so the order of both lists is
 * part of the data: `register` below writes the same numbers into `type`. Facility 15 means the
 * last device, '其他', which is why that one also gets a name of its own. Insert new entries at the
 * end.
 */
const dictionaries = {
  ZHSQ_XFZD_TYPE: ['重点单位微型消防站', '社区微型消防站', '区域联防微型消防站'].map((val, i) => ({ code: mixed(i + 1), val })),
  ZHSQ_XFZD_DEVICE: ['消防头盔', '灭火防护服', '空气呼吸器', '手提式干粉灭火器', '消防水带', '多功能水枪', '强光手电', '对讲机', '消防斧', '破拆工具组', '急救箱', '防烟面罩', '安全绳', '消火栓扳手', '其他'].map((val, i) => ({ code: mixed(i + 1), val })),
}

const streets = ['创新大道', '数据谷路', '学府路', '星河街', '城东街', '长乐路', '医院路']
/**
 * Everything but the ids follows from `n`, so each start gives the same stations. For '100001' and
 * n = 0 that is code WXZ-101, type 1 and house 18; n = 2 gives WXZ-103, type 3 and house 40.
 */
function register(orgCode: string, count: number): Station[] {
  return Array.from({ length: count }, (_, n) => ({
    stationId: newId(), orgCode, stationCode: `WXZ-${orgCode.slice(-1)}${String(n + 1).padStart(2, '0')}`, type: mixed(n % 3 + 1),
    bid: buildingsOf(orgCode)[n]?.bid, stationPhone: `021-5550${1100 + n * 7}`,
    address: `${streets[n % streets.length]}${18 + n * 11}号一层`, province: '310000', city: '310100', county: '310101', district: townOf('310101', n),
    listed: n % 2 === 0, ...n !== 5 && houseAt(streets[n % streets.length]!, 18 + n * 11),
    // One has nobody yet
    memberInfo: n === 3 ? [] : Array.from({ length: 3 + n % 4 }, (_, i) => {
      // The remainder keeps the index inside `people`, however few there are, as long as there is
      // somebody.
      const { userName, phone } = state.people[(n * 5 + i * 3 + 2) % state.people.length]!
      // For i = 0 to 5 the types are 1, 2, 3, 3, 5, 5. Type 1 comes up once for each station, and
      // `stationList` takes that member as the one in charge.
      return { memberId: newId(), name: userName, phone, type: mixed(Math.min(i + 1, i > 3 ? 5 : 3)) }
    }),
    facilitiesInfo: [4, 1, 5, 8, 15].slice(0, 2 + n % 4).map((type, i) => ({ type: mixed(type), count: 2 + (n + i) % 6, name: type === 15 ? '应急照明灯' : '' })),
  }))
}
const stations = [...register('100001', 7), ...register('100002', 2), ...register('100003', 1)]

/**
 * The array is new but the records in it are the stored ones, so a change to a result of `find`
 * changes `stations`.
 */
const stationsOf = (who: Who) => stations.filter(({ orgCode }) => orgCode === teamOf(who).orgCode)
/**
 * Another team's station gets the same refusal as one that doesn't exist.
 */
const find = (stationId: Id, who: Who) => stationsOf(who).find(station => same(station.stationId, stationId)) ?? refuse('该消防站不存在！')

// Without members `chargeMan` stays undefined and the count is 0.
answer(api.stationList, (_, who) => stationsOf(who).map(({ stationId, stationCode, bid, address, stationPhone, memberInfo, lng, lat }) => ({
  stationId, stationCode, bid, address, stationPhone, chargeMan: memberInfo?.find(({ type }) => same(type, 1))?.name, firemenCount: memberInfo?.length ?? 0, lng, lat,
})))
answer(api.stationDetail, ({ stationId }, who) => {
  // `orgCode` and `listed` are for the server side and are taken out here. A listed station loses
  // its position in the detail, though `stationList` still gives it; one made by `saveStation` has
  // no `listed` and keeps what was sent.
  const { orgCode: _, listed, ...station } = find(stationId, who)
  return listed ? { ...station, lng: undefined, lat: undefined } : station
})
answer(api.unitList, (_, who) => buildingsOf(teamOf(who).orgCode).map(({ bid, buildingName }) => ({ bid, bName: buildingName })))
answer(api.dictionary, ({ typeCode }) => dictionaries[typeCode] ?? [])
answer(api.deleteStation, ({ stationId }, who) => {
  const at = stations.findIndex(station => station.orgCode === teamOf(who).orgCode && same(station.stationId, stationId))
  // The test for -1 matters: `splice(-1, 1)` would delete the last station of the list, perhaps
  // another team's.
  if (at >= 0) stations.splice(at, 1) // already gone: the answer got lost
})

answer(api.saveStation, ({ stationId, stationType, ...fields }, who) => {
  if (!fields.stationCode || !fields.address || !stationType) refuse('必填项不完整！')
  // The result isn't used; the call is there to refuse a wrong building before anything is
  // written.
  ownBuilding(fields.bid ?? '', who)
  const station = { ...fields, type: stationType }
  // An empty id means a new station, any other one an edit of a record that must exist.
  if (stationId !== '') {
    const own = find(stationId, who)
    // `orgCode` comes last so that nothing in the request can move the station to another team.
    return void Object.assign(own, station, { orgCode: own.orgCode })
  }
  const { orgCode } = teamOf(who)
  // A request that is sent again should not make a second station, so the record is pushed inside
  // the callback and handed back from it. The id and the team follow the spread and win over
  // fields of the same name.
  madeOnce(stations, station, who, () => {
    stations.push({ ...station, stationId: newId(), orgCode })
    return stations.at(-1)!
  })
})
