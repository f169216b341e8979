// Maintenance: plans, running jobs of both kinds, and the records that jobs leave. One state for each building.
import * as api from '../../src/areas/maintenance/intelligent/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, refuse, Said, teamOf, type Who } from '../answer.ts'
import { ownBuilding, sumUp } from './buildings.ts'
import { optionsAt, resultOf, shareOf, type Option, type Result } from './maintenancePlan.ts'
import { newId, same } from '../ids.ts'
import { tell } from './messages.ts'
import { buildingsOf, findPerson, findTeam, state, type Building } from '../state.ts'
import { DAY, MINUTE, momentOf, text } from '../time.ts'

interface Job {
  bid: number
  people: api.JobPerson[]
  start: number
  end: number
  auto: boolean
  /** A classic job has an id of its own, and keeps its records itself. */
  classic?: { planid: string, stopped: (at: number) => void }
}
/** A finished job, with the results that it left. */
interface Finished extends Pick<Job, 'bid' | 'people' | 'start' | 'end'> { id: number, results: Map<string, Result> }

/** The systems of each building's plan. */
export const plans = new Map<number, Id[]>()
/**
 * Keyed by building, so a building has at most one running job. An overdue one stays here until
 * jobOf looks at it, so read through jobOf.
 */
const jobs = new Map<number, Job>()
/**
 * Replaces a job already running in the building without ending it, so ask jobOf first.
 */
export const begin = (job: Job) => void jobs.set(job.bid, job)
/** Newest first. */
export const finished: Finished[] = []

export const member = (userid: number, orgCode: string): api.JobPerson => {
  const { orgid, orgName } = findTeam(orgCode)!
  return { userid, username: findPerson(userid)?.userName, orgid, orgcode: orgCode, orgname: orgName }
}
// Before the start: the library and what isn't certified have no plan. The maintenance company works in two buildings.
for (const { bid, approve } of state.buildings) if (bid !== 204 && same(approve, 1)) plans.set(bid, bid % 3 ? [1, 2, 4, 5] : [1, 4])
const running = (bid: number, minutes: number, people: api.JobPerson[]) =>
  begin({ bid, people, start: Date.now() - minutes * MINUTE, end: Date.now() + 4 * 60 * MINUTE, auto: true })
running(201, 95, [member(131, '100005'), member(132, '100005')])
running(203, 130, [member(131, '100005')])
running(202, 50, [member(101, '100001'), member(105, '100001')])
/** What a plan has come to at a time; later jobs change nothing of it. */
const resultsAt = (bid: number, date: Date) => new Map(optionsAt(bid, plans.get(bid) ?? [], date).map((option) => {
  const result = resultOf(option)
  // resultOf hands out the stored object, whose done set testPoints goes on filling; the copied
  // set keeps later tests out of the snapshot. saveResults replaces the other fields, so the
  // spread is enough for them.
  return [option.id, { ...result, done: new Set(result.done) }]
}))
const crews = [[131, 132], [132], [131, 133]]
/**
 * Adds a job that began at 9:30 local time some days ago. plans must be filled before, since
 * resultsAt reads them and would otherwise give an empty map.
 */
function past(bid: number, days: number, minutes: number) {
  const start = new Date(new Date().setHours(9, 30, 0, 0)).getTime() - days * DAY
  const date = new Date(start)
  finished.push({ id: newId(), bid, people: crews[days % 3]!.map(userid => member(userid, '100005')), start, end: start + minutes * MINUTE, results: resultsAt(bid, date) })
}
// The remainder is taken before the sum: i = 9 gives 95 + 63 % 60 = 98 minutes, 58 days back. No
// job is longer than 154 minutes, so they end on the day they began.
for (let i = 0; i < 25; i++) past(210, 4 + i * 6, 95 + i * 7 % 60)
for (const [at, bid] of [201, 203, 205, 212, 213].entries()) for (let month = 0; month < 5; month++) past(bid, 12 + month * 30 + at * 2, 120 + at * 15)
// Lookups by building take the first match as its latest job; end() keeps that true by adding at
// the front.
finished.sort((a, b) => b.start - a.start)

const isIn = (job: Job, { person }: Who) => job.people.some(({ userid }) => same(userid, person.userid))
const inCharge = ({ teams }: Building) => teams.flatMap(({ people }) => people.filter(({ roleCode }) => roleCode === 'MANAGER'))

