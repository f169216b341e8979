// Electrical fire monitors, and boxes whose circuits are switched from the phone.
import * as api from '../../src/areas/electrical/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, Paged, refuse, type Who } from '../answer.ts'
import { ownBuilding } from './buildings.ts'
import { connect, devicesIn, findDevice, install, news, readingAt, reportedAt, reports, START, stateAt, timeOf, turns, type Device } from './devices.ts'
import { mixed, same } from '../ids.ts'
import { HOUR, text } from '../time.ts'

/** Energy only grows. */
const energyAt = (usual: number, at: number) => Number((usual + (at - START) / HOUR * .7).toFixed(1))

// Monitors

type Measures = { [Measure in api.Measure]?: number }
interface Kind { code: 'tab0' | 'tab1' | 'tab2', genre?: 0 | 1, type: string, devtype: number, usual: Measures & { count?: number } }
const kinds: Kind[] = [
  { code: 'tab0', genre: 1, type: '三相电气火灾监控探测器', devtype: 1968, usual: { ld: 86, e1: 48210, ua: 228, ub: 230, uc: 227, ia: 31, ib: 28, ic: 33, ta: 34, tb: 33, tc: 35, tn: 30 } },
  { code: 'tab1', type: '灭弧式电气防火保护装置', devtype: 1963, usual: { ta: 29, ia: 12 } },
  { code: 'tab2', type: '故障电弧探测器', devtype: 1969, usual: { ld: 40, e1: 1310, ua: 226, ia: 9, ta: 28, tn: 27, count: 0 } },
  { code: 'tab0', genre: 0, type: '单相电气火灾监控探测器', devtype: 1967, usual: { ld: 52, e1: 6120, ua: 225, ia: 14, ta: 31, tb: 30 } },
]
/** What is special about some of them. */
const special: Record<number, Measures> = {
  4: { ld: 640, ta: 81, ia: 92 }, 7: { ta: -4, tb: -6 }, 8: { tc: undefined }, 11: { ld: 0, ua: undefined }, 12: { ta: 78 }, 5: { ta: 76, ia: 84 }, 9: { ta: 77 }, 6: { ld: 520, ta: 79 },
}
export const monitors = install<Kind['usual'], Omit<Kind, 'usual'> & { photos: number }>(1, ({ bid }) => bid === 201 ? 52 : 8, ['配电间总开关', '强电井', '空调机房配电箱', '厨房配电箱', '充电桩配电柜'], (n, { bid }) => {
  const kind = kinds[n % 4]!
  const usual = { ...kind.usual, ...bid === 201 ? special[n] : {} }
  return {
    ...kind, usual, photos: [1, 0, 5][n % 3]!, silent: n % 9 === 3 ? START - 31 * HOUR : undefined,
    changes: n % 5 === 1 ? turns<Measures>(n, 4, { ta: 74 + n % 9 }, { ta: usual.ta }) : n % 5 === 3 ? turns<Measures>(n, 2, { ld: 512 + n }, { ld: usual.ld }) : [],
  }
})
type Monitor = typeof monitors[number]

const limits = [['ld', 300, '漏电报警'], ['ta', 70, '温度报警'], ['ia', 80, '过流报警']] as const
const alarmsOf = (state: Measures) => limits.flatMap(([measure, limit, name]) => Number(state[measure]) > limit ? name : [])

/** What a monitor raises alarm for just now. */
export const monitorAlarms = (monitor: Monitor) => alarmsOf(stateAt(monitor, reportedAt(monitor)))

const measures = ['ld', 'e1', 'ua', 'ub', 'uc', 'ia', 'ib', 'ic', 'ta', 'tb', 'tc', 'tn'] as const
function monitorAt(monitor: Monitor, measure: api.Measure, at: number) {
  const { usual } = monitor
  return measure === 'e1' && usual.e1 ? energyAt(usual.e1, at) : readingAt(monitor, measure, at)
}

/** What lists and details tell alike. */
function now(monitor: Monitor) {
  const at = reportedAt(monitor)
  const texts = alarmsOf(stateAt(monitor, at))
  const said = texts.join(',') || '正常'
  return {
    pointid: monitor.pid, pointDesc: monitor.place, devStatus: mixed(Number(monitor.silent === undefined)), genre: monitor.genre,
    ...monitor.code === 'tab1' ? { monitorStatus: said, temperature: monitorAt(monitor, 'ta', at), eleCurrent: monitorAt(monitor, 'ia', at) } : { statusDec: said },
    state: mixed(Number(texts.length > 0)), statusNum: texts.length || 1,
  }
}
/** The platform knows a monitor by two numbers. */
const idOf = ({ bid, number }: Monitor) => `${bid}${number}`

