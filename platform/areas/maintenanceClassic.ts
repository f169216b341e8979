// Classic maintenance: each job is one record, from its start to its ratings. Lists, counts, report and messages follow.
import { randomBytes } from 'node:crypto'
import type { PersonRow } from '../../src/areas/maintenance/intelligent/api.ts'
import * as api from '../../src/areas/maintenance/classic/api.ts'
import { facts, purposes, systems } from '../../src/areas/maintenance/classic/parts/systems.ts'
import { timeBetween } from '../../src/areas/maintenance/classic/parts/time.ts'
import type { Id } from '../../src/core/request.ts'
import type { UploadEntry } from '../../src/kit/photos/photo.ts'
import { answer, paged, refuse, Said, teamOf, type Who } from '../answer.ts'
import { escaped, framed, webPage } from '../framed.ts'
import { mixed, newId, same } from '../ids.ts'
import { picture, shown } from '../pictures.ts'
import { buildingsOf, crewOf, findBuilding, findPerson, findTeam } from '../state.ts'
import { DAY, MINUTE, momentOf, now, text } from '../time.ts'
import { knownBuilding, ownBuilding } from './buildings.ts'
import { begin, end, finished, jobOf, jobsOf, member, otherWork, tests } from './maintenanceIntelligent.ts'
import { tell } from './messages.ts'
import { pointsOf } from './points.ts'

/**
 * Keeps every classic job as one Work in memory, and leaves the question of whether a job is still
 * running to maintenanceIntelligent.ts. start adds the work and begins a job that refers to it by
 * planid; when that job stops, its callback writes the work's end. Calls on a finished job need
 * that end, so they ask jobOf first, which ends a job that is due. Ratings, lists, messages and
 * the web report all read the same Work objects. The past jobs are made up at load, before the
 * three running ones.
 */
const begun = Date.now()

interface Rating extends Required<Omit<api.Rating, 'id'>> { id: number, userid: number, createTime: string }
/**
 * A work grows in stages: it is added without an end, gets its outcome and end when stopped, and
 * ratings after that.
 */
interface Work {
  /** Hard to guess: whoever has the link reads the report. */
  planid: string
  bid: number
  orgCode: string
  by: number
  /** From 1. */
  target: number
  systems: api.System[]
  people: PersonRow[]
  description: string
  start: number
  /**
   * Missing while the job runs; this is the only mark that tells a running work from an ended one.
   */
  end?: number
  /** What the people say at the end; one that the platform ended has none. */
  outcome?: { hasComplete: Id, hasChanged: Id, attach: UploadEntry[], summary: string }
  ratings: Rating[]
}
/** Newest first. */
const works: Work[] = []
/**
 * What a caller supplies; add contributes the planid and the empty ratings.
 */
type Plan = Omit<Work, 'planid' | 'ratings'>
function add(plan: Plan) {
  // Nine random bytes give twelve characters that can stand in a link unchanged.
  const work = { ...plan, planid: randomBytes(9).toString('base64url'), ratings: [] as Rating[] }
  works.unshift(work)
  // The same object goes into both lists, so an end set later shows in both.
  otherWork.push(work)
  return work
}
/**
 * until is only the planned end and goes to the job. The work's own end stays empty until the job
 * calls stopped with the actual time.
 */
function start(plan: Plan, until: number, auto: boolean) {
  const work = add(plan)
  // The job spells the field username, the work userName; person below renames it the other way.
  const people = work.people.map(({ userName, ...person }) => ({ ...person, username: userName }))
  begin({ bid: work.bid, people, start: work.start, end: until, auto, classic: { planid: work.planid, stopped: at => work.end = at } })
}

// What was done before the platform started

const person = (userid: number, orgCode: string): PersonRow => {
  const { username, ...row } = member(userid, orgCode)
  return { ...row, userName: username }
}
/**
 * Describes a made-up job. The first user is the one who began it.
 */
