// Renovation contracts. Each is one record, from its signing to the day when all its points work on the building's alarm host.
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import * as api from '../../src/areas/renovation/contracts/api.ts'
import type { Id } from '../../src/core/request.ts'
import { checkPhone } from '../../src/kit/tools.ts'
import { madeOnce } from '../again.ts'
import { answer, paged, Paged, Refusal, refuse, Said, teamOf, type Who } from '../answer.ts'
import { contractPages } from '../contractPages.ts'
import { mixed, newId, same } from '../ids.ts'
import { buildingsOf, findBuilding, state } from '../state.ts'
import { day, MINUTE } from '../time.ts'
import { ownBuilding } from './buildings.ts'
import { administered } from './teams.ts'

/**
 * A copy made at signing, so a later change of the building's price list leaves the contract as it
 * was. `tprice` is the total for `num` pieces, not the price of one.
 */
export interface Item { offerId: number, offerName: string, typeName: string, num: number, tprice: number }
/** Where a bought device sits on the alarm host. */
interface ContractPoint { contractPointId: number, offerId: number, devNum: string, pointDesc: string, /** When it was recorded or corrected last. */ entered: number }
/**
 * `status` goes 0 unsigned, 1 signed, 3 points recorded, 4 finished; 2 is void and can be reached
 * from 0 alone. The handlers change these records in place.
 */
export interface Contract {
  contractId: number
  /** The team and the person that made it. */
  orgCode: string
  userid: number
  bid: number
  owner: string
  linkman: string
  phone: string
  starttime: string
  endtime: string
  price: number
  discount: number
  items: Item[]
  points: ContractPoint[]
  /** As the client knows it; from 0 it goes on to 1 by itself: see `stateOf`. */
  status: number
  /** When its document is there, and when party A signs that. */
  written: number
  /**
   * Infinity means that it doesn't get signed by itself, 0 that it was signed long ago.
   */
  signed: number
  /** The document's address, hard to guess. */
  key: string
}
/** Newest first. */
export const contracts: Contract[] = []

/**
 * Gives the stored record, not a copy. A contract of another team is refused just like an unknown
 * number.
 */
export const ownContract = (contractId: Id, who: Who) =>
  contracts.find(contract => same(contract.contractId, contractId) && contract.orgCode === teamOf(who).orgCode) ?? refuse('该合同不存在！')

/**
 * Reading the clock here replaces a timer: a contract signed a moment ago still has 0 stored, and
 * this turns it into 1. Code that asks whether a contract is signed must therefore come through
 * here. A stored status other than 0 wins, so a void contract gives 2 with `documentStatus` 0.
 */
export function stateOf({ status, signed }: Contract) {
  const documentStatus = Number(Date.now() >= signed)
  return { status: status || documentStatus, documentStatus }
}

/** A point works a minute after it was recorded or corrected, if there is such a number on the host. */
export const isWorking = ({ devNum, entered }: ContractPoint) => /^\d+-\d+-\d+$/.test(devNum) && Date.now() >= entered + MINUTE

// Prices: one list for each building

interface Offer { offerId: number, offerName: string, typeName: string, price: number }
/**
 * Each row is a system followed by its devices and their prices in yuan. `old` below picks devices
 * by position, so a new order changes the contracts made at the start.
 */
const goods: [typeName: string, ...items: [offerName: string, price: number][]][] = [
  ['火灾自动报警系统', ['新增感烟火灾探测器', 286], ['移位感烟火灾探测器', 120], ['新增手动火灾报警按钮', 198.5], ['更换探测器底座', 12.5], ['更新点位标签', 0.1], ['更正点位描述', 0]],
  ['消防联动控制系统', ['新增输入输出模块', 325], ['新增声光警报器', 268], ['移位消防广播扬声器及其吊顶安装支架（含吊顶开孔和恢复）', 145.8]],
  ['自动喷水灭火系统', ['新增水流指示器', 540], ['新增信号蝶阀', 612.35]],
  ['消火栓系统', ['新增消火栓按钮', 168]],
]
/** A building whose prices nobody has set yet has none. */
const UNPRICED = 209
/**
 * Each building gets offers and ids of its own, so a price changed for one leaves the others
 * alone. The unpriced building has an empty list rather than no entry, so look-ups work there and
 * `addOffer` can fill it.
 */