/** The running job of a building; one with auto-release ends by itself, a classic one five minutes late. */
export function jobOf(bid: number) {
  const job = jobs.get(bid)
  // Counting from the later of the two leaves a classic job five minutes even if its end lies
  // before its start.
  const due = job?.classic ? Math.max(job.start, job.end) + 5 * MINUTE : job?.end
  // No timer closes jobs; it happens when somebody asks. The due time is passed on, so a job due
  // at 10:05 and first looked at around noon is still recorded as ended at 10:05. Without auto it
  // runs on past its end.
  if (job?.auto && due! < Date.now()) end(job, due)
  return jobs.get(bid)
}
export function end(job: Job, at = Date.now()) {
  // Removed before anything else, so that a stopped callback asking jobOf can't find the same
  // overdue job and end it again.
  jobs.delete(job.bid)
  if (job.classic) job.classic.stopped(at)
  else finished.unshift({ id: newId(), bid: job.bid, people: job.people, start: job.start, end: at, results: resultsAt(job.bid, new Date(at)) })
}
/** The intelligent jobs of a building, whether they run or are over. */
export function jobsOf(bid: number): Pick<Job, 'people' | 'start'>[] {
  // Has to come before finished is read: jobOf may move an overdue job there, and in the other
  // order it would be missing from both halves.
  const job = jobOf(bid)
  return [...job && !job.classic ? [job] : [], ...finished.filter(one => one.bid === bid)]
}
/** When classic jobs were done. */
export const otherWork: { bid: number, start: number, end?: number }[] = []
/** Whether somebody worked on a building at a time. */
export function maintainedAt(bid: number, time: string) {
  const moment = momentOf(time)
  const job = jobOf(bid)
  // A running job has no upper limit, so a moment after its planned end counts too. For finished
  // work both ends are included; a record without an end gets 0 and doesn't match, which leaves it
  // to the running job.
  return !!job && job.start <= moment || [...finished, ...otherWork].some(one => one.bid === bid && one.start <= moment && moment <= (one.end ?? 0))
}

/**
 * Rounds down and doesn't carry hours into days: 95 minutes give 1小时35分钟, 1500 minutes give
 * 25小时0分钟.
 */
export const taken = (ms: number) => `${Math.floor(ms / 60 / MINUTE)}小时${Math.floor(ms / MINUTE) % 60}分钟`
const of = ({ people }: Pick<Job, 'people'>) => people.map(({ userid, username, orgname }) => ({ userId: userid, userName: username, orgName: orgname }))
const options = (bid: number, date = new Date()) => optionsAt(bid, plans.get(bid) ?? [], date)

// Buildings

function row({ bid, buildingName }: Building): api.BuildingRow {
  const job = jobOf(bid)
  const last = finished.find(one => one.bid === bid)
  const [by] = job ? of(job) : last ? of(last) : []
  // A running job goes before the last finished one: logTime is then its start, otherwise the last
  // end. wbStatus is 1 while a job runs, 0 with just a plan and 2 with neither. Without a job the
  // last spread adds nothing.
  return {
    bid, buildingName, wbStatus: job ? 1 : plans.has(bid) ? 0 : 2, isold: Number(!!job?.classic), logTime: job ? text(new Date(job.start)) : last && text(new Date(last.end)),
    userName: by?.userName, orgName: by?.orgName, percent: shareOf(options(bid)), ...job && { useTime: taken(Date.now() - job.start), userList: of(job) },
  }
}
answer(api.buildingList, (query, who) => paged(buildingsOf(teamOf(who).orgCode).map(row).filter(({ buildingName = '' }) => buildingName.includes(query.search?.trim() ?? '')), query))

