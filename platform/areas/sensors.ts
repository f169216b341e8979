// Sensors and doors: gas, levels, smoke, displacement, extinguishers, fire doors and shutters.
import * as api from '../../src/areas/sensors/api.ts'
import { answer, paged, Paged, refuse, teamOf } from '../answer.ts'
import { isKnown, knownBuilding } from './buildings.ts'
import { connect, devicesIn, findDevice, history, install, news, readingAt, reportedAt, reports, START, stateAt, timeOf, turns, type Device } from './devices.ts'
import { isAsked, mixed, same } from '../ids.ts'
import { buildingsOf, type Building } from '../state.ts'
import { DAY, HOUR, text } from '../time.ts'
import * as water from './waterPoints.ts'

const BIG = 201
const many = (big: number, others = 3) => ({ bid }: Building) => bid === BIG ? big : others
const written = (at: number) => text(new Date(at))

/** One page of a list; only its own rows are made. */
function list<One, Row>(devices: One[], query: { page: number, limit: number }, row: (device: One) => Row) {
  const { data, page } = paged(devices, query)
  return new Paged(data.map(row), page)
}

// Combustible gas

interface Gas { value: number }
export const gas = install<Gas, { unit: string, limit: number }>(3, many(34), ['后厨灶台上方', '燃气表间', '锅炉房', '餐厅备餐间', '发电机房'], (n) => {
  const unit = n % 5 === 4 ? 'ppm' : '%LEL'
  const [limit, usual, leak] = unit === 'ppm' ? [50, 6, 64] : [10, n % 3, 12 + n % 9]
  return { type: unit === 'ppm' ? '一氧化碳探测器' : '可燃气体探测器', unit, limit, usual: { value: usual }, changes: turns(n, n % 6 === 1 ? 3 : n % 6 ? 0 : 4, { value: leak }, { value: usual }) }
})

answer(api.gasSensors, (query, who) => list(devicesIn(gas, query, who), query, (device) => {
  const value = readingAt(device, 'value', reportedAt(device))!
  return { pointid: device.pid, pointDesc: device.place, typeName: device.type, logtime: timeOf(device), value, unit: device.unit, state: mixed(Number(value >= device.limit)) }
}))
answer(api.gasRecords, ({ bid, pointid, ...query }, who) => {
  const device = findDevice(gas, bid, pointid, who)
  return list(reports(device), query, at => ({ value: readingAt(device, 'value', at), logTime: written(at) }))
})

// Levels: the gauges of the water systems

const gauges = water.waterPoints.filter((point): point is water.Gauge => point.kind === 'level')

answer(api.levelBuildings, ({ search = '', ...query }, who) => paged(
  buildingsOf(teamOf(who).orgCode).filter(({ bid, buildingName }) => buildingName.includes(search.trim()) && gauges.some(gauge => gauge.bid === bid)), query,
))
answer(api.levelGauges, (query, who) => {
  const building = knownBuilding(query.bid, who)
  return list(gauges.filter(({ bid }) => bid === building.bid), query, (gauge) => {
    const at = water.reportedAt(gauge)
    const row = { pointid: gauge.pid, pointDesc: gauge.pointDesc, typeName: gauge.devTypeName }
    if (!at) return row
    const value = water.readingAt(gauge, at)
    return { ...row, logtime: written(at), value, state: mixed(water.flagOf(gauge, value)) }
  })
})
answer(api.levelRecords, ({ pointid, ...query }, who) => {
  const gauge = gauges.find(({ bid, pid }) => same(pid, pointid) && isKnown(bid, who)) ?? refuse('该设备不存在！')
  return list(water.reports(gauge), query, at => ({ value: water.readingAt(gauge, at), logTime: written(at) }))
})

// Smoke

interface Smoke { status: string, temperature?: number, value: number }
const smoke = install<Smoke, object>(4, many(26), ['东侧走廊', '配电间', '会议室', '电梯前室', '库房'], n => ({
  type: ['独立式感烟探测器', '智能烟感'][n % 2]!, usual: { status: '恢复正常', temperature: n === 3 ? undefined : 21 + n % 6, value: .02 },
  changes: turns<Smoke>(n, [2, 0, 3, 14][n % 4]!, { status: n % 3 ? '烟雾报警' : '低电压报警', value: n % 3 ? .21 : .02 }, { status: '恢复正常', value: .02 }),
}))

answer(api.smokeDetectors, ({ floor, ...query }, who) => list(devicesIn(smoke, query, who).filter(device => isAsked(floor, device.floor)), query, device => ({
  pid: device.pid, comment: device.place, devnum: device.number, name: device.type, logTime: timeOf(device), ...device.radio, temperature: readingAt(device, 'temperature', reportedAt(device)),
})))
answer(api.smokeDevice, ({ bid, id }, who) => {
  const device = findDevice(smoke, bid, id, who)
  const at = reportedAt(device)
  return {
    imei: `8675300${device.bid}${device.number}1`, sim: `89860477${device.bid}${device.number}3305`, power: device.radio.power,
    temperature: readingAt(device, 'temperature', at), value: readingAt(device, 'value', at), semaphore: -113 + Math.round(device.radio.signals * .6), signalSNR: Math.round(device.radio.signals / 4),
  }
})
answer(api.smokeRecords, ({ bid, pid, ...query }, who) => paged(history(findDevice(smoke, bid, pid, who), ({ status }, time) => ({ status, time })), query))

