// Making a plan, its progress, and what finished jobs have left.
import * as api from '../../src/areas/maintenance/intelligent/api.ts'
import type { Id } from '../../src/core/request.ts'
import { floorDictionary } from '../../src/shared/api.ts'
import { answer, File, paged, refuse, type Who } from '../answer.ts'
import { ownBuilding } from './buildings.ts'
import { finished, plans, show, summary, taken } from './maintenanceIntelligent.ts'
import { allSystems, optionsAt, resultOf, shareOf, type Option, type Result } from './maintenancePlan.ts'
import { same } from '../ids.ts'
import { pdf } from '../pdf.ts'
import { pointsOf, type Point } from './points.ts'
import { findBuilding } from '../state.ts'
import { now, text } from '../time.ts'

// Making a plan

const counted = <Key>(keys: Key[]) => [...new Set(keys)].map(key => [key, keys.filter(other => other === key).length] as const)
answer(api.typeCounts, ({ bid }, who) => {
  const points = pointsOf(ownBuilding(bid, who).bid)
  return counted(points.map(({ devType }) => devType)).map(([devType, pointCount]) => ({ devType, pointCount, devTypeName: points.find(point => point.devType === devType)?.devtypeName }))
})
answer(api.floorCounts, ({ bid }, who) =>
  counted(pointsOf(ownBuilding(bid, who).bid).map(({ floor }) => floor)).sort(([a], [b]) => a - b).map(([floor, pointCount]) => ({ floor, pointCount })))
answer(api.systemDictionary, () => allSystems.map(({ sysid, sysName }) => ({ sysId: sysid, sysName })))

const row = ({ id, pointid, comment }: Point) => ({ pointId: id, devNum: pointid, pointDesc: comment })
answer(api.pointsOfType, (query, who) => paged(pointsOf(ownBuilding(query.bid, who).bid).filter(point => same(point.devType, query.devType)).map(row), query))
answer(api.pointsOfFloor, (query, who) => paged(pointsOf(ownBuilding(query.bid, who).bid).filter(point => same(point.floor, query.floor)).map(row), query))

const findPoint = (bid: Id, id: Id, who: Who) => pointsOf(ownBuilding(bid, who).bid).find(point => same(point.id, id)) ?? refuse('该点位不存在！')
answer(api.pointRecord, ({ bid, pointId }, who) => {
  const point = findPoint(bid, pointId, who)
  const { sysid, sysName, devType, devtypeName, floor, stype, zone } = point
  return { ...row(point), sysId: sysid, sysName, devType, devTypeName: devtypeName, floor, stype, zone }
})
answer(floorDictionary, ({ bid }, who) => {
  const { upperNum, downNum } = ownBuilding(bid, who)
  // Floors run from the lowest basement up and leave out 0: two below and three above give -2, -1,
  // 1, 2, 3.
  return Array.from({ length: upperNum + downNum }, (_, i) => i < downNum ? i - downNum : i - downNum + 1)
})
answer(api.editPoint, ({ bid, pointId, pointDesc, sysId, sysName, devType, devTypeName, floor }, who) => {
  const point = findPoint(bid!, pointId, who)
  const system = allSystems.find(one => same(one.sysid, sysId)) ?? refuse('消防系统不正确！')
  // A missing description clears the old one, while a missing floor keeps it. sysid comes from the
  // dictionary entry rather than from the request.
  Object.assign(point, { comment: pointDesc ?? '', sysid: system.sysid, sysName, devType, devtypeName: devTypeName, floor: floor ?? point.floor, modifytime: now(), executor: who.person.userName })
})

answer(api.addPlan, async ({ bid, sysList = [] }, who) => {
  const building = ownBuilding(bid, who)
  if (!sysList.length) refuse('至少选择一个系统')
  // A device type or floor of 0 marks a point that isn't recognised, and a single one stops the
  // plan. editPoint can set both.
  if (pointsOf(building.bid).some(({ devType, floor }) => same(devType, 0) || same(floor, 0))) refuse('存在不可识别的点位，请先修改！')
  await new Promise(made => setTimeout(made, 3000))
  // Runs three seconds after the checks, which aren't repeated. It replaces the earlier list of
  // systems; results stay stored by option id, so a system chosen again within the same period
  // finds its old ones.
  plans.set(building.bid, sysList)
})

// Progress

const groups = (options: Option[]) => [...new Set(options.map(({ sysid }) => sysid))].map(sysid => options.filter(option => option.sysid === sysid))
answer(api.planProgress, ({ bid, wbTime }, who) => {
  const building = ownBuilding(bid, who)
  // The T turns the text into an ISO date and time, which is read as local time. The date picks
  // the month, quarter and year that contain it.
  const all = optionsAt(building.bid, plans.get(building.bid) ?? [], new Date(wbTime.replace(' ', 'T')))
  const period = (name: Option['period']) => ({
    sysList: groups(all.filter(option => option.period === name)).map(own => ({
      sysName: own[0]!.system, percent: shareOf(own), optionList: own.map((option) => {
        const { type, intellectWbDicOption, id, ...shown } = show(option, who)
        return { ...shown, optionId: id, optionName: intellectWbDicOption?.name, method: intellectWbDicOption?.method, checkType: Number(type) }
      }),
    })),
  })
  return { percent: shareOf(all), month: period('month'), quarter: period('quarter'), year: period('year') }
})

