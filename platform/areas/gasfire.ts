// Gas extinguishing and smoke control: panels, cylinders, fans and pressure sensors.
import * as api from '../../src/areas/gasfire/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, refuse, teamOf, type Who } from '../answer.ts'
import { isKnown } from './buildings.ts'
import { devicesIn, findDevice, history, install, news, readingAt, reportedAt, stateAt, timeOf, turns, type Device } from './devices.ts'
import { mixed, same } from '../ids.ts'
import { photosOf } from './pointPhotos.ts'
import { buildingsOf } from '../state.ts'
import { HOUR, text } from '../time.ts'

/**
 * Sets up gas panels, cylinders, fans and pressure sensors once at load, varying each by its
 * number n, and registers the calls that read them. A call first picks devices by building and
 * caller, through devicesIn, findDevice or findSensor. It then takes a state, a reading or the
 * history and shapes that into a row; lists leave through paged, the pressure chart as a bare
 * array. No call here changes a device. The exported fans also feed the events in linkage.ts.
 */
const few = ({ bid }: { bid: number }) => bid === 201 ? 13 : 4
/** Several devices have no record, five, six or many. */
const counts = [0, 5, 6, 25]

// Gas extinguishing

const rooms = ['数据机房', '配电室', '档案室', '通信机房']
interface Panel { powerStatus: number, runStatus: number, spray: number }
/**
 * The number decides what deviates: n = 2 or 8 has no power, n = 1 or 5 is on manual. Only
 * runStatus changes in the history; n = 3 gets the long one of 25.
 */
export const panels = install<Panel, object>(10, few, rooms, n => ({
  type: '气体灭火控制盘', usual: { powerStatus: Number(n % 6 !== 2), runStatus: Number(n % 4 !== 1), spray: 0 },
  changes: turns<Panel>(n, counts[n % 4]!, { runStatus: 0 }, { runStatus: 1 }),
}))
interface Cylinder { gasLevel: number, fireLevel: number }
/**
 * The index into counts is shifted by one against the panels, so n = 0 has five records here and
 * none there.
 */
export const cylinders = install<Cylinder, object>(11, few, rooms, n => ({
  type: '七氟丙烷钢瓶', usual: { gasLevel: 0, fireLevel: 1.21 }, changes: turns<Cylinder>(n, counts[(n + 1) % 4]!, { gasLevel: 1, fireLevel: .74 }, { gasLevel: 0, fireLevel: 1.21 }),
}))
/**
 * Shared by panels and cylinders; their clients read the place as comment and the device number as
 * pointid.
 */
const common = (device: Device) => ({ id: device.pid, bid: device.bid, comment: device.place, logtime: timeOf(device), pointid: device.number, devtypename: device.type })

answer(api.panels, (query, who) => paged(devicesIn(panels, query, who).map((device) => {
  const { powerStatus, runStatus, spray } = stateAt(device)
  return { ...common(device), powerStatus: mixed(powerStatus), runStatus: mixed(runStatus), spray: mixed(spray) }
}), query))
answer(api.panel, ({ bid, id }, who) => {
  const device = findDevice(panels, bid, id, who)
  return { ...common(device), ...stateAt(device), devnum: device.number, floor: device.floor }
})
// Taking bid and id out leaves only the paging in query. A discharge outranks the mode, so a state
// with spray set is never reported as a mode switch.
answer(api.panelRecords, ({ bid, id, ...query }, who) =>
  paged(history(findDevice(panels, bid, id, who), ({ spray, runStatus }, logtime) => ({ operation: spray ? '气体喷放' : runStatus ? '切换为自动' : '切换为手动', logtime })), query))

answer(api.cylinders, (query, who) => paged(devicesIn(cylinders, query, who).map(device => ({ ...common(device), gasLevel: mixed(stateAt(device).gasLevel) })), query))
// gasLevel is the current flag, while fireLevel is the measured height at the device's last
// report. Numbers ending in 3 have no initial pressure, so clients must accept null there.
answer(api.cylinder, ({ bid, id }, who) => {
  const device = findDevice(cylinders, bid, id, who)
  const { gasLevel } = stateAt(device)
  return {
    ...common(device), gasLevel, fireLevel: readingAt(device, 'fireLevel', reportedAt(device)), actualHigh: 1.42, weight: 128,
    preductionTime: '2022-04-18', initPress: same(device.number.slice(-1), 3) ? null : 4200, thickness: 5.6,
  }
})
/**
 * gasLevel is a flag, not an amount: 1 means too low.
 */