// Displacement

const shiftStates = ['正常', '位移报警', '倾斜报警'] as const
interface Shift { status: number }
const shift = install<Shift, object>(5, many(13), ['消火栓箱', '灭火器箱', '微型消防站器材柜', '井盖'], n => ({
  type: '无线位移传感器', usual: { status: 0 }, changes: turns(n, [13, 0, 4][n % 3]!, { status: 1 + n % 2 }, { status: 0 }),
  silent: n % 5 === 2 ? Date.now() - 26 * HOUR : undefined,
}))
const shiftState = ({ status }: Shift) => shiftStates[status] ?? '报警'

answer(api.shiftSensors, (query, who) => list(devicesIn(shift, query, who), query, (device) => {
  const now = stateAt(device)
  return {
    pid: device.pid, pointDesc: device.place, devNum: device.number, name: device.type, logTime: timeOf(device), ...device.radio,
    isonline: mixed(Number(device.silent === undefined)), status: mixed(now.status), statusval: shiftState(now),
  }
}))
answer(api.shiftRecords, ({ bid, pid, ...query }, who) =>
  paged(history(findDevice(shift, bid, pid, who), (state, logtime) => ({ statusval: shiftState(state), logtime, time: Date.parse(logtime) })), query))

// Extinguishers: the pressure in MPa, and what else is wrong

interface Extinguisher { value?: number, devstatus?: number, temp?: number, move?: number }
/** `limits`: the pressures between which all is well. The ledger keeps its further data, and tells what changes here. */
interface Labelled { code: string, limits: [number, number], since?: number }
export type SmartExtinguisher = Device<Extinguisher> & Labelled
const wrong: Partial<Extinguisher>[] = [{ devstatus: 1 }, { temp: 1 }, { move: 1 }, { value: .82 }, { value: 1.68 }, { devstatus: 1, temp: 1, move: 1, value: .6 }, { value: undefined }]
export const extinguishers: SmartExtinguisher[] = install<Extinguisher, Labelled>(6, many(30, 4), ['走廊灭火器箱', '配电间门口', '大堂东侧', '茶水间'], (n, { bid }) => ({
  type: n % 3 ? '手提式干粉灭火器' : '手提式二氧化碳灭火器', code: `MH${bid}${String(n * 37 + 1001)}`, limits: [n ? 1 : 0, 1.4], silent: n % 10 === 4 ? START - 27 * HOUR : undefined,
  usual: { value: 1.2, devstatus: 0, temp: 0, move: 0, ...n % 2 ? wrong[(n - 1) / 2 % wrong.length] : {} },
}))

/** A new one; it tells nothing until it reports for the first time. */
export function installExtinguisher(bid: number, code: string) {
  const number = `6${String(extinguishers.filter(device => device.bid === bid).length + 1).padStart(3, '0')}`
  const [device] = connect<SmartExtinguisher>([{
    bid, code, number, pid: `${bid}-${number}`, place: '', floor: 1, type: '', limits: [0, 0], radio: { power: 100, signals: 92 },
    usual: {}, changes: [], since: Date.now(),
  }])
  extinguishers.push(device!)
  return device!
}

/** What isn't told has no word. */
const word = (code: number | undefined, ...words: string[]) => code === undefined ? undefined : words[code]
/** What an extinguisher tells at a moment, with the words for it. */
function extinguisherAt(device: SmartExtinguisher, at = reportedAt(device)) {
  const { devstatus, temp, move } = stateAt(device, at)
  const value = readingAt(device, 'value', at)
  const [low, high] = device.limits
  const flag = value === undefined ? undefined : value < low ? 1 : value > high ? 2 : 0
  return {
    value, flag, devstatus, devstatusname: word(devstatus, '正常', '设备故障'), temp, tempName: word(temp, '温度正常', '温度过高'),
    press: flag, pressName: word(flag, '压力正常', '压力泄放', '压力过高'), move, moveName: word(move, '未移动', '设备移动'),
  }
}
/** How it stands now. */
export function extinguisherNow(device: SmartExtinguisher) {
  const now = extinguisherAt(device)
  return device.silent === undefined ? now : { ...now, devstatus: 1, devstatusname: '离线' }
}
export const troublesOf = ({ devstatus, devstatusname, temp, tempName, press, pressName, move, moveName }: ReturnType<typeof extinguisherAt>) =>
  [devstatus && devstatusname, temp && tempName, press && pressName, move && moveName].filter(Boolean)