answer(api.optionPoints, ({ optionid, logid, status, ...query }, who) => {
  const [bid = '', period = ''] = String(optionid).split('-')
  const building = ownBuilding(bid, who)
  const year = Number(period.slice(1, 5))
  const rest = Number(period.slice(5) || 1)
  // Turns the key in the id back into the first day of its period: q20242 gives 2 * 3 - 3 = 3,
  // April; m202405 gives 4, May; y2024 has nothing after the year, so rest is 1 and the month is
  // January.
  const date = new Date(year, period[0] === 'q' ? rest * 3 - 3 : rest - 1, 1)
  // Searches the systems of the dictionary rather than those of the plan, so an option of a system
  // since dropped from the plan is still found.
  const option = optionsAt(building.bid, allSystems.map(({ sysid }) => sysid), date).find(({ id }) => id === String(optionid)) ?? refuse('该维保项不存在！')
  // With a logid the snapshot of that job answers; without a match, or if it lacks the option, the
  // present result does.
  const { done } = finished.find(({ id }) => same(id, logid))?.results.get(option.id) ?? resultOf(option)
  // Status 1 asks for tested points, other values for untested ones. An option without points
  // gives an empty list.
  const points = pointsOf(building.bid).filter(({ id }) => option.points?.includes(Number(id)) && done.has(Number(id)) === same(status, 1))
  return paged(points.map(({ devtypeName, pointid, comment }) => ({ devtypename: devtypeName, devnum: pointid, comment })), query)
})

// Finished jobs

answer(api.jobList, (query, who) => {
  const { bid } = ownBuilding(query.bid, who)
  return paged(finished.filter(one => one.bid === bid).map(one => ({
    id: one.id, starttime: text(new Date(one.start)), endtime: text(new Date(one.end)), usetime: taken(one.end - one.start), orgname: one.people[0]?.orgname,
  })), query)
})
/**
 * A snapshot holds results by id only, so names and points are built again for the date. It must
 * lie in the periods of the snapshot: a date in another month would drop the month's options
 * without an error. The end of the job fits, as end() takes the snapshot for that time.
 */
const titled = (results: Map<string, Result>, bid: number, date: Date) => optionsAt(bid, allSystems.map(({ sysid }) => sysid), date).filter(({ id }) => results.has(id))
answer(api.jobRecord, ({ bid, id }, who) => {
  const building = ownBuilding(bid, who)
  const job = finished.find(one => one.bid === building.bid && same(one.id, id)) ?? refuse('该维保记录不存在！')
  const all = titled(job.results, job.bid, new Date(job.end))
  const period = (name: Option['period']) => {
    // The goal is that of the day the job ended and the share comes from the snapshot, so neither
    // moves with today's date.
    const { name: title, percent, goal } = summary(name, all, job.results, new Date(job.end))
    const sysList = groups(all.filter(option => option.period === name)).map(own => ({
      val: own[0]!.system, per: shareOf(own, job.results), options: own.map(option => show(option, who, job.results)),
    }))
    return { name: title, perplan: percent, goal, sysList }
  }
  return {
    intellectWbLog: { endtime: text(new Date(job.end)), usetime: taken(job.end - job.start), endLogId: job.id }, intellectWbPlanPersonnelList: job.people.map(({ username }) => ({ username })),
    moonplan: period('month'), quartplan: period('quarter'), yearplan: period('year'),
  }
})

/**
 * Indexed by status: 0 is unchecked, 1 a fault, 2 not present, 3 normal.
 */
const words = ['未检查', '故障', '无此项', '正常']
answer(api.jobReport, ({ endLogId }, { origin }) => {
  const job = finished.find(({ id }) => same(id, endLogId)) ?? refuse('该维保报告不存在！')
  return { path: `${origin}/demo/report/${job.id}.pdf` }
})
/** The report of a finished job, as a document. */
export function report(id: Id) {
  const job = finished.find(one => same(one.id, id))
  // An unknown id gives undefined here, where jobReport refuses.
  if (!job) return
  const lines = titled(job.results, job.bid, new Date(job.end)).flatMap((option) => {
    // get can't miss, since titled keeps only ids found in results. Options with points show a
    // count such as 已测试3/8个点位 instead of a word, and a fault description follows on an indented
    // line of its own.
    const { status, faultdesc, done } = job.results.get(option.id)!
    return [`${option.name}：${option.points ? `已测试${done.size}/${option.points.length}个点位` : words[status]}`, ...faultdesc ? [`    ${faultdesc}`] : []]
  })
  return new File('application/pdf', pdf([
    '建筑消防设施维保报告', '', `建筑：${findBuilding(job.bid)?.buildingName}`, `维保时间：${text(new Date(job.start))} 至 ${text(new Date(job.end))}`,
    `维保团队：${job.people[0]?.orgname}`, `维保人员：${job.people.map(({ username }) => username).join('、')}`, '', ...lines,
  ]))
}