const plan = (bid: number, orgCode: string, target: number, userids: number[], start: number): Plan => {
  // target counts from 1, so as an index it never hits systems[0], and the two systems are always
  // different.
  const chosen = [systems[target]!, systems[0]!]
  return {
    bid, orgCode, by: userids[0]!, target, systems: chosen, people: userids.map(userid => person(userid, orgCode)), start,
    description: `本次服务对【${findBuilding(bid)?.buildingName}】进行了【${purposes[target - 1]}】\n服务涉及到的系统:${chosen.map(({ sysName }) => `${sysName}、`).join('')}`,
  }
}
const comments = ['响应及时，现场整洁。', '', '更换的探测器工作正常，建议下次提前通知物业。', '服务态度好']
function past(bid: number, orgCode: string, target: number, days: number, n: number) {
  // Starts at 12 past an hour from 9 to 14, the given number of days ago.
  const from = new Date(new Date().setHours(9 + n % 6, 12, 0, 0)).getTime() - days * DAY
  // Lasts 55 to 454 minutes: n = 24 gives 888 % 400 = 88, so 143 minutes.
  const work = add({ ...plan(bid, orgCode, target, orgCode === '100005' ? [131, 132] : [103 + n % 4, 108, 112], from), end: from + (55 + n * 37 % 400) * MINUTE })
  // Such a job ended without anybody reporting: it keeps its end but has neither outcome nor
  // ratings.
  if (n % 7 === 5) return
  const photos = ['corridor', 'leak', 'panel'].slice(0, 1 + n % 3).map(picture)
  const summary = n % 6 === 2 ? '本次服务未完成,未更换设备。\n未完成原因：备件缺货，下周到货后继续。' : '本次服务已完成,未更换设备。\n各系统运行正常。'
  work.outcome = { hasComplete: mixed(n % 6 === 2 ? 0 : 1), hasChanged: mixed(n % 4 === 1 ? 1 : 0), attach: photos, summary }
  // n % 3 people rate, with 3 to 5 stars. n = 8 gives 4 and 3 stars, which starsOf turns into 3.5.
  for (const userid of [101, 105].slice(0, n % 3)) {
    work.ratings.push({ id: newId(), userid, starLevel: 5 - (n + userid) % 3, hasAnonym: userid === 105 ? '1' : 0, comment: comments[n % 4]!, createTime: text(new Date(work.end! + 3 * DAY)) })
  }
}
// Counts down because add puts each work in front: the oldest has to go in first.
for (let n = 24; n >= 0; n--) past(211, '100001', 1, 3 + n * 9, n)
for (let n = 3; n >= 0; n--) past(211, '100001', n % 2 ? 2 : 4, 8 + n * 31, n)
for (const bid of [201, 202, 203]) for (let n = 4; n >= 0; n--) past(bid, bid === 202 ? '100001' : '100005', 1 + (n + bid) % 4, 6 + n * 30, n + bid)
// The loops overlap in time, so the list has to be sorted once. lastIn relies on a building's
// first ended work being its latest.
works.sort((a, b) => b.start - a.start)

// These three have no end yet, so the calls for running jobs find them. The last argument but one
// is the planned end: a day, three hours and four hours after loading.
start(plan(208, '100001', 3, [104, 105, 106, 108, 109, 110, 111], Date.now() - 3 * DAY - 25 * MINUTE), Date.now() + DAY, false)
start(plan(215, '100005', 2, [131, 132], Date.now() - 130 * MINUTE), Date.now() + 3 * 60 * MINUTE, true)
start(plan(207, '100001', 1, [101, 105], Date.now() - 57 * MINUTE), Date.now() + 4 * 60 * MINUTE, true)

// Buildings

const known = (bid: Id, who: Who) => knownBuilding(bid, who).bid
const name = (userid: number) => findPerson(userid)?.userName
const teamName = (orgCode: string) => findTeam(orgCode)?.orgName
/**
 * The end is written only when the job stops, so jobOf must run before the filter; otherwise a job
 * past its planned end would be missing.
 */
export function endedWorks(bid: number) {
  jobOf(bid) // ends one that is due
  return works.filter(work => work.bid === bid && work.end)
}
/**
 * Compares the latest classic work with the first finished job of the building and takes the one
 * that ended later. Only a classic one carries its work; a building without either gives
 * undefined.
 */
function lastIn(bid: number) {
  const [work, job] = [endedWorks(bid)[0], finished.find(one => one.bid === bid)]
  return job && job.end > (work?.end ?? 0) ? { isold: 0, end: job.end } : work && { isold: 1, end: work.end!, work }
}
answer(api.buildingList, (query, who) => {
  const found = buildingsOf(teamOf(who).orgCode).filter(({ buildingName = '' }) => buildingName.includes(query.search?.trim() ?? ''))
  return paged(found.map(({ bid, buildingName }): api.BuildingRow => {
    const job = jobOf(bid)
    // Looked up only when nothing is running, so the time shown is the start of the running job or
    // else the end of the last.
    const last = job ? undefined : lastIn(bid)
    // A running job that is not classic has no planid and finds no work, so its row goes without
    // names.
    const work = job ? works.find(({ planid }) => planid === job.classic?.planid) : last?.work
    const time = job?.start ?? last?.end
    // bStatus is 3 while a job runs. A building that was never maintained counts as classic and
    // has no time.
    return {
      bid, buildingName, bStatus: job ? 3 : mixed(0), isold: job ? Number(!!job.classic) : last?.isold ?? 1, wbTime: time ? text(new Date(time)) : null,
      ...job && work && { planid: work.planid }, ...work && { userName: name(work.by), orgName: teamName(work.orgCode) },
    }
  }), query)
})