/** Once a day they tell how they are, and at once when something happens. */
export function extinguisherLog(device: SmartExtinguisher) {
  const { since = 0, changes } = device
  const last = reportedAt(device)
  const times = [...changes.map(({ at }) => at), ...Array.from({ length: 45 }, (_, i) => last - last % DAY - i * DAY)].filter(at => at > since && at <= last).sort((a, b) => b - a)
  return times.map((at) => {
    const then = extinguisherAt(device, at)
    return { statusval: troublesOf(then).join('、') || '正常', value: then.value, logtime: written(at) }
  })
}

const code = (code?: number) => code === undefined ? undefined : mixed(code)
answer(api.extinguishers, (query, who) => {
  const own = devicesIn(extinguishers, query, who).filter(device => same(query.status, 2) || troublesOf(extinguisherNow(device)).length)
  return list(own, query, (device) => {
    const { devstatus, temp, move, ...now } = extinguisherNow(device)
    return {
      bid: device.bid, pid: device.pid, pointdesc: device.place, devNum: device.number, devno: device.code, devTypeName: device.type, ...device.radio,
      ...now, devstatus: code(devstatus), temp: code(temp), move: code(move),
    }
  })
})
answer(api.extinguisherRecords, ({ bid, pid, ...query }, who) => paged(extinguisherLog(findDevice(extinguishers, bid, pid, who)), query))

// Fire doors

interface Door { devstatus?: '开启' | '关闭' }
export const doors = install<Door, { devtype: 385 | 386 }>(7, many(26, 4), ['东侧楼梯间', '西侧楼梯间', '消防电梯前室', '设备间'], (n) => {
  const devtype = n % 2 ? 386 : 385
  const [usual, other] = devtype === 385 ? ['开启', '关闭'] as const : ['关闭', '开启'] as const
  return {
    type: devtype === 385 ? '常开防火门' : '常闭防火门', devtype, usual: { devstatus: n === 8 ? undefined : usual },
    changes: n === 8 ? [] : turns<Door>(n, [20, 4, 3, 5, 0, 26][n % 6]!, { devstatus: other }, { devstatus: usual }),
  }
})
export const isWrong = (device: typeof doors[number]) => stateAt(device).devstatus === (device.devtype === 385 ? '关闭' : '开启')

answer(api.fireDoors, ({ devtype, status, ...query }, who) => {
  const own = devicesIn(doors, query, who).filter(device => same(device.devtype, devtype) && (same(status, 2) || same(status, Number(isWrong(device)))))
  return list(own, query, device => ({ bid: device.bid, pid: device.pid, pointdesc: device.place, devTypeName: device.type, logTime: timeOf(device), ...stateAt(device) }))
})
answer(api.doorRecords, ({ bid, pid, ...query }, who) => paged(history(findDevice(doors, bid, pid, who), ({ devstatus }, logtime) => ({ devstatus, logtime })), query))

// Shutters: 0 is powered, sound and open

interface Shutter { powerStatus: number, faultStatus?: number, doorStatus?: number }
export const shutters = install<Shutter, object>(8, many(24), ['中庭北侧', '自动扶梯口', '车库防火分区', '商铺通道'], n => ({
  type: '防火卷帘控制器', usual: { powerStatus: Number(n % 7 === 3), faultStatus: n === 4 ? undefined : Number(n % 2 === 1 && n % 7 !== 3), doorStatus: n === 6 ? undefined : 0 },
  changes: n === 6 ? [] : turns<Shutter>(n, [4, 3, 22, 0][n % 4]!, { doorStatus: 1 }, { doorStatus: 0 }),
}))

answer(api.shutters, ({ status, ...query }, who) => {
  const own = devicesIn(shutters, query, who).filter((device) => {
    const { powerStatus, faultStatus } = stateAt(device)
    return same(status, 0) || powerStatus || faultStatus
  })
  return list(own, query, (device) => {
    const { powerStatus, faultStatus, doorStatus } = stateAt(device)
    return {
      bid: device.bid, pointId: device.pid, comment: device.place, devType: device.type, logTime: timeOf(device),
      powerStatus: mixed(powerStatus), faultStatus, doorStatus: doorStatus && mixed(doorStatus),
    }
  })
})
answer(api.shutterRecords, ({ bid, pointId, ...query }, who) =>
  paged(history(findDevice(shutters, bid, pointId, who), ({ doorStatus }, logTime) => ({ statusDesc: doorStatus ? '关闭' : '开启', logTime })), query))

// Messages

news<Gas, typeof gas[number]>(12, gas, ({ place, unit, limit }, { value }) => ({ subTitle: value >= limit ? '可燃气体报警' : '可燃气体恢复', content: `${place};浓度 ${value}${unit}` }))
news<Shift, typeof shift[number]>(24, shift, ({ pid, place }, state) => state.status ? { subTitle: shiftState(state), content: `${place}被移动`, pointid: pid } : undefined)
