// Sensors lent to owners for the time of their works. An application and the order that comes of it are one record.
import * as api from '../../src/areas/renovation/lending/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, Paged, refuse, Said, teamOf, type Who } from '../answer.ts'
import { isKnown } from './buildings.ts'
import { tell } from './messages.ts'
import { mixed, newId, same } from '../ids.ts'
import { buildingsOf, findBuilding } from '../state.ts'
import { ago, daysAgo } from '../time.ts'

/**
 * `orderId` is given from the start, but `ownOrder` accepts it once the application has passed.
 */
interface Lending extends Required<Pick<api.Application, 'describe' | 'recipient' | 'phone' | 'logtime' | 'returnTime'>> {
  seq: number
  orderId: number
  bid: number
  area: number
  /** The sensors asked for; those of the order are there once it has passed. */
  num: number
  sensors: api.Sensor[]
  /** 3 awaits its decision, 4 is passed, 5 rejected. */
  type: 3 | 4 | 5
  createTime: string
}
/** Newest first. */
const lendings: Lending[] = []

/** The sensors that each building has to lend. */
const STOCK = 40

const owners = ['沈女士', '陆先生', '韩先生', '秦女士', '许先生']
const places = ['12层1203室', '3层自助餐厅', '8层801至806室', '5层开放办公区', '1层大堂吧', '15层行政酒廊及其相邻的多功能会议厅']

/** An owner applies for sensors, so many days ago. */
export function apply({ bid = 201, num = 2, days = 0 }: { bid?: Id, num?: Id, days?: number }) {
  // `n` is the number of lendings before this one and picks the place, the area and the owner, so
  // the order of the calls decides who asks for what.
  const [n, seq] = [lendings.length, newId()]
  // Lending begins the day after the application and lasts 30 days: with `days` 0 it runs from
  // tomorrow to 31 days from now. The message about it is dated by `createTime`.
  const lending: Lending = {
    seq, orderId: newId(), bid: Number(bid), describe: places[n % 6]!, area: 60 + n * 37 % 240, num: Number(num), recipient: owners[n % 5]!, phone: `139000${10000 + seq}`,
    logtime: daysAgo(days - 1, '09:00:00'), returnTime: daysAgo(days - 31, '18:00:00'), type: 3, sensors: [], createTime: ago(days * 24 * 60),
  }
  lendings.unshift(lending)
  return lending
}

/**
 * Counted up before use, so the first sensor is YG7301. It runs on over all buildings, which keeps
 * the numbers unique.
 */
let serial = 7300
/** They wait in their boxes until the owner switches them on. */
function pass(lending: Lending) {
  // Neither the stock nor the state is checked here; `decide` does both. Calling it twice would
  // replace the sensors with new, unused ones.
  lending.type = 4
  lending.sensors = Array.from({ length: lending.num }, () => ({
    pointId: `YG${++serial}`, enableStatus: 1, startTime: lending.logtime, endTime: lending.returnTime, temperature: 21.5, power: 100, signals: 80, faultStatus: 0,
  }))
  return lending
}

// Before the start: a month of applications, most of them decided

const before: [bid: number, num: number, days: number, enabled?: number | 'rejected' | 'waiting'][] = [
  [202, 3, 60, 0], [213, 4, 44, 4], [201, 23, 28, 17], [203, 6, 25, 6], [201, 2, 21, 'rejected'], [210, 2, 18, 1], [214, 3, 16, 3], [203, 2, 12, 'rejected'],
  [201, 4, 9, 4], [215, 5, 8, 2], [207, 3, 6, 3], [212, 2, 5, 0], [203, 8, 3, 2], [213, 2, 2, 'waiting'], [202, 5, 1, 'waiting'], [215, 3, .6, 'waiting'], [201, 2, .1, 'waiting'],
]
// The table runs from old to new, and `apply` adds in front, so the list ends up newest first.
for (const [bid, num, days, enabled] of before) {
  const lending = apply({ bid, num, days })
  if (enabled === 'rejected') lending.type = 5
  // Leaves out the rejected and the waiting. The test is for a number and not for truth, because 0
  // is an order that has passed with no sensor switched on.
  if (typeof enabled !== 'number') continue
  for (const [i, sensor] of pass(lending).sensors.entries()) {
    // The first `enabled` sensors are in use, the rest still boxed. Of the 23 in building 201, 17
    // are on, and among those left i = 18 has its battery out.
    if (i < enabled) {
      // Readings vary by position: i = 2 has 19 + 3 / 2 = 20.5 degrees, i = 4 reports a fault, and
      // every third of four has low power and no signal value.
      Object.assign(sensor, {
        enableStatus: mixed(0), temperature: 19 + i * 7 % 11 / 2, faultStatus: Number(i % 9 === 4),
        power: [96, 74, 18, 55][i % 4], signals: [90, 62, null, 35][i % 4],
      })
    } else if (i % 5 === 3) sensor.enableStatus = 2 // taken out for a new battery
  }
}
/**
 * The last one is the oldest, of building 202. It stays passed but has no sensors any more, so it
 * is still listed as an order and takes nothing from the stock. This has to follow the loop, which
 * would fill it again.
 */
