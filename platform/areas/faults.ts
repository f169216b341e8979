// Faults. Each is one repair order, from which the lists, the counts, the statistics and the messages all follow.
import * as api from '../../src/areas/faults/api.ts'
import type { Id } from '../../src/core/request.ts'
import type { EventKey } from '../../src/shared/api.ts'
import { answer, paged, Paged, refuse, Said, teamOf, type Who } from '../answer.ts'
import { mixed, same } from '../ids.ts'
import { shown, takePictures } from '../pictures.ts'
import { buildingsOf, findBuilding, findTeam } from '../state.ts'
import { lastDays, text } from '../time.ts'
import { countOpenItems, recordsOf } from './appBuildings.ts'
import { assigneeOf, mayHandle } from './assignees.ts'
import { isKnown, ownBuilding, sumUp } from './buildings.ts'
import { RULE_TIME, tell } from './messages.ts'
import { add, assign, endOf, isOpen, isUntreated, orders, reportByHand, type Order } from './orders.ts'

// What people ask

const ordersOf = (orgCode: Id, bid?: Id) => recordsOf(orders, 'APP_FAULT', orgCode, bid)
const buildingName = (bid: Id) => findBuilding(bid)?.buildingName
/**
 * The form shared by the untreated, processing and processed lists. createTime and createTimeU are
 * the same moment, as text and in milliseconds.
 */
const row = ({ bid, faultId, flowStatus, comment, reported, assignee, emergencyStatus }: Order): api.FaultRow => ({
  bid, faultId, flowStatus, comment, buildingName: buildingName(bid), createTime: text(reported), createTimeU: reported.getTime(),
  assigner: assignee?.person.userName, emergencyStatus,
})

answer(api.allUntreated, (_, who) => ({ allUntreatedFaultNum: ordersOf(teamOf(who).orgCode).filter(isUntreated).length }))
answer(api.untreated, (query, who) => {
  // paged cuts the page first; the rows are then wrapped together with ruleTime, and the page data
  // is passed on unchanged.
  const { data, page } = paged(ordersOf(teamOf(who).orgCode, query.bid).filter(isUntreated).map(row), query)
  return new Paged({ ruleTime: RULE_TIME, untreatedFaultList: data }, page)
})
// Open but no longer untreated. With the untreated and the ended ones this splits the orders into
// three lists.
answer(api.processing, (query, who) => paged(ordersOf(teamOf(who).orgCode, query.bid).filter(order => isOpen(order) && !isUntreated(order)).map(row), query))
/** Later pages hold only what had ended when the first one was asked for: whatever ends meanwhile would move them. */
answer(api.processed, (query, who) => {
  // The first request brings no time and gets the present one, which goes back with the page. If
  // later requests repeat it, an order that ends between page 1 and page 2 is left out and shifts
  // no row.
  const statrtime = Number(query.statrtime) || Date.now()
  const ended = ordersOf(teamOf(who).orgCode, query.bid).filter(order => !isOpen(order) && endOf(order).getTime() <= statrtime)
  // Sorting changes the array that filter made, not the shared orders.
  const { data, page } = paged(ended.sort((a, b) => endOf(b).getTime() - endOf(a).getTime()).map(row), query)
  return new Paged(data, { ...page, statrtime })
})

countOpenItems('APP_FAULT', bid => orders.filter(order => isUntreated(order) && same(order.bid, bid)).length)
// Counts by subtraction, which holds because an untreated order is an open one too. Of 10 orders
// with 6 open and 2 untreated, 4 are being dealt with and 4 are processed.
sumUp('faultDetail', (bid) => {
  const own = orders.filter(order => order.bid === bid)
  const [untreatedNum, open] = [own.filter(isUntreated).length, own.filter(isOpen).length]
  return { untreatedNum, doingNum: open - untreatedNum, processedNum: own.length - open }
})
// Messages are made from the orders at each call and stored nowhere, so their flowStatus follows
// the order. An order without a point was reported by hand.
tell(5, ({ orgCode }) => ordersOf(orgCode).map(({ bid, faultId, flowStatus, comment, point, reported }) => ({
  title: buildingName(bid), subTitle: '故障', content: `${comment};${point ? `点位号：${point.pointid}` : '人工上报'}`, createTime: text(reported), objId: faultId, bid, flowStatus: mixed(flowStatus),
})))