// For the form that starts a job: it refuses while one is running, and leaves lastTime out if
// there was none.
answer(api.calmBuilding, ({ bid }, who) => {
  const { buildingName, bid: id } = ownBuilding(bid, who)
  if (jobOf(id)) refuse('该建筑正在维保！')
  const last = lastIn(id)
  return { buildingName, ...last && { lastTime: text(new Date(last.end)) } }
})
// A job counts in the year it started. Purposes without jobs are listed too, with 0.
answer(api.yearCounts, ({ bid }, who) => {
  const own = endedWorks(known(bid, who)).filter(work => new Date(work.start).getFullYear() === new Date().getFullYear())
  return purposes.map((targetName, i) => ({ target: mixed(i + 1), targetName, targetCount: own.filter(({ target }) => target === i + 1).length }))
})

// A job

function find({ bid, planid }: { bid: Id, planid: Id }, who: Who) {
  const id = known(bid, who)
  jobOf(id) // ends one that is due
  // The building has to match as well, so a planid alone does not open a job in a building the
  // caller may see.
  return works.find(work => work.bid === id && work.planid === planid) ?? refuse('该维保记录不存在！')
}
/**
 * The building's current job must be this very one; a later job in the same building does not make
 * an old work running again.
 */
function running(key: { bid: Id, planid: Id }, who: Who) {
  const work = find(key, who)
  const job = jobOf(work.bid)
  return job?.classic?.planid === work.planid ? { work, job } : refuse('该维保已结束！')
}
/** Whoever began it, and whoever is in charge of the building for that team. */
function managersOf({ bid, orgCode, by }: Work) {
  const crew = crewOf(findBuilding(bid)!, orgCode)?.people ?? []
  // The set removes the one who began the job if that person is also a manager.
  return [...new Set([by, ...crew.filter(({ roleCode }) => roleCode === 'MANAGER').map(({ userid }) => userid)])]
}

answer(api.runningJob, (key, who) => {
  const { work } = running(key, who)
  return {
    buildingName: findBuilding(work.bid)?.buildingName, userName: name(work.by), orgName: teamName(work.orgCode), orgCode: work.orgCode, startTime: text(new Date(work.start)),
    wbPeoples: work.people, wbManagerPeople: managersOf(work).map(userid => ({ userid: String(userid) })),
  }
})
answer(api.startJob, ({ bid, closeTime, target, wbAccount, wbPeoples = [], wbSystems = [], removeAuto }, who) => {
  const building = ownBuilding(bid, who)
  // A building has one job at a time, so this is checked before start adds a work.
  if (jobOf(building.bid)) refuse('该建筑正在维保，请勿重复开始！')
  // purposes[target - 1] also refuses a target of 0 or one beyond the list.
  if (!purposes[target - 1] || !wbSystems.length || !wbPeoples.length || !wbAccount) refuse('维保信息不完整！')
  start({
    bid: building.bid, orgCode: teamOf(who).orgCode, by: who.person.userid, target,
    systems: wbSystems, people: wbPeoples, description: wbAccount, start: Date.now(),
  }, momentOf(closeTime), same(removeAuto, 1))
  return new Said('维保已开始')
})
answer(api.stopJob, ({ hasComplete, hasChanged, attach = [], content, ...key }, who) => {
  const { work, job } = running(key, who)
  // Managers and everybody who takes part may end the job. same is used because the ids can be
  // numbers or strings.
  if (![...managersOf(work), ...work.people.map(({ userid }) => userid)].some(userid => same(userid, who.person.userid))) refuse('您不能结束本次维保！')
  if (!attach.length) refuse('请上传维保凭证')
  // Stored before the job is ended, so that a work ended by this call never appears without its
  // outcome.
  work.outcome = { hasComplete, hasChanged, attach, summary: content }
  end(job)
  return new Said('维保已结束')
})

// Records

/** The mean of its ratings, in halves. */
export const starsOf = ({ ratings }: Work) => ratings.length ? Math.round(ratings.reduce((sum, { starLevel }) => sum + starLevel, 0) / ratings.length * 2) / 2 : 0
/**
 * Only for ended works: the end is taken as given.
 */