const [returned] = lendings.slice(-1)
Object.assign(returned!, { sensors: [], returnTime: daysAgo(30, '18:00:00') })

// Orders

const isEnabled = ({ enableStatus }: api.Sensor) => same(enableStatus, 0)
const lentBy = (bid: Id) => lendings.filter(lending => lending.type === 4 && same(lending.bid, bid))
/**
 * Counts sensors actually held, not the number asked for, so a returned order weighs nothing.
 */
const lentNumber = (bid: Id) => lentBy(bid).reduce((all, { sensors }) => all + sensors.length, 0)

answer(api.orders, ({ search = '' }, who) => buildingsOf(teamOf(who).orgCode, 'APP_THALPOSIS').flatMap(({ bid, buildingName }) => {
  // A search that fits the building's name keeps all its orders; otherwise the place or the
  // recipient must fit.
  const optionList = lentBy(bid).filter(({ describe, recipient }) => [buildingName, describe, recipient].some(word => word.includes(search.trim())))
    .map(({ orderId, describe, logtime, returnTime, sensors }) => ({ orderId, bid, describe, logTime: logtime, returnTime, num: sensors.length, enableNum: sensors.filter(isEnabled).length }))
  // Buildings without a matching order drop out. `collarNum` covers all that the building has
  // lent, whatever the search.
  return optionList.length ? [{ buildingName, thalposisTotal: STOCK, collarNum: lentNumber(bid), optionList }] : []
}))

/** A message of another team leads here, too. */
const known = (lending: Lending | undefined, who: Who) => lending && isKnown(lending.bid, who) ? lending : refuse('该申请不存在！')
/**
 * An application that waits or was rejected isn't found as an order, and `known` then refuses the
 * undefined.
 */
const ownOrder = (orderId: Id, who: Who) => known(lendings.find(lending => lending.type === 4 && same(lending.orderId, orderId)), who)

answer(api.orderDetail, ({ orderId }, who) => {
  const { bid, describe, area, recipient, phone, returnTime, sensors } = ownOrder(orderId, who)
  return { buildingName: findBuilding(bid)?.buildingName, describe, area, recipient, phone, returnTime, num: sensors.length }
})
answer(api.changeOrder, ({ orderId, describe = '' }, who) => {
  const order = ownOrder(orderId, who)
  if (!describe.trim()) refuse('装修位置不能为空！')
  order.describe = describe
  return new Said('修改成功')
})
answer(api.orderSensors, (query, who) => {
  const { sensors } = ownOrder(query.orderId, who)
  const { data, page } = paged(sensors, query)
  // Both numbers are for the whole order, while `data` holds one page of it.
  return new Paged({ pointidByOrderid: data, enableNum: sensors.filter(isEnabled).length, totalNum: sensors.length }, page)
})

// Applications

const ownApplication = (seq: Id, who: Who) => known(lendings.find(lending => same(lending.seq, seq)), who)

answer(api.application, ({ seq }, who) => {
  const { bid, sensors: _, createTime: __, type, ...lending } = ownApplication(seq, who)
  return { ...lending, buildingName: findBuilding(bid)?.buildingName, type: mixed(type) }
})
answer(api.decide, ({ seq, orderId, confirm }, who) => {
  const lending = ownApplication(seq, who)
  // The two ids must belong to the same record, so a decision can't land on another application.
  if (!same(lending.orderId, orderId)) refuse('该申请不存在！')
  // Decided once and for all; a second decision would otherwise hand out new sensors or reject
  // what is already lent.
  if (lending.type !== 3) refuse('该申请已被处理！')
  // Anything but 1 rejects.
  if (!same(confirm, 1)) {
    lending.type = 5
    return new Said('已拒绝申请')
  }
  // At the start building 201 has lent 23 + 4 = 27, which leaves 13 for the two applied for last.
  // If too few are left, the refusal comes before any change, and the application goes on waiting.
  const free = STOCK - lentNumber(lending.bid)
  if (lending.num > free) refuse(`该建筑只剩${free}个传感器可借用！`)
  pass(lending)
  return new Said('已通过申请')
})

// Applications in every state are told, not just the waiting ones. `target` is the `seq` by which
// `application` finds the record.
tell(14, ({ orgCode }) => lendings.filter(({ bid }) => buildingsOf(orgCode, 'APP_THALPOSIS').some(building => building.bid === bid)).map(({ bid, seq, num, recipient, describe, createTime }) => ({
  title: findBuilding(bid)?.buildingName, subTitle: '传感器借用', content: `${recipient}装修${describe}，申请借用${num}个传感器，请审批。`, createTime, bid, target: seq,
})))