/** An order that the person may see: that of a building which one of their teams looks after. */
function known({ bid, faultId }: api.FaultKey, who: Who) {
  // Both ids have to fit the same order. A missing order and one the person may not see are
  // refused in the same words.
  const order = orders.find(order => same(order.faultId, faultId) && same(order.bid, bid))
  return order && isKnown(bid, who) ? order : refuse('该故障不存在！')
}

// isEdit is the test of rights that handled makes as well. It says nothing about whether the
// present status allows a given step.
answer(api.processDetail, (key, who) => {
  const order = known(key, who)
  const { bid, comment, reported, again, photos, flow, flowStatus, emergencyStatus } = order
  return {
    detail: {
      buildingName: buildingName(bid), comment, createTime: text(reported), createTimeU: reported.getTime(), lastTime: again && text(again),
      flowStatus, emergencyStatus, isEdit: mayHandle(order, who), faultPic: shown(photos, who),
    },
    flow: flow.map(({ time, repairPic, spotPic, ...step }) => ({ ...step, createTime: text(time), repairPic: shown(repairPic, who), spotPic: shown(spotPic, who) })),
  }
})

// What people do

/** The orders that somebody wants to handle; all or none. */
function handled(keys: api.FaultKey[], who: Who, states: number[]) {
  // known returns the order object itself, so the Set drops a key that was sent twice, and the
  // order gets one step and not two.
  const chosen = [...new Set(keys.map(key => known(key, who)))]
  if (!chosen.length) refuse('请选择故障')
  if (!chosen.every(order => mayHandle(order, who))) refuse('您没有处理该故障的权限！')
  // Like the tests above, this looks at all orders before the caller changes one. A single order
  // in the wrong status stops the whole batch.
  if (!chosen.every(({ flowStatus }) => states.includes(flowStatus))) refuse(chosen.length > 1 ? '部分故障已被处理，请刷新后重试！' : '该故障已被处理！')
  return chosen
}
/**
 * A missing list becomes an empty one, which handled then refuses.
 */
const chosen = (bidAndId: EventKey[] = []) => bidAndId.map(({ bid, id }) => ({ bid, faultId: id }))
/** All untreated orders that the person may handle. */
const everyone = (bid: Id, who: Who) => ordersOf(teamOf(who).orgCode, bid).filter(order => isUntreated(order) && mayHandle(order, who))
const done = new Said('SUCCESS')

/**
 * The statuses a step may start from, the status it leads to, and the text for the order's flow.
 */
type Move = [from: number[], to: number, comment: string]
const start: Move = [[0, 1], 2, '开始维修']
const ignore: Move = [[0, 1], 4, '已忽略该故障']
/**
 * Starts from 2 or 3, so a repair can't be finished straight from 0 or 1; start has to come first,
 * or an assignment that moves the order on.
 */
const finish: Move = [[2, 3], 6, '维修完成']
/**
 * handled runs in full before the first add, so a refusal leaves every order as it was.
 */
function move(keys: api.FaultKey[], who: Who, [from, to, comment]: Move) {
  for (const order of handled(keys, who, from)) add(order, to, who.person.userName, comment)
  return done
}
answer(api.startRepair, (key, who) => move([key], who, start))
answer(api.ignoreFault, (key, who) => move([key], who, ignore))
answer(api.repaired, (key, who) => move([key], who, finish))
answer(api.batchStartRepair, ({ bidAndId }, who) => move(chosen(bidAndId), who, start))
answer(api.batchIgnore, ({ bidAndId }, who) => move(chosen(bidAndId), who, ignore))
// everyone leaves out orders the person may not handle, where a batch with chosen keys would be
// refused for them. If nothing remains, handled refuses.
answer(api.allElectionStartRepair, ({ bid }, who) => move(everyone(bid, who), who, start))
answer(api.allElectionIgnore, ({ bid }, who) => move(everyone(bid, who), who, ignore))

function assignAll(keys: api.FaultKey[], who: Who, assignerId: Id, orgCode?: Id) {
  // All assignees are found before the first assign, so a failed lookup changes no order. Only
  // status 0 is accepted here, unlike in api.assignFault.
  const assigned = handled(keys, who, [0]).map(order => ({ order, to: assigneeOf(order.bid, assignerId, orgCode) }))
  for (const { order, to } of assigned) assign(order, to, { by: who.person.userName })
  return done
}
answer(api.assignFault, ({ bid, faultId, assignerId, targetOrgCode, emergencystatus }, who) => {
  // Statuses up to 3 are accepted, so an order can be passed on during the repair. One key gives
  // exactly one order or a refusal, hence the order! below.
  const [order] = handled([{ bid, faultId }], who, [0, 1, 2, 3])
  assign(order!, assigneeOf(bid, assignerId, targetOrgCode), { by: who.person.userName, emergency: same(emergencystatus, 1) })
})
answer(api.batchAssign, ({ assignerId, bidAndId }, who) => assignAll(chosen(bidAndId), who, assignerId))
answer(api.allElectionAssign, ({ bid, assignerId, targetOrgCode }, who) => assignAll(everyone(bid, who), who, assignerId, targetOrgCode))

