// Hidden dangers. Each is one record, from which the lists, the counts and the messages all follow.
import * as api from '../../src/areas/faults/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, Paged, refuse, teamOf, type Who } from '../answer.ts'
import { mixed, same } from '../ids.ts'
import { shown, takePictures } from '../pictures.ts'
import { findBuilding } from '../state.ts'
import { MINUTE, text } from '../time.ts'
import { countOpenItems, recordsOf } from './appBuildings.ts'
import { assigneeOf, mayHandle } from './assignees.ts'
import { isKnown, ownBuilding, sumUp } from './buildings.ts'
import { RULE_TIME, tell } from './messages.ts'
import { add, assign, endOf, isUntreated, report, risks, type Risk } from './risks.ts'

// What people ask

const risksOf = (orgCode: Id, bid?: Id) => recordsOf(risks, 'APP_RISK', orgCode, bid)
const buildingName = (bid: Id) => findBuilding(bid)?.buildingName
const isOverdue = (risk: Risk) => isUntreated(risk) && Date.now() - risk.reported.getTime() >= RULE_TIME * MINUTE
const row = (risk: Risk): api.RiskRow => ({
  bid: risk.bid, riskid: risk.riskid, buildingName: buildingName(risk.bid), comment: risk.comment, flowStatus: risk.flowStatus,
  createTime: text(risk.reported), modifytime: text(endOf(risk)), overtimeStatus: Number(isOverdue(risk)), assigner: risk.assignee?.person.userName,
})

/** The states under each tab: untreated, in process, done. */
const tabs: Record<Id, number[]> = { 0: [0], 1: [1], 2: [2, 3] }
answer(api.risks, (query, who) => {
  const own = risksOf(teamOf(who).orgCode, query.bid).filter(({ flowStatus }) => tabs[query.type]?.includes(flowStatus))
  if (same(query.type, 2)) own.sort((a, b) => endOf(b).getTime() - endOf(a).getTime())
  const { data, page } = paged(own.map(row), query)
  return new Paged({ untreatedRiskList: data, ruleTime: RULE_TIME }, page)
})
answer(api.allUntreatedRisks, (_, who) => ({ allUntreatedRiskNum: risksOf(teamOf(who).orgCode).filter(isUntreated).length }))

countOpenItems('APP_RISK', bid => risks.filter(risk => isUntreated(risk) && same(risk.bid, bid)).length)
sumUp('riskDetail', (bid) => {
  const count = (tab: number) => risks.filter(risk => risk.bid === bid && tabs[tab]!.includes(risk.flowStatus)).length
  return { untreatedNum: count(0), doingNum: count(1), processedNum: count(2) }
})
tell(20, ({ orgCode }) => risksOf(orgCode).map(({ bid, riskid, comment, finding, flow, flowStatus, reported }) => ({
  title: buildingName(bid), subTitle: '隐患', content: `${comment};${finding ? finding.risktypeName : `上报人：${flow[0]!.executor}`}`,
  createTime: text(reported), objId: riskid, bid, flowStatus: mixed(flowStatus),
})))

/** A danger that the person may see: that of a building which one of their teams looks after. */
function known({ bid, riskid }: api.RiskKey, who: Who) {
  const risk = risks.find(risk => same(risk.riskid, riskid) && same(risk.bid, bid))
  return risk && isKnown(bid, who) ? risk : refuse('该隐患不存在！')
}

answer(api.riskDetail, (key, who) => {
  const { bid, flowStatus, reported, photos, finding, point, flow } = known(key, who)
  return {
    base: {
      buildingName: buildingName(bid), flowstatus: flowStatus, createtime: text(reported), faultPic: shown(photos, who),
      source: finding ? 0 : 1, risktypeName: '现场隐患', ...finding, ...finding && { type: point ? 0 : 1 }, devnum: point?.pointid, pointDesc: point?.comment,
    },
    flow: flow.map(({ time, path, ...step }) => ({ ...step, createtime: text(time), path: shown(path, who) })).reverse(),
  }
})

// What people do

function handled(key: api.RiskKey, who: Who, states: number[]) {
  const risk = known(key, who)
  if (!mayHandle(risk, who)) refuse('您没有处理该隐患的权限！')
  return states.includes(risk.flowStatus) ? risk : refuse('该隐患已被处理！')
}
answer(api.processRisk, (key, who) => add(handled(key, who, [0]), 1, who.person.userName, '开始处理'))
answer(api.finishRisk, (key, who) => add(handled(key, who, [1]), 2, who.person.userName, '隐患已整改完成'))
answer(api.ignoreRisk, (key, who) => add(handled(key, who, [0]), 3, who.person.userName, '已忽略该隐患'))
answer(api.assignUser, ({ assignId, targetOrgCode, ...key }, who) => {
  const risk = handled(key, who, [0, 1])
  assign(risk, assigneeOf(risk.bid, assignId, targetOrgCode), who.person.userName)
})

answer(api.addrisk, ({ bid, riskdescribe: comment = '', file: photos = [], flowstatus, executorid, targetOrgCode }, who) => {
  const building = ownBuilding(bid, who)
  if (!comment) refuse('请输入隐患描述')
  const isDone = same(flowstatus, 2)
  const by = who.person.userName
  const handler = isDone && executorid ? assigneeOf(building.bid, executorid, targetOrgCode) : undefined
  const risk = report({ bid: building.bid, comment, photos, by, assignee: handler })
  if (isDone) add(risk, 2, handler?.person.userName ?? by, '隐患已整改完成')
})

// Pictures join the newest step
takePictures((entry, { module, bid, riskid }, who) => {
  if (!riskid) return
  if (!same(module, 900)) refuse('图片类型不正确！')
  const { path } = handled({ bid: bid as Id, riskid: riskid as Id }, who, [1]).flow.at(-1)!
  if (path.length >= 3) refuse('照片最多三张')
  path.push(entry)
})