const prices = new Map(state.buildings.map(({ bid }) => [bid, bid === UNPRICED ? [] : goods.flatMap(([typeName, ...items]) =>
  items.map(([offerName, price]): Offer => ({ offerId: newId(), offerName, typeName, price })))]))

function priceList({ bid }: { bid: Id }, who: Who) {
  const own = prices.get(ownBuilding(bid, who).bid)!
  // Systems appear in the order of their first offer; the `Set` drops repeats and keeps that
  // order.
  return { offerResultList: [...new Set(own.map(({ typeName }) => typeName))].map(typeName => (
    { typeName, optionList: own.filter(offer => offer.typeName === typeName).map(({ offerId, offerName, price }) => ({ offerId, offerName, price })) })) }
}
answer(api.offers, priceList)
answer(api.cartOffers, priceList)

/** What an administrator entered for a building. */
function entry({ bid, name = '', price }: { bid: Id, name?: string, price: string }, who: Who) {
  // Comes first, so that somebody who may not change prices learns nothing about the other fields.
  administered(who)
  if (!name.trim()) refuse('请输入项目名称！')
  // Passes '12', '12.' and '12.50'; '-1', '1e3' and '1.234' fail the pattern and '0.00' fails the
  // second test. The free item in `goods` doesn't come through here.
  if (!/^\d+(\.\d{0,2})?$/.test(price) || !(Number(price) > 0)) refuse('金额必须为两位小数以内的正数！')
  return { list: prices.get(ownBuilding(bid, who).bid)!, offerName: name, price: Number(price) }
}
answer(api.addOffer, (body, who) => {
  const { list, ...offer } = entry(body, who)
  if (list.some(({ offerName }) => offerName === offer.offerName)) refuse('该项目已存在！')
  // Pushed to the building's own list, and so offered to the next order. Added items are gathered
  // under '其他'.
  list.push({ ...offer, offerId: newId(), typeName: '其他' })
  return new Said('添加成功')
})
answer(api.updateOffer, (body, who) => {
  const { list, ...offer } = entry(body, who)
  // Name and price change in place; the id and the system stay, so carts that hold the id still
  // find the offer, though an old total will then be refused at signing.
  Object.assign(list.find(({ offerId }) => same(offerId, body.offerId)) ?? refuse('该项目不存在！'), offer)
  return new Said('修改成功')
})

answer(api.contractBuildings, ({ search = '', ...query }, who) => paged(
  buildingsOf(teamOf(who).orgCode, 'APP_CONTACT').filter(({ buildingName }) => buildingName.includes(search.trim())).map(({ bid, buildingName }) => ({ bid, buildingName })), query,
))

// Signing

const owners = ['滨江置业有限公司', '星河商业管理有限公司', '滨江万象餐饮有限公司', '云帆信息技术有限公司', '新区教育发展有限公司', '安和康养服务有限公司', '滨江园区科技成果转化与创新创业服务中心有限责任公司']
// A blank keyword gives no names rather than all of them.
answer(api.companies, ({ keyword }) => ({ items: keyword.trim() ? owners.filter(name => name.includes(keyword.trim())).map(name => ({ name })) : [] }))

type New = Pick<Contract, 'bid' | 'owner' | 'linkman' | 'phone' | 'starttime' | 'endtime' | 'price' | 'discount' | 'items'> & Partial<Contract>
/**
 * The defaults come before the spread, so whatever the caller passes replaces them. The building's
 * first team is looked up even when `orgCode` is given, so the building must exist and have a
 * team. Adding in front keeps the list newest first.
 */
function add(contract: New) {
  const { orgCode } = findBuilding(contract.bid)!.teams[0]!
  contracts.unshift({ contractId: newId(), orgCode, userid: 101, points: [], status: 0, written: 0, signed: Infinity, key: randomUUID(), ...contract })
  return contracts[0]!
}

/**
 * Sums and comparisons are done in whole cents, because 0.1 * 3 is not exactly 0.3 in floating
 * point, while `cents(0.1) * 3` and `cents(0.3)` are both 30.
 */
const cents = (yuan: number) => Math.round(yuan * 100)
const sumOf = (items: { tprice: number }[]) => items.reduce((sum, { tprice }) => sum + cents(tprice), 0)

