// Devices that report by themselves. What one tells follows from its record for any moment, so that rows, details, charts,
// records and messages agree.
import type { Id } from '../../src/core/request.ts'
import { refuse, type Who } from '../answer.ts'
import { knownBuilding } from './buildings.ts'
import { tell } from './messages.ts'
import { same } from '../ids.ts'
import { buildingsOf, state, type Building } from '../state.ts'
import { HOUR, MINUTE, text } from '../time.ts'

/** Devices report so often, and at once when something happens. */
const STEP = 5 * MINUTE
export const START = Date.now()

export interface Device<State extends object = object> {
  bid: number
  pid: string
  place: string
  floor: number
  type: string
  number: string
  /** Battery and signal in per cent. */
  radio: { power: number, signals: number }
  /** What it tells as long as nothing happens. */
  usual: State
  /** Oldest first: what holds from then on. */
  changes: { at: number, state: Partial<State> }[]
  /** Offline since then. */
  silent?: number
}

export const stateAt = <State extends object>({ usual, changes }: Device<State>, at = Date.now()): State =>
  Object.assign({}, usual, ...changes.filter(change => change.at <= at).map(({ state }) => state))

/** Readings drift a little, but never away from what was set. */
export function readingAt<State extends object>(device: Device<State>, field: keyof State, at: number) {
  const value = stateAt(device, at)[field] as number | undefined
  if (!value) return value
  const wave = (time: number) => Math.sin(time / (3 * HOUR) + Number(device.number.slice(-2)))
  const since = device.changes.findLast(change => change.at <= at && field in change.state)?.at ?? 0
  return Number((value * (1 + .03 * (wave(at) - wave(since)))).toFixed(value < 10 ? 2 : 1))
}

/** The time of its last report. */
export function reportedAt({ silent = Infinity, changes }: Device) {
  const until = Math.min(Date.now(), silent)
  return Math.max(until - until % STEP, changes.findLast(({ at }) => at <= until)?.at ?? 0)
}
export const timeOf = (device: Device) => text(new Date(reportedAt(device)))

/** What has happened to it, newest first. */
export function history<State extends object, Row>(device: Device<State>, row: (state: State, time: string) => Row) {
  const last = reportedAt(device)
  return device.changes.filter(({ at }) => at <= last).reverse().map(({ at }) => row(stateAt(device, at), text(new Date(at))))
}

/** The times of its reports of the last day, newest first. */
export function reports(device: Device) {
  const last = reportedAt(device)
  const times = Array.from({ length: 24 * HOUR / STEP }, (_, i) => last - last % STEP - i * STEP)
  return [...new Set([...times, ...device.changes.flatMap(({ at }) => at <= last && at > times.at(-1)! ? at : [])])].sort((a, b) => b - a)
}

// Which devices there are

const all: Device[] = []
/** This building has none. */
const WITHOUT = 206

/** Puts so many devices into each building; `make` says what is special about one. */
export function install<State extends object, More extends object>(
  code: number, count: (building: Building) => number, spots: string[], make: (n: number, building: Building) => Pick<Device<State>, 'type' | 'usual'> & Partial<Device<State>> & More,
) {
  const devices = state.buildings.flatMap((building) => {
    const { bid, upperNum, downNum } = building
    const floors = [...Array.from({ length: upperNum || 1 }, (_, i) => i + 1), ...Array.from({ length: downNum }, (_, i) => -1 - i)]
    return Array.from({ length: bid === WITHOUT ? 0 : count(building) }, (_, n) => {
      const floor = floors[(n * 7 + Math.floor(n / floors.length) + code) % floors.length]!
      const number = `${code}${String(n + 1).padStart(3, '0')}`
      const special = make(n, building)
      const earlier = (bid - state.buildings[0]!.bid) * 13 * MINUTE // the same never happens everywhere at once
      return {
        bid, pid: `${bid}-${number}`, number, floor, place: `${floor < 0 ? '地下' : ''}${Math.abs(floor)}层${spots[n % spots.length]}`,
        radio: { power: 96 - n * 13 % 80, signals: 100 - n * 17 % 90 }, ...special,
        changes: (special.changes ?? []).map(({ at, state }) => ({ at: at - earlier, state })),
      }
    })
  })
  return connect(devices)
}
/** From now on something can happen to them. */
export function connect<One extends Device>(devices: One[]) {
  all.push(...devices)
  return devices
}

/** So many changes to and fro; the last one happened some hours ago. */
export const turns = <State extends object>(n: number, count: number, there: Partial<State>, back: Partial<State>): Device<State>['changes'] =>
  Array.from({ length: count }, (_, i) => {
    const hours = (Math.ceil(count / 2) - Math.floor(i / 2) - 1) * 53 + 5 + n * 7 % 29
    return { at: START - hours * HOUR + i % 2 * (9 + n % 30) * MINUTE, state: i % 2 ? back : there }
  })

// Who hears of them

/** What has happened to the devices of a team's buildings as messages. */
export function news<State extends object, One extends Device<State>>(
  typeId: Id, devices: One[], about: (device: One, state: State) => { subTitle: string, content: string, [field: string]: unknown } | undefined,
) {
  tell(typeId, ({ orgCode }) => buildingsOf(orgCode).flatMap(({ bid, buildingName }) => devices.filter(device => device.bid === bid).flatMap(device =>
    history(device, (state, createTime) => {
      const message = about(device, state)
      return message ? { title: buildingName, createTime, bid, ...message } : []
    }).flat())))
}

// Who may see them

/** The devices of a building that fit a search text, by their number or place. */
export function devicesIn<One extends Device>(devices: One[], { bid, search = '' }: { bid: Id, search?: string }, who: Who) {
  const building = knownBuilding(bid, who)
  return devices.filter(device => device.bid === building.bid && (device.pid + device.place).includes(search.trim()))
}
export const findDevice = <One extends Device>(devices: One[], bid: Id, pid: Id, who: Who) =>
  devicesIn(devices, { bid }, who).find(device => same(device.pid, pid)) ?? refuse('该设备不存在！')

/** Something happens to a device. Answers all that it tells now, or nothing where there is no such device. */
export function happen(bid: Id, pid: Id, news: object) {
  const device = all.find(device => same(device.bid, bid) && same(device.pid, pid))
  if (!device) return
  const { online = 1, ...state } = news as { online?: Id }
  device.silent = same(online, 0) ? Date.now() : undefined
  device.changes.push({ at: Date.now(), state })
  return stateAt(device)
}