answer(api.manualBuildings, (query, who) => paged(
  buildingsOf(teamOf(who).orgCode, 'APP_FAULT').filter(building => building.buildingName.includes(query.buildingName?.trim() ?? ''))
    .map(({ bid, buildingName, teams }) => ({ bid, buildingName, orgName: findTeam(teams[0]?.orgCode)?.orgName })), query,
))
// Building, description and assignee are settled before reportByHand, so a refusal leaves no
// half-made order.
answer(api.addFault, ({ bid, comment = '', assignerId, targetOrgCode, attach = [], emergencystatus }, who) => {
  const building = ownBuilding(bid, who)
  if (!comment) refuse('请输入故障描述')
  const to = assigneeOf(bid, assignerId, targetOrgCode)
  reportByHand({ bid: building.bid, comment, photos: attach, by: who.person, to, emergency: same(emergencystatus, 1) })
})

// Pictures join the newest step

const kinds = { 1: 'spotPic', 2: 'repairPic' } as const
takePictures((entry, { module, bid, faultId }, who) => {
  // A picture without a faultId belongs to no existing order and is left alone; those for a new
  // report come with attach in api.addFault.
  if (!faultId) return
  const kind = kinds[module as '1' | '2'] ?? refuse('图片类型不正确！')
  // Pictures are taken in status 2 or 3 only, so they have to be sent before the repair is
  // finished. This is the step's own array, and the push below stores the entry.
  const pictures = handled([{ bid: bid as Id, faultId: faultId as Id }], who, [2, 3])[0]!.flow.at(-1)![kind]
  // The limit is for one kind in one step: three spotPic and three repairPic can stand side by
  // side.
  if (pictures.length >= 3) refuse('照片最多三张')
  pictures.push(entry)
})
answer(api.deletePhoto, ({ attach: [photo], ...key }, who) => {
  const order = known(key, who)
  if (!mayHandle(order, who)) refuse('您没有处理该故障的权限！')
  // Only the newest step is searched, so pictures of earlier steps can't be removed.
  const step = order.flow.at(-1)!
  // The request doesn't tell the kind, so both lists are searched for the attachId.
  const holder = Object.values(kinds).find(kind => step[kind].some(({ attachId }) => same(attachId, photo?.attachId))) ?? refuse('该图片不存在！')
  step[holder] = step[holder].filter(({ attachId }) => !same(attachId, photo?.attachId))
})

// Statistics

const countOf = (bid: Id, who: Who, fits: (order: Order) => unknown) => ordersOf(teamOf(who).orgCode, bid).filter(fits).length
// Counts by the day of reporting, split into orders with a point and those reported by hand.
// isThen takes a time as text, hence text(reported).
answer(api.appearSta, ({ bid, period }, who) => lastDays(period, (showDateTime, isThen) => ({
  showDateTime,
  atFaultDevTotal: countOf(bid, who, ({ point, reported }) => point && isThen(text(reported))),
  atFaultManTotal: countOf(bid, who, ({ point, reported }) => !point && isThen(text(reported))),
})))
/**
 * Makes a test for countOf. The status is compared first, so endOf is asked just for orders that
 * ended that way. The day of ending counts: reported on Monday and repaired on Wednesday, an order
 * appears under Wednesday.
 */
const endedOn = (flowStatus: number, isThen: (time: string) => boolean) => (order: Order) => order.flowStatus === flowStatus && isThen(text(endOf(order)))
answer(api.repairedSta, ({ bid, period }, who) => lastDays(period, (showDateTime, isThen) => ({ showDateTime, atRepairedFaultTotal: countOf(bid, who, endedOn(6, isThen)) })))
answer(api.ignoredSta, ({ bid, period }, who) => lastDays(period, (showDateTime, isThen) => ({ showDateTime, atIgnoreFaultTotal: countOf(bid, who, endedOn(4, isThen)) })))