const WRITING = 5000
// Void contracts are left out of the comparison, so the same order may be signed anew after its
// contract was voided. That filtered array is a copy: the new contract gets into `contracts`
// through `add`.
answer(api.signOrder, (order, who) => void madeOnce(contracts.filter(({ status }) => status !== 2), order, who, () => {
  const { bid, buildingName } = ownBuilding(order.bid, who)
  const { owner = '', linkman = '', phone = '', starttime = '', endtime = '' } = order
  // Dates are compared as text, which is right for the form 2026-05-01. A missing end is '' and
  // sorts before any start, so it is refused here as well.
  if (!owner.trim() || !linkman.trim() || !checkPhone(phone) || !starttime || endtime < starttime) refuse('合同信息不完整！')
  const items = order.items.map(({ offerId, num, tprice }): Item => {
    const offer = prices.get(bid)!.find(offer => same(offer.offerId, offerId))
    // The client's total must fit the current price: three at 12.5 need 1250 * 3 = 3750 cents, so
    // 37.5 passes. An offer that is gone or has a new price since the cart was filled ends here.
    if (!offer || cents(offer.price) * num !== cents(tprice)) refuse(`${buildingName}的报价已更新，请重新选择设备！`)
    return { offerId: offer.offerId, offerName: offer.offerName, typeName: offer.typeName, num, tprice }
  })
  const [price, discount] = [Number(order.price), Number(order.discount)]
  // An empty order has the sum 0 and would match a price of 0, hence the separate test of the
  // length.
  if (!items.length || !items.every(({ num }) => Number.isInteger(num) && num > 0) || cents(price) !== sumOf(items)) refuse('合同金额有误，请重新选择设备！')
  // The discounted price must be above 0 and at most the price. The text comparison lets an order
  // of free items through: with '0' and '0' the range test fails, but the two are equal.
  if (!(discount > 0 && discount <= price) && order.discount !== order.price) refuse('折扣价有误！')
  // The document is there after `WRITING` milliseconds and party A signs a minute later; until
  // then the contract can be voided.
  return add({
    orgCode: teamOf(who).orgCode, userid: who.person.userid, bid, owner, linkman, phone, starttime, endtime, price, discount, items,
    written: Date.now() + WRITING, signed: Date.now() + WRITING + MINUTE,
  })
}))

/** Party A signs this contract, or the newest one that waits for that. */
export function sign(contractId?: Id) {
  // Without an id this finds the newest waiting contract of any team, thanks to the order of the
  // list. Signed and void ones have a state other than 0 and are passed over.
  const contract = contracts.find(one => (contractId == null || same(one.contractId, contractId)) && !stateOf(one).status)
  if (!contract) return undefined
  // A document still being written is finished at once, so that it is never signed before it
  // exists; an earlier time is kept.
  contract.written = Math.min(contract.written, Date.now())
  contract.signed = Date.now()
  return { contractId: contract.contractId, owner: contract.owner }
}

// Contracts

answer(api.contractList, (query, who) => {
  const team = teamOf(who)
  const { userid } = who.person
  const { data, page } = paged(contracts.filter(({ orgCode }) => orgCode === team.orgCode), query)
  return new Paged({
    manager: team.members.some(member => member.userid === userid && member.roleCode === 'MANAGER'),
    contractList: data.map((contract) => {
      const { contractId, owner, discount, starttime, endtime, phone } = contract
      const { status, documentStatus } = stateOf(contract)
      // `permissions` is 0 for the person who signed and 1 for everybody else, the same line that
      // `voidContract` draws.
      return { contractId, owner, discount, starttime, endtime, phone, documentStatus, status: mixed(status), permissions: Number(contract.userid !== userid) }
    }),
  }, page)
})

answer(api.contractStatus, ({ contractId }, who) => {
  const contract = ownContract(contractId, who)
  // The client knows the offer's name as `name` here, so it is renamed on the way out.
  return { ...stateOf(contract), bid: contract.bid, offer: contract.items.map(({ offerName, ...item }) => ({ ...item, name: offerName })) }
})

answer(api.voidContract, ({ contractId }, who) => {
  const contract = ownContract(contractId, who)
  const { status, documentStatus } = stateOf(contract)
  if (contract.userid !== who.person.userid) refuse('只有签单人可以作废合同！')
  // Any state but 0 is too late. The refusal carries the current state, which may have changed
  // since the client loaded the contract.
  if (status || documentStatus) throw new Refusal(status === 2 ? '该合同已作废！' : '甲方已签署，不能作废！', 500, { status, documentStatus })
  // Without Infinity the signing time set at the order would still come, and `stateOf` would
  // report the document of a void contract as signed.
  Object.assign(contract, { status: 2, signed: Infinity })
})