const levelWord = ({ gasLevel }: Cylinder) => gasLevel ? '液位过低' : '液位正常'
answer(api.cylinderRecords, ({ bid, id, ...query }, who) => paged(history(findDevice(cylinders, bid, id, who), (state, logtime) => ({ statusval: levelWord(state), logtime })), query))
// Only a low level makes a message; for a return to normal the callback gives undefined.
news<Cylinder, typeof cylinders[number]>(23, cylinders, ({ pid, place }, state) => state.gasLevel ? { subTitle: '液位过低', content: `${place}钢瓶：液位 ${state.fireLevel}m`, pid } : undefined)

// Smoke control

const shafts = ['楼梯间前室', '消防电梯前室', '中庭', '车库']
interface Fan { power: boolean, auto: boolean, running: boolean, fault: boolean }
/**
 * linkage.ts filters by these two type names, so renaming one here would empty its events there.
 * Power, mode and fault are fixed by n; the history only starts and stops the fan.
 */
export const fans = install<Fan, object>(12, few, shafts, n => ({
  type: n % 2 ? '正压送风机' : '排烟风机', usual: { power: n % 6 !== 4, auto: n % 5 !== 3, running: false, fault: n % 7 === 5 },
  changes: turns<Fan>(n, counts[(n + 2) % 4]!, { running: true }, { running: false }),
}))
const rowOf = (device: Device) => ({ bid: device.bid, pid: device.pid, pointDesc: device.place, devTypeName: device.type, logTime: timeOf(device) })
answer(api.windBuildings, ({ search = '', ...query }, who) =>
  paged(buildingsOf(teamOf(who).orgCode, 'APP_DRAUGHT').filter(({ buildingName }) => buildingName.includes(search.trim())).map(({ bid, buildingName }) => ({ bid, buildingName })), query))
answer(api.fans, (query, who) => paged(devicesIn(fans, query, who).map((device) => {
  const { power, auto, running, fault } = stateAt(device)
  return { ...rowOf(device), powerStatus: power ? '已上电' : '未上电', runStatus: auto ? '自动' : '手动', startStatus: running ? '启动' : '停止', faultStatus: fault ? '故障' : '正常' }
}), query))
answer(api.fanRecords, ({ bid, pid, ...query }, who) => paged(history(findDevice(fans, bid, pid, who), ({ running }, logTime) => ({ changeTag: running ? '启动' : '停止', logTime })), query))

/**
 * With no changes, the base value stays fixed by n. Every sixth sensor, from n = 5 on, has been
 * silent for 30 hours, counted from the moment it is set up.
 */
const sensors = install<{ value: number }, object>(13, few, shafts, n => ({
  type: '压差传感器', usual: { value: [32, 45, 0, -50][n % 4]! }, changes: [], silent: n % 6 === 5 ? Date.now() - 30 * HOUR : undefined,
}))
const valueOf = (device: typeof sensors[number], at = reportedAt(device)) => Math.round(readingAt(device, 'value', at)!)
/**
 * Silence wins over the value and gives 0. Otherwise the rounded value decides: 24 gives 2, and
 * 24.5 rounds to 25 and gives 1.
 */
const sensorRow = (device: typeof sensors[number]) => {
  const value = valueOf(device)
  return { ...rowOf(device), id: device.pid, devNum: device.number, value, isonline: device.silent === undefined ? mixed(value < 25 ? 2 : 1) : 0 }
}
/** Some calls name only the sensor. */
const findSensor = (id: Id, who: Who) => sensors.find(({ pid, bid }) => same(pid, id) && isKnown(bid, who)) ?? refuse('该设备不存在！')
answer(api.pressures, (query, who) => paged(devicesIn(sensors, query, who).map(sensorRow), query))
answer(api.pressure, ({ id }, who) => {
  const device = findSensor(id, who)
  return { ...sensorRow(device), floor: device.floor, zone: '第2防火分区', file: photosOf(device.pid, who) }
})
/** Newest first; for the chart the newest hundred, from the oldest on. */
answer(api.pressureRecords, ({ id, pid, type, ...query }, who) => {
  // Either name is accepted, and id wins if both come.
  const device = findSensor(id ?? pid ?? '', who)
  // The rows count back from the last report, not from now, so a silent sensor gets none for its
  // silence.
  const last = reportedAt(device)
  // Quarter-hour steps: 240 rows reach back 59 hours and 45 minutes.
  const rows = Array.from({ length: 240 }, (_, i) => ({ value: valueOf(device, last - i * HOUR / 4), logTime: text(new Date(last - i * HOUR / 4)) }))
  // Cutting before reversing keeps the newest hundred; the other order would keep the oldest.
  return same(type, 'list') ? paged(rows, query) : rows.slice(0, 100).reverse()
})
