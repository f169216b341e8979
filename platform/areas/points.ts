// The monitoring points of the buildings: what the alarm host knows of its devices.
import * as api from '../../src/areas/buildings/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, refuse, Said } from '../answer.ts'
import { ownBuilding } from './buildings.ts'
import { newId, same } from '../ids.ts'
import { findPerson, state, type Building } from '../state.ts'
import { ago, now } from '../time.ts'
import { type FireSystem, fireSystems } from '../../src/shared/api.ts'

const GENERAL = 0
const system = (sysid: number, sysName: string, types: [devType: number, devtypeName: string][]): FireSystem =>
  ({ sysid, sysName, type: types.map(([devType, devtypeName]) => ({ devType, devtypeName })) })
/** By the class of a point: the devices of the alarm host, and those of the water systems. */
export const systems: Record<string, FireSystem[]> = {
  1: [
    system(1, '火灾自动报警系统', [[100, '点型光电感烟火灾探测器'], [300, '点型感温火灾探测器'], [200, '手动火灾报警按钮'], [GENERAL, '通用设备']]),
    system(2, '消防联动控制系统', [[410, '输入输出模块'], [420, '声光警报器'], [430, '消防广播模块']]),
    system(3, '防火分隔系统', [[510, '防火门监控模块'], [520, '防火卷帘控制器']]),
  ],
  2: [
    system(4, '消火栓系统', [[210, '消火栓按钮'], [610, '消火栓泵控制模块']]),
    system(5, '自动喷水灭火系统', [[620, '水流指示器'], [630, '信号蝶阀'], [640, '喷淋泵控制模块']]),
  ],
}

export interface Point extends Required<Omit<api.PointRecord, 'modifytime' | 'executor'>>, Pick<api.PointRecord, 'modifytime' | 'executor'> {
  bid: number
  /** As a category: 1 in use, 3 shielded, 4 to be completed. */
  state: 1 | 3 | 4
}

const spots = ['东侧走廊', '西侧走廊', '电梯厅', '强电间', '弱电井', '开放办公区', '楼梯前室', '设备机房', '会议室']
/** In minutes. */
const DAY = 24 * 60

function points({ bid, upperNum, downNum }: Building, count: number) {
  return Array.from({ length: count }, (_, i): Point => {
    const stype = i % 5 === 4 ? 2 : 1
    const state = i % 9 === 5 ? 4 : i % 17 === 11 ? 3 : 1
    const { sysid, sysName = '', type } = systems[stype]![i % 4 === 3 ? 1 : 0]!
    const { devType, devtypeName = '' } = state === 4 && stype === 1 ? { devType: GENERAL, devtypeName: '通用设备' } : type![i % Math.min(3, type!.length)]!
    const floors = upperNum + downNum
    const floor = (i * 7) % floors - downNum
    const changed = i % 6 === 2
    return {
      id: bid * 1000 + i, pid: `${bid}-${i + 1}`, bid, state, stype, sysid, sysName, devType, devtypeName, downNum, upperNum,
      pointid: `${String(i % 4 + 1).padStart(2, '0')}-${101 + i}`,
      comment: state === 4 ? `通用点位${101 + i}` : `${floor < 0 ? `地下${-floor}层` : `${floor + 1}层`}${spots[i % 9]}`,
      zone: `第${i % 6 + 1}防火分区`, floor: floor < 0 ? floor : floor + 1,
      createtime: ago(i % 10 === 0 ? 25 + i : (60 + i * 11) * DAY),
      ...changed && { modifytime: ago(i < 12 ? 15 + i : (30 + i) * DAY), executor: findPerson(103 + i % 5)?.userName },
    }
  })
}
/** A certified building has its points; the first one the most. */
export const allPoints = state.buildings.filter(({ approve }) => same(approve, 1)).flatMap((building, i) => points(building, i ? building.bid === 204 ? 60 : 9 + i * 4 % 15 : 60))
// The library's points were taken over from an old host: some lie on no floor, and two are modules whose device nobody named.
const library = allPoints.filter(({ bid }) => bid === 204)
for (const [i, point] of library.entries()) {
  if (i % 8 === 2) point.floor = 0
  if (i % 7 === 3) Object.assign(point, { devType: 85, devtypeName: '输入模块' })
}
/** A new device on the alarm host, of one of these systems. */
export function addPoint(bid: number, { sysName, ...point }: Pick<Point, 'pointid' | 'comment'> & { sysName?: string }) {
  const { upperNum, downNum } = state.buildings.find(building => building.bid === bid)!
  const stype = systems[2]!.some(system => system.sysName === sysName) ? 2 : 1
  const system = systems[stype]!.find(system => system.sysName === sysName) ?? systems[1]![0]!
  const id = newId()
  allPoints.push({
    ...point, id, pid: `${bid}-${id}`, bid, state: 1, stype, sysid: system.sysid, sysName: system.sysName ?? '', devType: system.type![0]!.devType, devtypeName: system.type![0]!.devtypeName ?? '',
    upperNum, downNum, zone: '第1防火分区', floor: 1, createtime: now(),
  })
}
export const pointsOf = (bid: Id) => allPoints.filter(point => same(point.bid, bid))