// Documents

answer(api.contractDocument, ({ contractId }, who) => {
  const contract = ownContract(contractId, who)
  // Not a refusal: the client gets an empty list with the message and can ask again.
  if (Date.now() < contract.written) return new Said('合同正在生成中，请稍后再试！', [])
  // Page numbers in the address count from 1; the route below takes the 1 off again.
  return pagesOf(contract).map((_, i) => ({ thumbFileUrl: `${who.origin}/demo/contracts/${contract.key}/${i + 1}` }))
})

/**
 * Drawn anew at each call, since the pages depend on whether party A has signed by now.
 */
const pagesOf = (contract: Contract) => contractPages(contract, { building: findBuilding(contract.bid)!.buildingName, signed: !!stateOf(contract).documentStatus })

export const documents = new Hono()
documents.get('/:key/:page', (context) => {
  const contract = contracts.find(({ key }) => key === context.req.param('key'))
  // Page 0 or a word instead of a number finds nothing in the array and ends as not found.
  const page = contract && pagesOf(contract)[Number(context.req.param('page')) - 1]
  // Not to be stored, because the same address shows another picture once the contract is signed.
  return page ? context.body(page, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'no-store' }) : context.notFound()
})

// Before the start: contracts in every state. Those that wait are signed by request only: they are there to be voided.

const places = ['东侧走廊', '电梯前室', '开放办公区', '会议室', '设备间', '楼梯前室']
let made = 0
/**
 * Makes a contract from its running number `n`. With n = 1 it has two items, offers 1 and 4 of the
 * list: 2 at 120 and 3 at 0.1, so the price is 240.3 and the discount 90 percent rounded down,
 * 216. The building needs prices: an empty list would leave nothing to pick, and the start would
 * fail.
 */
function old(bid: number, status: number, more: Partial<Contract> = {}) {
  const n = made++
  const own = prices.get(bid)!
  const items = [0, 3, 6 + n % 3, 9].slice(0, 1 + n % 4).map((place, i): Item => {
    const { price, ...offer } = own[(place + n) % own.length]!
    const num = 1 + (n + i) % 4
    return { ...offer, num, tprice: cents(price) * num / 100 }
  })
  const price = sumOf(items) / 100
  // Each contract lies nine days after the one before, so the order of the calls below is also the
  // order in time.
  const date = (days: number) => day(new Date(Date.now() + (days - (26 - n) * 9) * 24 * 60 * MINUTE))
  // One point for each piece, and none before status 3. With `entered` 0 they work from the start.
  const points = status < 3 ? [] : items.flatMap(({ offerId, num }, i) => Array.from({ length: num }, (_, j): ContractPoint => (
    { contractPointId: newId(), offerId, devNum: `1-${i + 1}-${40 + n + j}`, pointDesc: `${1 + (n + j) % 6}层${places[(i + j) % 6]}`, entered: 0 })))
  return add({
    bid, status, items, points, price, discount: n % 3 && price > 100 ? Math.floor(price * 0.9) : price, owner: owners[n % owners.length]!, linkman: ['许文', '陶然', '沈一鸣'][n % 3]!,
    phone: `139000001${String(10 + n)}`, starttime: date(status ? -20 : 3), endtime: date(status ? 12 : 17), signed: status === 0 || status === 2 ? Infinity : 0, ...more,
  })
}
// Buildings 201 to 208 in turn, which stays clear of the unpriced 209. For i = 2, 7 and 12 the
// contract is void, the others are finished.
for (let i = 0; i < 14; i++) old(201 + i % 8, i % 5 === 2 ? 2 : 4)
old(213, 4)
old(213, 0, { userid: 104 })
old(215, 0)
// No points yet, so `contractPoints` lists the bought items instead.
old(203, 3, { points: [] })
// Two parts where `isWorking` wants three, so it fails however long one waits, until
// `correctPoint` gives it another number.
old(207, 3).points[0]!.devNum = '1-1' // no such number
old(201, 3)
old(202, 1)
old(201, 1)
old(204, 0, { userid: 103 }) // somebody else's to void
old(205, 0, { owner: '' })
old(203, 0)
// Made last and so at the head of the list: `sign` without an id takes this one first while no
// newer order waits.
old(201, 0)