const times = (work: Work) => ({ startTime: text(new Date(work.start)), endTime: text(new Date(work.end!)) })
answer(api.jobs, ({ bid, target, ...query }, who) => paged(endedWorks(known(bid, who)).filter(work => same(work.target, target)).map(work => ({
  planid: work.planid, userName: name(work.by), starLevel: starsOf(work), ...times(work), hasComplete: work.outcome?.hasComplete, orgName: teamName(work.orgCode),
})), query))

/**
 * Opens a job for report, logs and ratings. find has already ended one that is due, so such a job
 * passes.
 */
function findEnded(key: { bid: Id, planid: Id }, who: Who) {
  const work = find(key, who)
  return work.end ? work : refuse('该维保尚未结束！')
}
/**
 * Shared by the app's answer and the web report, so both show the same names and times.
 */
const head = (work: Work): api.JobHead => {
  const { buildingName, address } = findBuilding(work.bid)!
  return { starLevel: starsOf(work), userName: name(work.by), buildingName, wholeAddress: address, ...times(work) }
}
answer(api.jobHead, (key, who) => head(findEnded(key, who)))
answer(api.jobDetail, (key, who) => {
  const { target, systems, people, description, outcome } = findEnded(key, who)
  // attach has to follow the spread, because it replaces the stored photos with those prepared for
  // this caller. Without an outcome the spread adds nothing.
  return { targetName: purposes[target - 1], wbSystems: systems, wbPeoples: people, description, ...outcome, attach: outcome && shown(outcome.attach, who) }
})

/** The alarm host numbers the systems in its own way. */
const hostSystems: Record<number, number> = { 1: 1, 21: 2, 19: 3, 11: 4, 12: 5 }
const acts = [{ firePointStatus: '火警' }, { gangedPointStatus: '启动' }, { firePointStatus: '火警', supervisePointStatus: '反馈' }, { faultPointStatus: '故障' }]
/** What the alarm host heard of its points during a job, by their systems. */
export function logsOf({ bid, start, end = 0, systems }: Work) {
  // Jobs from before the start have no real tests, so entries are made up for them; later jobs
  // show only real ones.
  const before = start < begun
  return systems.map(({ sysCode, sysName }) => {
    // The codes are translated first: system 21 is number 2 at the host.
    const own = pointsOf(bid).filter(({ sysid }) => sysid === hostSystems[sysCode])
    return {
      sysName, optionList: [...new Set(own.map(({ devtypeName }) => devtypeName))].map((nameapp, k) => {
        const pointList = own.filter(({ devtypeName }) => devtypeName === nameapp).flatMap(({ id, pointid, comment }, i): api.JobPoint[] => {
          // Both ends of the job are included. A work without an end has 0 here and so matches no
          // test.
          const test = tests.find(test => same(test.id, id) && test.time >= start && test.time <= end)
          // Without a test, a point is listed only in an old job, for the first two device types
          // and every second point.
          if (!test && !(before && k < 2 && i % 2 === 0)) return []
          // Made-up times spread over the job: with four points in the system, the first lies a
          // fifth of the way in. The divisor is one more than the number of points, so no time
          // reaches the end.
          return [{ hTime: text(new Date(test?.time ?? start + (end - start) * (i + 1) / (own.length + 1))), devnum: pointid, comment, ...acts[test ? 0 : i % 4] }]
        })
        // A type stays in the list with 0 if none of its points reported.
        return { nameapp, pointNum: pointList.length, pointList }
      }),
    }
  })
}
answer(api.systemLogs, (key, who) => logsOf(findEnded(key, who)))

// Ratings: one for each person and job

const rated = ({ bid, planId }: { bid: Id, planId: Id }, who: Who) => {
  // The rating calls spell it planId, the works planid. Going through findEnded means that a
  // running job cannot be rated.
  const work = findEnded({ bid, planid: planId }, who)
  return { work, own: work.ratings.find(({ userid }) => userid === who.person.userid) }
}
// page and limit are taken out so that the rest is just the key. toSorted leaves the stored order
// alone, and an anonymous rating loses its name here, not in storage.
answer(api.ratings, ({ page, limit, ...key }, who) => paged(rated(key, who).work.ratings.toSorted((a, b) => b.createTime.localeCompare(a.createTime))
  .map(({ userid, starLevel, hasAnonym, comment, createTime }) => ({ userName: same(hasAnonym, 1) ? '匿名用户' : name(userid), starLevel, comment, createTime })), { page, limit }))
