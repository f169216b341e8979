// The points of the water systems. A reading and a pump's state are told for any moment, so lists, records and messages agree.
import type { Id } from '../../src/core/request.ts'
import { same } from '../ids.ts'
import { state, type Building } from '../state.ts'
import { DAY, HOUR, MINUTE } from '../time.ts'

/** Points report so often, and at once when something happens. */
const STEP = 10 * MINUTE

interface Point {
  pid: string
  bid: number
  /** 1 sprinklers, 2 hydrants. */
  sysId: 1 | 2
  /** Its place in the system: 1 upper tank, 2 end of the network, 3 main pipes, 4 pumps, 5 lower store, 6 municipal supply. */
  diffType: number
  pointDesc: string
  devTypeName: string
  devNum: string
  floor: number
  zone: string
  /** Silent since then; 0: it never reported. */
  silent?: number
}

/** A time at which a gauge reads about this instead of its usual value. */
interface Spell { from: number, until: number, value: number }
export interface Gauge extends Point {
  kind: 'press' | 'stream' | 'level' | 'temperature'
  usual: number
  low?: number
  high?: number
  /** Oldest first. */
  spells: Spell[]
  /** Without wires: battery and signal in per cent. */
  radio?: { power: number, signals: number }
  /** The platform's analysis has set its thresholds. */
  learned?: boolean
}

type Change = '启动' | '停止' | '手动' | '自动' | '故障' | '正常' | '断电' | '上电'
export interface Pump extends Point {
  kind: 'pump'
  /** 1 main, 0 standby, 2 neither. */
  isMain?: 0 | 1 | 2
  remote: boolean
  /** In amperes, while it runs. */
  current: number
  /** Oldest first; some are still to come. */
  changes: { at: number, what: Change }[]
}
export type WaterPoint = Gauge | Pump

// What a point tells at a moment

/** The time of its last report; 0 without one. */
export function reportedAt(point: WaterPoint, now = Date.now()) {
  const until = Math.min(now, point.silent ?? Infinity)
  const events = point.kind === 'pump' ? point.changes.map(({ at }) => at) : point.spells.map(({ from }) => from)
  return until && Math.max(until - until % STEP, events.findLast(at => at <= until) ?? 0)
}

export function readingAt({ spells, usual, devNum }: Gauge, at: number) {
  const spell = spells.findLast(({ from, until }) => from <= at && at < until)
  const wave = (time: number) => Math.sin(time / (3 * HOUR) + Number(devNum.slice(-2)))
  const drift = usual * .07 * (wave(at) - (spell ? wave(spell.from) : 0))
  return Number(((spell?.value ?? usual) + Math.round(drift * 100) / 100).toFixed(3))
}
/** 0 normal, 1 too low, 2 too high. */
export const flagOf = ({ low = -Infinity, high = Infinity }: Gauge, value: number) => value < low ? 1 : value > high ? 2 : 0

/** The times of a gauge's reports of the last days, newest first. */
export function reports(gauge: Gauge) {
  const last = reportedAt(gauge)
  if (!last) return []
  const times = Array.from({ length: 3 * DAY / STEP }, (_, i) => last - last % STEP - i * STEP)
  const jumps = gauge.spells.map(({ from }) => from).filter(from => from <= last && from > times.at(-1)!)
  return [...new Set([...times, ...jumps])].sort((a, b) => b - a)
}

/** What holds of two opposite changes: has the first come after the second? */
const is = ({ changes }: Pump, at: number, yes: Change, no: Change) => changes.findLast(change => change.at <= at && [yes, no].includes(change.what))?.what === yes
export function pumpAt(pump: Pump, at = Date.now()) {
  const powered = !is(pump, at, '断电', '上电')
  const running = powered && is(pump, at, '启动', '停止')
  return { powered, running, manual: is(pump, at, '手动', '自动'), faulty: is(pump, at, '故障', '正常'), elec: running ? pump.current : 0 }
}

// What happens to them

/** A gauge reads something else from now on; one that was silent reports again. */
export function change(gauge: Gauge, value: number) {
  gauge.spells.push({ from: Date.now(), until: Infinity, value })
  gauge.silent = undefined
}

