// Repair orders: what happens to them, and those from before the start.
import type { Id } from '../../src/core/request.ts'
import type { UploadEntry } from '../../src/kit/photos/photo.ts'
import { same } from '../ids.ts'
import { picture } from '../pictures.ts'
import { findBuilding, type Person } from '../state.ts'
import { peopleOn, type Assignee } from './assignees.ts'
import { allPoints, reportFaulty, type Point } from './points.ts'
import { HOUR, MINUTE } from '../time.ts'

interface Step { executor: string, time: Date, flowStatus: number, comment: string, repairPic: UploadEntry[], spotPic: UploadEntry[] }
export interface Order {
  faultId: number
  bid: number
  /** The device that reported it; without one, somebody did so by hand. */
  point?: Point
  comment: string
  reported: Date
  /** When the device reported it last. */
  again?: Date
  /** 0 untreated, 1 assigned, 2 and 3 under repair, 4 ignored, 5 reset, 6 repaired. */
  flowStatus: number
  emergencyStatus: number
  /** Who is to repair it, for which team. */
  assignee?: Assignee
  photos: UploadEntry[]
  /** Oldest first. */
  flow: Step[]
}

export const orders: Order[] = []
export const isOpen = ({ flowStatus }: Order) => flowStatus < 4
export const isUntreated = ({ flowStatus }: Order) => flowStatus === 0
export const endOf = ({ flow }: Order) => flow.at(-1)!.time

/** The calls that told somebody of an emergency. */
export const emergencyCalls: { bid: number, time: Date, person: Person }[] = []

// What happens to an order

export function add(order: Order, flowStatus: number, executor: string, comment: string, time = new Date()) {
  order.flowStatus = flowStatus
  order.flow.push({ executor, time, flowStatus, comment, repairPic: [], spotPic: [] })
}

function ring({ bid, comment }: Order, person: Person, time = new Date()) {
  emergencyCalls.push({ bid, time, person })
  if (Date.now() - time.getTime() < 1000) console.log(`语音电话 ${person.phone}：${findBuilding(bid)?.buildingName}有应急维保任务，${comment}`)
}

/** A later assignment changes nothing but who repairs. */
export function assign(order: Order, assignee: Assignee, { by, emergency = false, time = new Date() }: { by: string, emergency?: boolean, time?: Date }) {
  const { person } = assignee
  order.assignee = assignee
  add(order, Math.max(1, order.flowStatus), by, `指派给${person.userName}`, time)
  if (!emergency) return
  order.emergencyStatus = 1
  ring(order, person, time)
}

const troubles = ['通讯故障', '电源故障', '回路断线', '探测部件污染，灵敏度下降', '底座接触不良，反复上报后仍未恢复']
const CLOUD = '消防云平台'

/** A device reports a fault. */
function report(point: Point, reported = new Date()) {
  const faultId = 6000 + orders.length
  const order: Order = {
    faultId, bid: point.bid, point, comment: `${point.comment}${point.devtypeName}${troubles[faultId % troubles.length]}`, reported,
    again: faultId % 3 ? new Date(Math.min(Date.now(), reported.getTime() + 35 * MINUTE)) : undefined, flowStatus: 0, emergencyStatus: 0, photos: [], flow: [],
  }
  add(order, 0, CLOUD, '收到设备故障', reported)
  orders.push(order)
  return order
}

/** A fault at a point that has none yet, for whoever asks for one; nothing where no device is left. */
export function breakDown(bid: Id) {
  const point = allPoints.find(point => same(point.bid, bid) && point.state === 1 && !isFaulty(point))
  return point && report(point)
}

/** Somebody reports a fault by hand, and at once says who is to repair it. */
export function reportByHand({ bid, comment, photos, by, to, emergency, time = new Date() }: {
  bid: number, comment: string, photos: UploadEntry[], by: Person, to: Assignee, emergency?: boolean, time?: Date
}) {
  const order: Order = { faultId: 6000 + orders.length, bid, comment, reported: time, flowStatus: 0, emergencyStatus: 0, photos, flow: [] }
  add(order, 0, by.userName, '人工上报', time)
  assign(order, to, { by: by.userName, emergency, time })
  orders.push(order)
  return order
}