let isFaulty: (point: Point) => boolean = () => false
/** Whoever keeps the faults says here which points have one. */
export const reportFaulty = (test: typeof isFaulty) => isFaulty = test
/** As a category: 1 normal, 2 faulty, 3 shielded, 4 to be completed. */
const stateOf = (point: Point) => point.state === 1 && isFaulty(point) ? 2 : point.state

// A month and a quarter begin on their first day.
const inMonth = (time = '') => time.slice(0, 7) === now().slice(0, 7)
const quarter = (time: string) => `${time.slice(0, 4)}-${Math.ceil(Number(time.slice(5, 7)) / 3)}`
const inQuarter = (time = '') => quarter(time) === quarter(now())
const categories: Record<string, (point: Point) => boolean> = {
  ...Object.fromEntries([1, 2, 3, 4].map(state => [state, (point: Point) => stateOf(point) === state])),
  5: ({ createtime }) => inMonth(createtime),
  6: ({ modifytime }) => inMonth(modifytime),
  7: ({ createtime }) => inQuarter(createtime),
  8: ({ modifytime }) => inQuarter(modifytime),
}
const category = (bid: Id, sid: Id) => pointsOf(bid).filter(categories[sid] ?? refuse('没有该类点位！'))

answer(api.appStatus, ({ bid }, who) => {
  ownBuilding(bid, who)
  const count = (sid: number) => category(bid, sid).length
  return {
    pointTotal: pointsOf(bid).length, normalCountpoint: count(1), faultCount: count(2), shieldCount: count(3), comment: count(4),
    addByMonth: count(5), editByMonth: count(6), addByQuart: count(7), editByQuart: count(8),
  }
})
answer(api.listSpecial, (query, who) => paged(category(ownBuilding(query.bid, who).bid, query.sid), query))
answer(api.listApp, (query, who) => {
  const text = (query.search ?? '').trim()
  return paged(pointsOf(ownBuilding(query.bid, who).bid).filter(point => [point.pointid, point.comment, point.devtypeName].some(word => word.includes(text))), query)
})
answer(fireSystems, ({ stype = '' }) => systems[stype] ?? [])

answer(api.editPoint, ({ bid, id, comment = '', zone = '', floor, sysid, devType }, who) => {
  const point = pointsOf(ownBuilding(bid, who).bid).find(point => same(point.id, id)) ?? refuse('该点位不存在！')
  if (!comment || !zone) refuse('必填项不完整！')
  if (typeof floor !== 'number' || floor < -point.downNum || floor > point.upperNum) refuse('楼层不正确！')
  const system = systems[point.stype]!.find(system => same(system.sysid, sysid)) ?? refuse('消防系统不正确！')
  const type = system.type!.find(type => same(type.devType, devType)) ?? refuse('设备类型不正确！')
  Object.assign(point, { comment, zone, floor, sysid: system.sysid, sysName: system.sysName, ...type, modifytime: now(), executor: who.person.userName })
  if (point.state === 4 && type.devType !== GENERAL) point.state = 1
  return new Said('修改成功')
})