/** A pump runs; ten minutes later somebody has stopped it on site. */
export function startPump({ changes }: Pump) {
  const at = Date.now()
  changes.push({ at, what: '启动' }, { at: at + 10 * MINUTE, what: '停止' })
  changes.sort((a, b) => a.at - b.at)
}

// The points of each building: with a municipal supply, with a lower store, or with neither; one has none at all

const WITHOUT = 206
const BIG = 201

type Placed = [diffType: number, pointDesc: string, floor: number]
const names = { 1: ['喷淋', '末端试水装置'], 2: ['消火栓', '消火栓'] } as const

function placesIn({ bid, upperNum, downNum }: Building, sysId: 1 | 2): Placed[] {
  const [name, end] = names[sysId]
  const floors = Math.max(upperNum, 1)
  const ends = bid === BIG ? 12 : 2
  const pumps = bid === BIG
    ? [...['低区', '高区', '转输'].flatMap(zone => [`${zone}${name}泵1号`, `${zone}${name}泵2号`]), '低区稳压泵1号', '低区稳压泵2号', '高区稳压泵1号', '高区稳压泵2号', '柴油机消防泵', '屋顶增压泵']
    : [`${name}泵1号`, `${name}泵2号`]
  return [
    ...pumps.map((pump): Placed => [4, pump, -downNum]),
    ...Array.from({ length: ends }, (_, i): Placed => [2, `${floors - i}层${i % 2 ? '西' : '东'}侧${end}`, floors - i]).filter(([,, floor]) => floor > 0),
    [3, `消防水泵房${name}泵出水总管`, -downNum],
    ...bid === BIG ? [[3, `高区${name}环管`, 12]] as Placed[] : [],
    [1, '屋顶消防水箱', floors],
    ...[[[6, '市政给水引入管', -downNum]], [[5, '地下消防水池', -downNum]], []][(bid - BIG) % 3] as Placed[],
    [7, `${name}泵出水总管流量计`, -downNum],
    [8, '消防水泵房水温', -downNum], [8, '屋顶水箱间水温', floors],
    ...bid === BIG ? [3, 6, 9, 12, 15].map((floor): Placed => [1, `${floor}层${name}转输水箱`, floor]) : [],
  ]
}

/** By place: the kind of device, its usual value and its thresholds. */
const gauges: Record<number, [kind: Gauge['kind'], devTypeName: string, usual: number, low: number, high: number]> = {
  1: ['level', '液位仪', 2.6, 1, 4], 2: ['press', '无线压力传感器', .46, .2, 1.2], 3: ['press', '压力变送器', .86, .4, 1.4], 5: ['level', '液位仪', 3.4, 1.5, 4.5],
  6: ['press', '无线压力传感器', .35, .2, .6], 7: ['stream', '流量传感器', 64, 30, 120], 8: ['temperature', '温度传感器', 14, 4, 40],
}

const start = Date.now()
/** Each week a pump is run for some minutes, now and then by hand. */
function runs(n: number): Pump['changes'] {
  return Array.from({ length: 23 }, (_, i) => {
    const at = start - start % DAY - (22 - i) * 7 * DAY - (2 + n % 5) * DAY + (2 + n % 5) * HOUR
    const run: Pump['changes'] = [{ at, what: '启动' }, { at: at + (4 + n % 4) * MINUTE, what: '停止' }]
    return i % 4 === n % 4 ? [{ at: at - 9 * MINUTE, what: '手动' } as const, ...run, { at: at + (16 + n % 30) * MINUTE, what: '自动' } as const] : run
  }).flat()
}
/** Now and then one of three gauges leaves its range for some hours. */
function spells(n: number, low: number, high: number): Spell[] {
  return Array.from({ length: n % 3 ? 0 : 4 }, (_, i) => {
    const from = start - (4 + n % 37 + (3 - i) * 43) * DAY + n % 11 * HOUR
    return { from, until: from + (1 + n % 5) * HOUR, value: Number(((n + i) % 3 ? low * .7 : high * 1.1).toFixed(2)) }
  })
}