answer(api.buildingState, ({ bid, detailType }, who) => {
  const building = ownBuilding(bid, who)
  const own = finished.filter(one => one.bid === building.bid)
  const base = { percent: shareOf(options(building.bid)), buildingName: building.buildingName }
  const job = jobOf(building.bid)
  // The caller says which view it expects, 1 for a running job. A mismatch is refused with the
  // state that really holds: 1 without a job gets 该维保已结束！.
  if (same(detailType, 1) !== !!job) refuse(job ? '该建筑正在维保！' : '该维保已结束！')
  if (job) {
    return { ...base, useTime: taken(Date.now() - job.start), endTime: text(new Date(job.end)), userList: of(job), buildingUser: inCharge(building).map(({ userid }) => ({ userId: String(userid) })) }
  }
  // Serves as a prefix for the start of a job, so one that runs over midnight into a new month
  // counts for the old one. useTime below adds up other months too.
  const month = text(new Date()).slice(0, 7)
  return {
    ...base, logTime: own[0] && text(new Date(own[0].end)), wbCount: own.filter(one => text(new Date(one.start)).startsWith(month)).length,
    useTime: own.length ? taken(own.reduce((sum, one) => sum + one.end - one.start, 0)) : undefined,
  }
})
answer(api.people, (query, who) => {
  const { orgCode, orgid, orgName, members } = teamOf(who)
  const building = ownBuilding(query.bid, who)
  return paged(members.toSorted((a, b) => Number(b.userid) - Number(a.userid)).map(({ userid, roleCode }) => ({
    userid, userName: findPerson(userid)?.userName, roleCode, orgid, orgcode: orgCode, orgname: orgName, isMain: Number(inCharge(building).some(one => one.userid === userid)),
  })), query)
})

// Jobs

answer(api.startJob, ({ bid, auto, endtime, personnels = [] }, who) => {
  const building = ownBuilding(bid, who)
  const until = momentOf(endtime)
  if (!plans.has(building.bid)) refuse('该建筑还没有维保计划！')
  // begin would overwrite a running job of either kind. jobOf first closes an overdue one, so that
  // doesn't block a new start.
  if (jobOf(building.bid)) refuse('该建筑正在维保，请勿重复开始！')
  if (!personnels.length) refuse('请选择维保人员')
  // Written as a negation so that NaN is refused as well; until <= Date.now() would let it
  // through.
  if (!(until > Date.now())) refuse('预计结束时间已过，请重新选择！')
  begin({ bid: building.bid, people: personnels, start: Date.now(), end: until, auto: same(auto, 1) })
  return new Said('', {})
})
/** The intelligent job that the person takes part in. */
function ownJob(bid: Id, who: Who) {
  const job = jobOf(ownBuilding(bid, who).bid)
  if (!job || job.classic) refuse('该维保已结束！')
  return isIn(job, who) ? job : refuse('您不是本次维保的人员！')
}
answer(api.endJob, ({ bid }, who) => {
  const building = ownBuilding(bid, who)
  const job = jobOf(building.bid)
  if (!job || job.classic) refuse('该维保已结束！')
  if (!isIn(job, who) && !inCharge(building).some(({ userid }) => userid === who.person.userid)) refuse('您不能结束本次维保！')
  end(job)
  return new Said('维保已结束')
})

// The checklist

const titles = { month: '月', quarter: '季', year: '年' } as const
/** A goal grows with the period: what is due by its end is due in equal parts. */
export function summary(period: Option['period'], list: Option[], results?: Map<string, Result>, date = new Date()) {
  const [month, days] = [date.getMonth(), new Date(date.getFullYear(), date.getMonth() + 1, 0).getDate()]
  // The month goes by days, quarter and year by months with the present one counted whole. On 15
  // May that is 15/31, 2/3 and 5/12, so the goals are 48, 67 and 42.
  const passed = { month: date.getDate() / days, quarter: (month % 3 + 1) / 3, year: (month + 1) / 12 }[period]
  return { name: `${titles[period]}度维保计划`, percent: shareOf(list.filter(option => option.period === period), results), goal: Math.round(passed * 100) }
}
answer(api.checklistHeader, ({ bid }, who) => {
  const all = options(ownBuilding(bid, who).bid)
  return { moonPlan: summary('month', all), quarterPlan: summary('quarter', all), yearPlan: summary('year', all) }
})
answer(api.checklistSystems, ({ bid, area }, who) => {
  const all = options(ownBuilding(bid, who).bid).filter(option => same(option.area, area))
  return [...new Set(all.map(({ sysid }) => sysid))].map((sysid) => {
    const own = all.filter(option => option.sysid === sysid)
    return { sysid, val: own[0]!.system, per: shareOf(own) }
  })
})