const calls = [
  ['tab0', api.onlineMonitors, api.onlineMonitor, api.onlineChart],
  ['tab1', api.arcExtinguishers, api.arcExtinguisher, api.extinguisherChart],
  ['tab2', api.arcDetectors, api.arcDetector, api.arcChart],
] as const
for (const [code, list, detail, chart] of calls) {
  const own = monitors.filter(monitor => monitor.code === code)
  answer(list, (query, who) => {
    const { data, page } = paged(devicesIn(own, query, who), query)
    return new Paged(data.map(monitor => ({ ...now(monitor), bid: monitor.bid, pid: idOf(monitor), time: timeOf(monitor), devTypeName: monitor.type })), page)
  })
  answer(detail, ({ bid, pointid }, who) => {
    const monitor = findDevice(own, bid, pointid, who)
    const at = reportedAt(monitor)
    return {
      ...now(monitor), ...Object.fromEntries(measures.map(measure => [measure, monitorAt(monitor, measure, at)])), count: stateAt(monitor).count,
      installTime: `202${monitor.bid % 5}-0${1 + Number(monitor.number) % 9}-16`,
      installLocation: Array.from({ length: monitor.photos }, (_, i) => ({ locationPic: `${who.origin}/demo/media/${['panel', 'corridor', 'leak'][i % 3]}.svg` })),
    }
  })
  answer(chart, ({ bid, pointid, startTime, endTime }, who) => {
    const monitor = findDevice(own, bid, pointid, who)
    const times = reports(monitor).filter(at => text(new Date(at)) >= startTime && text(new Date(at)) <= endTime).reverse()
    return {
      time: times.map(at => text(new Date(at)).slice(11, 16)),
      ...Object.fromEntries(measures.filter(measure => monitor.usual[measure] !== undefined).map(measure => [measure, times.map(at => monitorAt(monitor, measure, at))])),
    }
  })
}
news<Measures, Monitor>(11, monitors, (monitor, state) => {
  const [subTitle] = alarmsOf(state)
  if (!subTitle) return
  const reading = subTitle === '漏电报警' ? `剩余电流 ${state.ld}mA` : `${state.ta}℃`
  // The newest detectors have a type that phones don't know yet.
  const devtype = monitor.pid === '203-1007' ? 1971 : mixed(monitor.devtype)
  return { subTitle, content: `${monitor.place};${reading}`, pid: idOf(monitor), pointid: monitor.pid, devtype }
})

// Boxes

const boxes = install<object, { devtype: number }>(2, ({ bid }) => bid === 201 ? 33 : 3, ['办公区照明箱', '商铺配电箱', '弱电机房配电箱', '公共照明箱'], n => (
  { type: n % 3 ? '单相智慧电箱' : '三相智慧电箱', devtype: n % 3 ? 2015 : 2016, usual: {} }
))

interface Now { onOff: number, fault: number, voltage: number, current?: number, leakage?: number, temperature: number }
type Circuit = Device<Now> & { box: typeof boxes[number], comment: string, energy: number, maxval: number, minval: number, recorded: boolean }
const names = ['照明', '插座', '空调', '热水器', '', '应急照明', '电梯厅']
const circuits = connect(boxes.flatMap((box, b) => Array.from({ length: box.pid === '201-2001' ? 34 : 3 + b % 5 }, (_, n): Circuit => ({
  ...box, box, pid: `${box.pid}-${n + 1}`, number: String(n + 1).padStart(2, '0'), comment: names[n % names.length]! && `${names[n % names.length]}${Math.floor(n / names.length) + 1}路`,
  energy: 320 + n * 41, maxval: 3500, minval: 16, recorded: n % 11 !== 9, changes: [],
  usual: {
    onOff: Number(n % 6 !== 2), fault: Number(n % 13 === 3 && b % 4 === 0), voltage: 226, current: n === 5 ? undefined : 3.2 + n % 5,
    leakage: n === 1 ? 0 : n === 5 ? undefined : n === 6 ? 1250 : 8 + n, temperature: 29,
  },
  silent: n % 8 === 3 ? START - 7 * HOUR : undefined,
}))))