answer(api.hasRated, (key, who) => ({ hasEvaluate: mixed(rated(key, who).own ? 1 : 0) }))
// hasAnonym is stored as it came, as a string or a number, and is made a number here.
answer(api.ownRating, (key, who) => {
  const { id, starLevel, hasAnonym, comment } = rated(key, who).own ?? refuse('您还没有评价！')
  return { id, starLevel, hasAnonym: Number(hasAnonym), comment }
})
/**
 * Also refuses a missing value, since its comparisons are false.
 */
const stars = (starLevel: number) => starLevel >= 1 && starLevel <= 5 ? starLevel : refuse('请对本次维保评价！')
answer(api.rate, ({ starLevel, hasAnonym, comment, ...key }, who) => {
  const { work, own } = rated(key, who)
  if (own) refuse('您已经评价过了！')
  // stars runs before the push, so a refused rating leaves nothing behind.
  work.ratings.push({ id: newId(), userid: who.person.userid, starLevel: stars(starLevel), hasAnonym, comment, createTime: now() })
})
answer(api.changeRating, ({ id, starLevel, hasAnonym, comment, ...key }, who) => {
  const { own } = rated(key, who)
  // The id must be that of the caller's own rating, so nobody can change another person's.
  if (!own || !same(own.id, id)) refuse('该评价不存在！')
  // The new time moves the rating to the front of the list.
  Object.assign(own, { starLevel: stars(starLevel), hasAnonym, comment, createTime: now() })
})

// What others see

tell(7, ({ orgCode }) => buildingsOf(orgCode).flatMap(({ bid, buildingName }) => {
  const about = (content: string, time: number, more: object) => ({ title: buildingName, subTitle: '维保', content, createTime: text(new Date(time)), bid, ...more })
  return [
    ...jobsOf(bid).map(({ start }) => about('智能维保已开始。', start, { isold: 0, wbstatus: mixed(0) })),
    ...works.filter(work => work.bid === bid).flatMap((work) => {
      // objId leads from the message to the report, and wbstatus tells whether the job has ended.
      const more = { isold: 1, objId: work.planid, wbstatus: work.end ? '2' : '0' }
      const [who, purpose] = [`${teamName(work.orgCode)}${name(work.by)}`, purposes[work.target - 1]]
      // Inside this callback the name hides the module's begun, which is a time.
      const begun = about(`${who}已开始${purpose}。`, work.start, more)
      return work.end ? [about(`${who}的${purpose}已结束，请查看报告并评价。`, work.end, more), begun] : [begun]
    }),
  ]
}))

/**
 * Escapes first and breaks lines second; the other way round, the breaks themselves would be
 * escaped and shown as text.
 */
const plain = (words?: string) => escaped(words).replaceAll('\n', '<br>')
framed.get('/maintainReport', (context) => {
  // There is no signed-in user here: planid and building from the link must both match, and a
  // running job counts as not found.
  const work = works.find(({ bid, planid, end }) => end && planid === context.req.query('planid') && same(bid, context.req.query('bid')))
  if (!work) return context.html(webPage('维护保养记录', '<h1>报告不存在</h1><p>请联系分享人重新发送。</p>'), 404)
  const { buildingName, wholeAddress, startTime, endTime, userName } = head(work)
  const { hours, minutes } = timeBetween(startTime, endTime)!
  // A job that the platform ended has no outcome, so the photos default to none and the summary
  // row is left out below.
  const { hasComplete, hasChanged, attach = [], summary } = work.outcome ?? {}
  const rows = [
    ['操作人员', userName], ['维保地址', wholeAddress], ['维保时间', `${startTime} - ${endTime}`], ['维保用时', `${hours}小时${minutes}分`], ['维保目的', purposes[work.target - 1]],
    ['维保系统', work.systems.map(({ sysName }) => sysName).join('\n')], ['维保人员', work.people.map(({ userName }) => userName).join('、')], ['维保描述', work.description],
    ...work.outcome ? [['服务概况', [...facts(hasComplete, hasChanged), summary].join('\n')]] : [],
  ]
  // The path stands inside an attribute, so its quotes need escaping too.
  const photos = attach.map(({ path }) => `<img src="${escaped(path)}" alt="维保凭证" style="max-width: 100%">`)
  // The labels are fixed words from the rows above; each value goes through plain.
  return context.html(webPage('维护保养记录', `<h1>${plain(buildingName)}</h1>${rows.map(([label, words]) => `<h2>${label}</h2><p>${plain(words)}</p>`).join('')}${photos.join('')}`))
})