const at = (pictures: api.OptionPhoto[], origin: string) => pictures.map(picture => ({ ...picture, url: picture.url?.startsWith('/') ? origin + picture.url : picture.url }))
export function show(option: Option, { origin }: Who, results?: Map<string, Result>): api.ChecklistOption {
  // A finished job passes its snapshot; without one, or for an id it lacks, the present result
  // shows.
  const { status, faultdesc, pictures, done } = results?.get(option.id) ?? resultOf(option)
  return {
    id: option.id, type: option.points ? 0 : '1', planid: option.bid, intellectWbDicOption: { name: option.name, method: option.method },
    ...option.points
      ? { didnum: done.size, allnum: option.points.length, status: done.size === option.points.length ? 5 : 4 }
      : { status, faultdesc, path: pictures.length ? pictures[0]!.url : '', intellectWbEnclosureList: at(pictures, origin) },
  }
}
answer(api.checklistView, ({ bid, area, sysid }, who) => {
  const own = options(ownBuilding(bid, who).bid).filter(option => same(option.area, area) && same(option.sysid, sysid))
  const list = (period: Option['period']) => ({ intellectWbOptionList: own.filter(option => option.period === period).map(option => show(option, who)) })
  return { moonPlan: list('month'), quarterPlan: list('quarter'), yearPlan: list('year') }
})
answer(api.saveResults, ({ bid, options: sent = [] }, who) => {
  const job = ownJob(bid, who)
  const all = options(job.bid)
  // Ids are matched before anything is written, so one unknown id saves nothing. Options with
  // points are turned down, since testPoints fills those; ids of an earlier period fail too, as
  // the list is built for today.
  const found = sent.map(one => all.find(option => option.id === String(one.id) && !option.points) ?? refuse('该维保项不存在！'))
  if (sent.some(({ status, faultdesc }) => same(status, 1) && !faultdesc)) refuse('请完善故障项的描述信息')
  // Writes into the stored object. sent and found have the same order, so i pairs them. Pictures
  // left out are cleared, not kept.
  for (const [i, { status, faultdesc, pictures = [] }] of sent.entries()) Object.assign(resultOf(found[i]!), { status: Number(status), faultdesc, pictures })
  return new Said('保存成功')
})

/** The points that were tested, and when. */
export const tests: { id: number, time: number }[] = []
/** Somebody tests devices on site: so many of a building's open points are done. */
export function testPoints(bid: number, count: number) {
  const open = options(bid).filter(({ points }) => points)
  // A point can be open in the month, the quarter and the year at once. The set counts it once,
  // and the loop below marks it wherever it occurs, so with count 1 a single point may fill a
  // place in three options.
  const waiting = [...new Set(open.flatMap(option => option.points!.filter(id => !resultOf(option).done.has(id))))].slice(0, count)
  for (const option of open) for (const id of waiting) if (option.points!.includes(id)) resultOf(option).done.add(id)
  tests.push(...waiting.map(id => ({ id: Number(id), time: Date.now() })))
  // Can be less than count, down to 0 when nothing is open or there is no plan.
  return waiting.length
}

// What others ask

sumUp('maintenance', (bid, who) => {
  const job = jobOf(bid)
  // isold is 0 for an intelligent job, 1 for a classic one and 2 for none. haslist is true just
  // for people taking part in an intelligent job.
  return job ? { isold: Number(!!job.classic), haslist: !job.classic && isIn(job, who), planId: job.classic?.planid ?? bid } : { isold: 2 }
})

// A finished job gives two messages, its start through jobsOf and its end. jobsOf stands first
// because it may close an overdue job, which the filter on finished then picks up.
tell(22, ({ orgCode }) => buildingsOf(orgCode, 'APP_IM').flatMap(({ bid, buildingName }) => {
  const about = (content: string, time: number) => ({ title: buildingName, subTitle: '智能维保', content, createTime: text(new Date(time)), bid })
  return [
    ...jobsOf(bid).map(({ people, start }) => about(`${people[0]?.username}等${people.length}人已开始现场维保。`, start)),
    ...finished.filter(one => one.bid === bid).map((one) => {
      const faults = [...one.results.values()].filter(({ status }) => status === 1).length
      return about(`维保已结束，用时${taken(one.end - one.start)}${faults ? `，发现故障${faults}项` : ''}。`, one.end)
    }),
  ]
}))