let count = 0
function pointsIn(building: Building, sysId: 1 | 2) {
  return placesIn(building, sysId).map(([diffType, pointDesc, floor], i): WaterPoint => {
    const n = ++count
    const number = String(i + 1).padStart(2, '0')
    const point = {
      pid: `${building.bid}-${sysId}-${number}`, bid: building.bid, sysId, diffType, pointDesc, floor, zone: n % 4 ? `第${n % 6 + 1}防火分区` : '',
      devNum: `86${building.bid - 200 + 10}-0${sysId}12-${number}`,
    }
    if (diffType === 4) {
      const isMain = /稳压|柴油|增压/.test(pointDesc) ? undefined : pointDesc.includes('1号') ? 1 : 0
      return { ...point, kind: 'pump', devTypeName: `${names[sysId][0]}泵控制柜`, isMain, remote: isMain !== undefined, current: 38.5 + n % 9 * 4, changes: runs(n) }
    }
    const [kind, devTypeName, usual, low, high] = gauges[diffType]!
    const radio = kind === 'temperature' || devTypeName.startsWith('无线') ? { power: 52 + n * 7 % 48, signals: 45 + n * 11 % 55 } : undefined
    return { ...point, kind, devTypeName, usual, low, high, radio, learned: n % 5 === 0, spells: spells(n, low, high) }
  })
}
export const waterPoints = state.buildings.filter(({ bid }) => bid !== WITHOUT).flatMap(building => [...pointsIn(building, 2), ...pointsIn(building, 1)])
export const findPoint = (bid: Id, pid: Id) => waterPoints.find(point => same(point.bid, bid) && same(point.pid, pid))

// In the first building everything is found that can be wrong
for (const sysId of [1, 2]) {
  const own = waterPoints.filter(point => point.bid === BIG && point.sysId === sysId)
  const [low, high, offline, never, weak, free, above, learned] = own.filter((point): point is Gauge => point.diffType === 2).slice(1)
  low!.spells.push({ from: start - 50 * MINUTE, until: Infinity, value: .12 })
  high!.spells.push({ from: start - 3 * HOUR, until: Infinity, value: 1.32 })
  offline!.silent = start - 27 * HOUR
  Object.assign(never!, { silent: 0, spells: [] })
  weak!.radio = { power: 12, signals: 18 }
  Object.assign(free!, { low: undefined, high: undefined, spells: [] })
  above!.high = 3
  learned!.learned = true

  const pumps = own.filter((point): point is Pump => point.kind === 'pump')
  pumps[3]!.changes.push({ at: start - 26 * HOUR, what: '手动' })
  pumps[4]!.changes.push({ at: start - 5 * HOUR, what: '断电' })
  pumps[5]!.changes.push({ at: start - 70 * MINUTE, what: '故障' })
  pumps[11]!.isMain = 2
}

/**
 * What a building's water systems did in a time: each start of a pump, the minutes that pumps were in manual mode, and the
 * gauges that left their range. For a single moment: how things stand.
 */
export function waterBetween(bid: Id, from: number, until = from) {
  const own = waterPoints.filter(point => same(point.bid, bid))
  const pumps = own.filter(point => point.kind === 'pump')
  const within = (at: number) => at >= from && at < until
  let manual = 0
  for (const pump of pumps) {
    const turns = [from, ...pump.changes.flatMap(({ at, what }) => within(at) && ['手动', '自动'].includes(what) ? at : []), until]
    for (const [i, at] of turns.slice(1).entries()) if (pumpAt(pump, turns[i]).manual) manual += at - turns[i]!
  }
  return {
    starts: pumps.flatMap(({ changes }) => changes.flatMap(({ at, what }) => what === '启动' && within(at) ? new Date(at) : [])),
    manualMinutes: Math.round(manual / MINUTE),
    outOfRange: own.filter(point => point.kind !== 'pump' && point.spells.some(spell => spell.from <= until && spell.until > from && flagOf(point, spell.value))),
  }
}
