// Small premises of nine kinds, as each team has registered them.
import * as api from '../../src/areas/registers/units/api.ts'
import type { Id } from '../../src/core/request.ts'
import { madeOnce } from '../again.ts'
import { answer, paged, refuse, teamOf, type Who } from '../answer.ts'
import { mixed, newId, same } from '../ids.ts'
import { houseAt, townOf } from '../map.ts'
import { picture, shown } from '../pictures.ts'
import { state } from '../state.ts'
import { ago, now } from '../time.ts'
import { tell } from './messages.ts'

/**
 * `registered` dates the message about the unit at the end of the file and is cut from
 * `unitDetail`.
 */
type Unit = api.Unit & { orgCode: string, registered: string }

/**
 * The order counts: `register` takes the first `count` entries, so '100003' gets the first three
 * and the last five go to '100001' alone. The number is the kind, 1 to 9, before `mixed`.
 */
const names: [name: string, type: number][] = [
  ['好味小吃', 4], ['老街杂货店', 1], ['小树苗幼儿园', 2], ['康宁口腔诊所', 3], ['云栖青年旅馆', 5], ['欢聚棋牌室', 6], ['飞鱼网吧', 7], ['清荷美容院', 8], ['顺达服装加工坊', 9],
  ['长乐面馆', 4], ['学府文具店', 1], ['晨光托管中心', 2], ['城东中医诊所', 3], ['园区便民旅馆', 5], ['星河量贩歌厅', 6], ['极速网吧', 7], ['足道养生馆', 8], ['巧手木器作坊', 9],
  ['滨江小厨', 4], ['邻里便利店', 1], ['启明外语培训中心及学生课后综合服务部（创新大道校区）', 2], ['安心宠物诊所', 3], ['驿站客房', 5], ['乐动台球室', 6], ['小陈五金店', 1],
]
const streets = ['创新大道', '学府路', '长乐路', '星河街', '云栖路', '医院路', '城东街']

function register(orgCode: string, count: number): Unit[] {
  return names.slice(0, count).map(([unitName, type], n) => {
    // The product is taken before the remainder, so houses run from 12 to 101: n = 3 gives 33, and
    // n = 13 gives 12 + 91 % 90 = 13.
    const [street, house] = [streets[n % streets.length]!, 12 + n * 7 % 90]
    const address = `${street}${house}号`
    // Three people for each unit, at fixed distances in the list: n = 0 takes those at 5, 11 and
    // 17, wrapped round when the list is shorter.
    const [owner, manager, charge] = [5, 11, 17].map(step => state.people[(n * 5 + step) % state.people.length]!) as [typeof state.people[0], typeof state.people[0], typeof state.people[0]]
    // The age grows with the square of `n`, 90 for n = 0 and 1130 for n = 2, so a team's units
    // stand newest first. Gaps are spread by remainders to show incomplete records: n = 4 has the
    // position 0, 0, n = 3 has neither safety manager nor person in charge, and n = 2 has an empty
    // photo.
    return {
      unitId: newId(), orgCode, registered: ago(90 + n * n * 260), unitName, type: mixed(type), address,
      province: '310000', city: '310100', county: '310101', district: townOf('310101', 1), ...n % 6 === 4 ? { lng: 0, lat: 0 } : houseAt(street, house), wholeAddress: `上海市市辖区黄浦区创新街道${address}`,
      hasFacilities: mixed(Number(n % 3 !== 1)), registrationCode: `0${31010100200 + n * 37}`,
      corporation: owner.userName, corporationPhone: owner.phone, corporationCard: `310101197${n % 10}0000${1000 + n}X`,
      ...n % 5 !== 3 && { safeManager: manager.userName, safeManagerPhone: manager.phone }, ...n % 4 !== 3 && { safeCharge: charge.userName, safeChargePhone: charge.phone },
      unitPhotoUrl: n % 3 === 2 ? '' : picture('shop').path,
    }
  })
}
const units = [...register('100001', 25), ...register('100002', 20), ...register('100003', 3)]

/**
 * A filtered copy that holds the stored records themselves; `saveUnit` relies on that when it
 * edits what `find` returns.
 */
const unitsOf = (who: Who) => units.filter(({ orgCode }) => orgCode === teamOf(who).orgCode)
const find = (unitId: Id, who: Who) => unitsOf(who).find(unit => same(unit.unitId, unitId)) ?? refuse('该单位不存在！')

answer(api.units, ({ search = '', ...query }, who) => {
  // Name and address are searched as one text, with '' for a missing one. A blank search matches
  // every unit, since each text includes ''.
  const found = unitsOf(who).filter(({ unitName = '', wholeAddress = '' }) => (unitName + wholeAddress).includes(search.trim()))
  return paged(found.map(({ unitId, unitName, wholeAddress }) => ({ unitId, unitName, wholeAddress })), query)
})
answer(api.unitDetail, ({ unitId }, who) => {
  // The team and the registration time stay here; the photo is taken out because its stored path
  // has to go through `shown` first.
  const { orgCode: _, registered: __, unitPhotoUrl, ...unit } = find(unitId, who)
  // `shown` works on a list, so the one path is wrapped and unwrapped again. An empty path skips
  // the call and is returned as it is.
  return { ...unit, unitPhotoUrl: unitPhotoUrl && shown([{ path: unitPhotoUrl }], who)[0]!.path }
})
answer(api.deleteUnit, ({ unitId }, who) => {
  // The team is part of the search, so another team's id gives -1, which is answered like a unit
  // already deleted.
  const at = units.findIndex(unit => unit.orgCode === teamOf(who).orgCode && same(unit.unitId, unitId))
  if (at >= 0) units.splice(at, 1) // already gone: the answer got lost
})

answer(api.saveUnit, ({ unitId, unitType, ...fields }, who) => {
  if (!fields.unitName || !fields.address || !unitType) refuse('必填项不完整！')
  const unit = { ...fields, type: unitType }
  // Both a missing id and an empty one mean a new unit.
  if (unitId !== undefined && unitId !== '') {
    const own = find(unitId, who)
    // The unit is changed in place and keeps its place in the list; its own team is written last,
    // over whatever came with the fields.
    return void Object.assign(own, unit, { orgCode: own.orgCode })
  }
  madeOnce(units, unit, who, () => {
    // New units go to the front, which keeps each team's list newest first, and `units[0]` is then
    // the one just made.
    units.unshift({ ...unit, unitId: newId(), orgCode: teamOf(who).orgCode, registered: now() })
    return units[0]!
  })
})

// Each call of this function builds the messages from `units` as it stands, so a unit deleted
// before the call has none.
tell(19, ({ orgCode }) => units.filter(unit => unit.orgCode === orgCode).map(({ unitName, address, registered }) => (
  { title: unitName, subTitle: '九小单位', content: `${address}的“${unitName}”已登记，请核对。`, createTime: registered }
)))