const isFaulty = (point: Point) => orders.some(order => order.point === point && isOpen(order))
reportFaulty(isFaulty)

// Before the start: open orders in some buildings, and those of the last months

const hoursAgo = (hours: number) => new Date(Date.now() - hours * HOUR)
const devices = (bid: number) => allPoints.filter(point => point.bid === bid && point.state === 1)

const waiting: [bid: number, count: number][] = [[201, 14], [202, 3], [203, 4], [205, 2], [207, 1], [213, 4], [215, 2]]
for (const [bid, count] of waiting) {
  for (const [i, point] of devices(bid).slice(bid % 5, bid % 5 + count).entries()) report(point, hoursAgo(.4 + i * i * .9 + bid % 10 / 10))
}

const doing: [bid: number, flowStatus: number][] = [[201, 1], [201, 2], [201, 3], [202, 1], [203, 2], [203, 1], [205, 1], [210, 2], [213, 1], [214, 2]]
for (const [i, [bid, flowStatus]] of doing.entries()) {
  const order = report(devices(bid).at(-1 - i % 4)!, hoursAgo(9 + i * 7))
  const crew = peopleOn(bid)
  const assignee = crew[i % crew.length]!
  if (i !== 4) assign(order, assignee, { by: crew[0]!.person.userName, emergency: i % 3 === 0, time: hoursAgo(8 + i * 7) })
  if (flowStatus === 1) continue
  add(order, flowStatus, assignee.person.userName, '开始维修', hoursAgo(6 + i * 6))
  order.flow.at(-1)!.spotPic = ['leak', 'panel', 'corridor'].slice(0, 3 - i % 3).map(picture)
}

const seen: [bid: number, comment: string, photos: string[], hours: number][] = [
  [201, '地下二层水泵房3号喷淋泵出水管法兰处漏水，地面已有积水', ['leak'], 3], [203, '4层后厨门口手动报警按钮外壳破损', ['panel', 'corridor'], 27], [202, '1层大堂应急照明灯不亮', [], 75],
]
for (const [i, [bid, comment, photos, hours]] of seen.entries()) {
  const [by, to] = [peopleOn(bid)[0]!, peopleOn(bid).at(-1)!]
  reportByHand({ bid, comment, photos: photos.map(picture), by: by.person, to, emergency: !i, time: hoursAgo(hours) })
}

/** In each month the first devices of a building fail again and again. */
const often: [bid: number, count: number][] = [[201, 6], [203, 4], [202, 2], [207, 1], [210, 2], [213, 3], [215, 1]]
const today = new Date()
for (let back = 4; back >= 0; back--) {
  for (const [bid, count] of often) {
    for (let i = 0; i < count; i++) {
      const reported = new Date(today.getFullYear(), today.getMonth() - back, 2 + i * 4 + bid % 3, 8 + i, 12 + bid % 40)
      const end = new Date(reported.getTime() + (5 + i * 9) * HOUR)
      if (end.getTime() > Date.now()) continue
      const order = report(devices(bid).at(-6 - (i % 4 ? 0 : back))!, reported)
      const crew = peopleOn(bid)
      const assignee = crew[(i + back) % crew.length]!
      const { userName } = assignee.person
      const ending = [6, 6, 4, 6, 5, 6][(i + bid) % 6]!
      if (ending === 6) {
        assign(order, assignee, { by: crew[0]!.person.userName, emergency: i === 3, time: new Date(reported.getTime() + HOUR) })
        add(order, 2, userName, '开始维修', new Date(reported.getTime() + 2 * HOUR))
        order.flow.at(-1)!.spotPic = [picture('panel')]
      }
      add(order, ending, ending === 5 ? CLOUD : userName, { 4: '已忽略，设备定期检修', 5: '设备已复位', 6: '已更换部件，测试正常' }[ending]!, end)
      if (ending === 6) order.flow.at(-1)!.repairPic = ['panel', 'leak', 'corridor'].slice(0, 1 + i % 3).map(picture)
    }
  }
}