const round = (value: number) => Number(value.toFixed(2))
/** Switched off, a circuit draws neither current nor power. */
function circuitAt(circuit: Circuit, at = reportedAt(circuit)) {
  const { onOff, fault } = stateAt(circuit, at)
  const read = (field: keyof Now) => readingAt(circuit, field, at)
  const [pressA, current] = [read('voltage')!, onOff ? read('current') : 0]
  const phases: Partial<Record<`${'press' | 'current' | 'temperature'}${'B' | 'C'}`, number>> = circuit.box.devtype === 2016 ? {
    pressB: round(pressA + 1.5), pressC: round(pressA - 1), currentB: current && round(current + .4), currentC: current && round(current + .2),
    temperatureB: round(read('temperature')! + 1), temperatureC: round(read('temperature')! + 2),
  } : {}
  return {
    onOff, devStatus: fault, statusval: fault ? '过压' : '', pressA, currentA: current, aW: current === undefined ? undefined : Math.round(pressA * current), leakage: onOff ? read('leakage') : 0,
    temperatureA: read('temperature'), temperatureD: round(read('temperature')! - 2), e1: energyAt(circuit.energy, at), ...phases,
  }
}
const told = (circuit: Circuit) => {
  const { onOff, devStatus, ...state } = circuitAt(circuit)
  return { ...state, hid: circuit.box.pid, isOnline: mixed(Number(circuit.silent === undefined)), onOff: mixed(onOff), devStatus: mixed(devStatus) }
}
const circuitOf = (bid: Id | undefined, id: Id | undefined, who: Who) => findDevice(circuits, bid ?? '', id ?? '', who)

answer(api.boxes, (query, who) => {
  const { data, page } = paged(devicesIn(boxes, query, who), query)
  return new Paged(data.map((box) => {
    const faulty = circuits.some(circuit => circuit.box === box && stateAt(circuit).fault)
    return { hid: box.pid, remark: box.place, logtime: timeOf(box), devTypeName: box.type, devStatus: mixed(Number(!faulty)), devStatusInfo: faulty ? '线路故障' : '' }
  }), page)
})
answer(api.circuits, ({ search = '', ...query }, who) => {
  const own = devicesIn(circuits, query, who).filter(({ box, pid, comment }) => same(box.pid, query.hid) && (pid + comment).includes(search.trim()))
  const { data, page } = paged(own, query)
  return new Paged(data.map(circuit => ({
    ...told(circuit), id: circuit.pid, bid: circuit.bid, pointid: circuit.pid, comment: circuit.comment, logtime: timeOf(circuit), maxval: circuit.maxval, minval: circuit.minval,
  })), page)
})
answer(api.circuit, ({ bid, id }, who) => {
  const circuit = circuitOf(bid, id, who)
  return { ...told(circuit), devtype: mixed(circuit.box.devtype) }
})
answer(api.circuitHistory, ({ bid, id }, who) => {
  const circuit = circuitOf(bid, id, who)
  const times = circuit.recorded ? reports(circuit).reverse() : []
  const then = times.map(at => circuitAt(circuit, at))
  const list = (field: Exclude<keyof ReturnType<typeof circuitAt>, 'statusval'>) => then.map(state => state[field] ?? null)
  const three = circuit.box.devtype === 2016
  return {
    devtype: String(circuit.box.devtype), logtimeList: times.map(at => text(new Date(at))), leakageList: list('leakage'), e1List: list('e1'),
    pressAList: list('pressA'), currentAList: list('currentA'), temperatureAList: list('temperatureA'), [three ? 'temperatureDList' : 'temperatureNList']: list('temperatureD'),
    ...three && {
      pressBList: list('pressB'), pressCList: list('pressC'), currentBList: list('currentB'), currentCList: list('currentC'),
      temperatureBList: list('temperatureB'), temperatureCList: list('temperatureC'),
    },
  }
})

/** Boxes answer some seconds later. */
const DELAY = 4000
answer(api.switchCircuit, ({ bid, id, onOff }, who) => {
  ownBuilding(bid ?? '', who)
  const circuit = circuitOf(bid, id, who)
  if (circuit.silent !== undefined) refuse('线路已离线，无法操作！')
  circuit.changes.push({ at: Date.now() + DELAY, state: { onOff: Number(onOff) } })
})
answer(api.saveCircuit, ({ bid, pointid, comment = '', maxPower, maxCurrent }, who) => {
  ownBuilding(bid ?? '', who)
  const [maxval, minval] = [Number(maxPower), Number(maxCurrent)]
  if (!Number.isFinite(maxval) || !Number.isFinite(minval)) refuse('最大功率和最大电流应为数字！')
  Object.assign(circuitOf(bid, pointid, who), { comment, maxval, minval })
})
