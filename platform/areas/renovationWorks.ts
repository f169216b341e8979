// The works of a contract: where its devices sit on the alarm host, whether they work, and who hears of orders made elsewhere.
import * as api from '../../src/areas/renovation/works/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, refuse, Said, teamOf } from '../answer.ts'
import { contracts, isWorking, ownContract, stateOf, type Contract, type Item } from './renovationContracts.ts'
import { mixed, newId, same } from '../ids.ts'
import { addPoint } from './points.ts'
import { findPerson } from '../state.ts'
import { administered } from './teams.ts'

answer(api.recordPoints, ({ contrcatId, offerList }, who) => {
  const contract = ownContract(contrcatId, who)
  // Taken from `stateOf`, as a contract signed by the passing of time still has 0 stored.
  const { status } = stateOf(contract)
  if (status !== 1 && status !== 3) refuse('该合同不在施工中！')
  // Follows the items of the contract, not the order of the request, so that the same entries sent
  // again line up with the stored points.
  const points = contract.items.flatMap(({ offerId, num }) => {
    const entries = offerList.find(item => same(item.offerId, offerId))?.pointList ?? []
    // Exactly one entry for each piece bought, each with a number and a description. A missing
    // offer counts as no entries and is refused.
    if (entries.length !== num || !entries.every(({ devnum, pointdesc }) => devnum.trim() && pointdesc.trim())) refuse('点位信息不完整！')
    return entries.map(({ devnum, pointdesc }) => ({ offerId, devNum: devnum.trim(), pointDesc: pointdesc.trim() }))
  })
  if (status === 3) { // the same ones once more: the answer to the first time got lost
    // Compared place by place after trimming. A point corrected in the meantime no longer matches,
    // so an old request can't undo the correction.
    const isSame = points.every(({ devNum, pointDesc }, i) => contract.points[i]?.devNum === devNum && contract.points[i].pointDesc === pointDesc)
    return isSame ? new Said('提交成功') : refuse('该合同的点位已提交，请到“设备调试”中修改！')
  }
  // The time starts the minute after which `isWorking` may say yes.
  contract.points = points.map(point => ({ ...point, contractPointId: newId(), entered: Date.now() }))
  contract.status = 3
  return new Said('提交成功')
})

const itemOf = ({ items }: Contract, id: Id) => items.find(({ offerId }) => same(offerId, id))
/** Rows under the names of their systems. */
function grouped<Row, Shown>(rows: Row[], item: (row: Row) => Item | undefined, show: (row: Row) => Shown) {
  // Names are collected in the order of their first row, and the filter below keeps the order of
  // rows within each.
  const names = [...new Set(rows.map(row => item(row)?.typeName))]
  return names.map(typeName => ({ typeName, optionList: rows.filter(row => item(row)?.typeName === typeName).map(show) }))
}
answer(api.contractPoints, ({ contractId }, who) => {
  const contract = ownContract(contractId, who)
  const { points, items } = contract
  // One of the two lists is empty: the items are shown to be filled in until there are points, and
  // then the points with their state.
  return {
    pointResultList: grouped(points, ({ offerId }) => itemOf(contract, offerId), point => (
      { contractPointId: point.contractPointId, devNum: point.devNum, pointDesc: point.pointDesc, status: mixed(Number(isWorking(point))) })),
    selectResultList: points.length ? [] : grouped(items, item => item, ({ offerName, num, tprice }) => ({ offerName, num, tprice })),
  }
})

answer(api.correctPoint, ({ contractPointId, devnum = '', pointDesc = '' }, who) => {
  const { orgCode } = teamOf(who)
  // Points have ids of their own, so the search goes over all of the team's contracts being
  // tested. It finds the stored point itself, which is then changed in place.
  const point = contracts.filter(contract => contract.orgCode === orgCode && contract.status === 3).flatMap(({ points }) => points)
    .find(point => same(point.contractPointId, contractPointId)) ?? refuse('该点位不存在！')
  if (!devnum.trim() || !pointDesc.trim()) refuse('点位号/点位描述不能为空')
  if (isWorking(point)) refuse('该点位已调通，不能修改！')
  // The new time makes the point wait a minute again before it can work.
  Object.assign(point, { devNum: devnum.trim(), pointDesc: pointDesc.trim(), entered: Date.now() })
})

answer(api.finishWorks, ({ contractId }, who) => {
  const contract = ownContract(contractId, who)
  // A repeat of a finished request is accepted quietly and returns before the loop, so the points
  // aren't added to the building twice.
  if (contract.status === 4) return
  // The stored status is enough here, because 3 is written by `recordPoints` and doesn't come from
  // the clock.
  if (contract.status !== 3) refuse('该合同不在调试中！')
  if (!contract.points.every(isWorking)) refuse('还有点位未调通！')
  contract.status = 4
  // The recorded points become points of the building, under the system of the item that each was
  // bought as.
  for (const { offerId, devNum, pointDesc } of contract.points) addPoint(contract.bid, { pointid: devNum, comment: pointDesc, sysName: itemOf(contract, offerId)?.typeName })
})

/** The recorded points of a building are tested at once; a number that the host doesn't know still fails. */
export function testWorks(bid: Id) {
  // Contracts of every team with this building are meant, as nobody's team is asked for.
  const points = contracts.filter(contract => same(contract.bid, bid) && contract.status === 3).flatMap(contract => contract.points)
  for (const point of points) point.entered = 0
  // Counts all that work now, including those that did before the call.
  return points.filter(isWorking).length
}

// Who is told: two people of each team at the start

const recipients = new Map<string, Map<number, number>>()
function told({ orgCode, members }: ReturnType<typeof teamOf>) {
  // Made when a team is first asked for: its first two members, each with an id for the entry.
  // Once everybody has been removed the map is empty but still there, so `??` doesn't bring those
  // two back.
  const own = recipients.get(orgCode) ?? new Map(members.slice(0, 2).map(({ userid }) => [userid, newId()]))
  recipients.set(orgCode, own)
  return own
}
answer(api.notifiesUsers, (_, who) => {
  const team = teamOf(who)
  return team.members.map(({ userid }) => {
    // Undefined for a member who isn't told, which also gives `isSelect` its 0.
    const alertUserId = told(team).get(userid)
    return { userid, userName: findPerson(userid)?.userName, isSelect: mixed(Number(!!alertUserId)), alertUserId }
  })
})
answer(api.addRecipients, ({ noticeUsers }, who) => {
  const team = administered(who)
  if (!noticeUsers.length) refuse('请选择人员')
  for (const { userid } of noticeUsers) {
    const member = team.members.find(member => same(member.userid, userid)) ?? refuse('该人员不在团队中！')
    // Somebody already on the list keeps the old id, so a repeated request changes nothing and ids
    // held by clients stay good.
    if (!told(team).has(member.userid)) told(team).set(member.userid, newId())
  }
  return new Said('添加成功')
})
answer(api.removeRecipient, ({ alertUserId }, who) => {
  const own = told(administered(who))
  // The request names the entry and not the person, so the map is searched by value. An id that is
  // gone deletes nothing and still gets the answer of success.
  for (const [userid, key] of own) if (same(key, alertUserId)) own.delete(userid)
  return new Said('移除成功')
})
