// The monthly reports of the buildings, worked out of what the other areas have kept of a month whenever somebody asks.
import { Hono } from 'hono'
import * as api from '../../src/areas/reports/monthly/api.ts'
import { purposes } from '../../src/areas/maintenance/classic/parts/systems.ts'
import type { Id } from '../../src/core/request.ts'
import { answer } from '../answer.ts'
import { escaped, framed, webPage } from '../framed.ts'
import { same } from '../ids.ts'
import { buildingsOf, findBuilding, type Building } from '../state.ts'
import { DAY, MINUTE, momentOf, text } from '../time.ts'
import { alarms } from './alarms.ts'
import { ownBuilding } from './buildings.ts'
import { notices, scoresOf } from './reportCheck.ts'
import { finished, tests } from './maintenanceIntelligent.ts'
import { endedWorks, logsOf, starsOf } from './maintenanceClassic.ts'
import { allSystems } from './maintenancePlan.ts'
import { countTold, tell } from './messages.ts'
import { emergencyCalls, endOf, isOpen, orders, type Order } from './orders.ts'
import { pointsOf } from './points.ts'
import { waterBetween, waterPoints } from './waterPoints.ts'

/** A month, up to the present moment. */
interface Month { from: number, until: number }
/**
 * `month` counts from 0 and may run over either end, as `Date` carries it into the next or
 * previous year: month -1 of 2024 is December 2023. For the running month `until` is the moment of
 * the call.
 */
function monthOf(year: number, month: number): Month {
  return { from: new Date(year, month, 1).getTime(), until: Math.min(Date.now(), new Date(year, month + 1, 1).getTime()) }
}
/**
 * The month before is always whole, even when `month` is the running one and has just a few days.
 */
const before = ({ from }: Month) => monthOf(new Date(from).getFullYear(), new Date(from).getMonth() - 1)
const back = (months: number) => monthOf(new Date().getFullYear(), new Date().getMonth() - months)
/**
 * The start belongs to the month and the end does not, so a time on the border falls into one
 * month, not two. A time that is NaN lies in none.
 */
const within = ({ from, until }: Month, time: number | Date) => Number(time) >= from && Number(time) < until
/**
 * A day that has begun gets its own entry, cut off at `until`: nine and a half days give ten
 * entries, the last of them half a day long.
 */
const days = ({ from, until }: Month) => Array.from({ length: Math.ceil((until - from) / DAY) }, (_, i) => (
  { label: String(i + 1), from: from + i * DAY, until: Math.min(until, from + (i + 1) * DAY) }
))

const sum = (values: number[]) => values.reduce((all, value) => all + value, 0)
/**
 * No values give 0 instead of NaN, so a figure of 0 can also mean that there was nothing to
 * average. Otherwise one decimal is kept: 1, 2 and 2 give 1.7.
 */
const mean = (values: number[]) => values.length ? Number((sum(values) / values.length).toFixed(1)) : 0
/** Groups of three and more, the largest first. */
const frequent = <One>(all: One[], key: (one: One) => string | undefined) =>
  [...new Set(all.flatMap(one => key(one) ?? []))].map(id => all.filter(one => key(one) === id)).filter(({ length }) => length > 2).sort((a, b) => b.length - a.length)

// The topics

const monitored = ({ teams }: Building) => teams[0]?.orgCode === '100002'
/** For each day: the share of the points without an open fault, or the last score. */
function course(building: Building, month: Month): api.Point[] {
  if (!monitored(building)) {
    return days(month).flatMap(({ label, ...one }) => {
      // This needs the scores oldest first: after 80 in the morning and 85 at noon, the day shows
      // 85. Days without a check are left out, so the course can have gaps.
      const last = scoresOf(building.bid).findLast(({ at }) => within(one, at))
      return last ? [{ pumpDate: label, rateCount: last.score }] : []
    })
  }
  // Both ways to a report go through `find`, which turns away buildings without points, so the
  // division below is never by zero.
  const count = pointsOf(building.bid).length
  const faults = orders.filter(({ bid, point }) => point && bid === building.bid)
  return days(month).map(({ label, until }) => {
    // What counts is the end of the day: a fault reported on Monday and repaired on Wednesday
    // lowers Monday and Tuesday, but not Wednesday. The set counts a point once, however many
    // orders it has.
    const open = new Set(faults.filter(order => order.reported.getTime() < until && (isOpen(order) || endOf(order).getTime() >= until)).map(({ point }) => point))
    // With 200 points and 3 of them open this is 98.5.
    return { pumpDate: label, rateCount: Number((100 * (1 - open.size / count)).toFixed(1)) }
  })
}

/** When orders came to this end in a month. */
const came = (own: Order[], month: Month, flowStatus: number) => own.filter(order => order.flowStatus === flowStatus && within(month, endOf(order)))
/**
 * Minutes from the report to the end of the order: 30 and 45 have the mean 37.5, shown as 38.
 * Without orders it is 0.
 */
const repairTime = (repaired: Order[]) => Math.round(mean(repaired.map(order => (endOf(order).getTime() - order.reported.getTime()) / MINUTE)))
/**
 * The first step with a status above 2 settles the alarm, and its time and executor stand for the
 * decision. There is none while nobody has settled it.
 */
const decided = (alarm: typeof alarms[number]) => alarm.flow.find(({ flowStatus }) => Number(flowStatus) > 2)

/** All jobs that ended in a month. */
function jobsIn({ bid }: Building, month: Month) {
  // Both kinds of job are brought into one shape, so that the figures need not tell them apart.
  // `target` counts from 1, hence the -1. A job without ratings keeps `stars` undefined, which
  // leaves it out of the average instead of counting as 0.
  const classic = endedWorks(bid).map(work => ({
    start: work.start, end: work.end!, target: purposes[work.target - 1]!, systems: work.systems.map(({ sysName = '' }) => sysName),
    changed: same(work.outcome?.hasChanged, 1), points: sum(logsOf(work).flatMap(({ optionList }) => optionList.map(({ pointNum }) => pointNum))),
    stars: work.ratings.length ? starsOf(work) : undefined,
  }))
  // `points` counts tests made during the job, so a point tested twice counts twice. The system is
  // read from the third part of a result's key without its first and last characters: “a-b-[12]”
  // would give “12”.
  const intelligent = finished.filter(job => job.bid === bid).map(({ start, end, results }) => ({
    start, end, target: '智能维保', changed: false, stars: undefined,
    points: tests.filter(({ id, time }) => time >= start && time < end && pointsOf(bid).some(point => same(point.id, id))).length,
    systems: allSystems.filter(({ sysid }) => [...results.keys()].some(id => id.split('-')[2]!.slice(1, -1) === String(sysid))).map(({ sysName = '' }) => sysName),
  }))
  // A job belongs to the month in which it ended, even if it began earlier.
  return [...classic, ...intelligent].filter(({ end }) => within(month, end)).sort((a, b) => a.start - b.start).map((job) => {
    // Fires and faults are counted over the whole job, including days before the month.
    const during = { from: job.start, until: job.end }
    return {
      ...job,
      fires: alarms.filter(alarm => alarm.bid === bid && within(during, momentOf(alarm.firstTime))).length,
      faults: orders.filter(order => order.bid === bid && within(during, order.reported)).length,
    }
  })
}
/**
 * Names keep the order in which they first appear: a, b, a gives a with 2 and b with 1.
 */
const counted = (names: string[]) => [...new Set(names)].map(name => ({ name, count: names.filter(other => other === name).length }))

/**
 * The keys are the file names in the address, without “.json”, and the type demands a function for
 * each file of the api. The page and `basisInfo` call the same functions, so their figures agree
 * with the files.
 */
const files: { [Name in keyof api.Files]: (building: Building, month: Month) => api.Files[Name] } = {
  basisInfo(building, month) {
    const points = monitored(building) ? course(building, month) : []
    // A running month ends at the moment `monthOf` was called, which is slightly past by now; the
    // minute of margin keeps it from being taken for a finished one. A finished month gets a time
    // eight hours after its end.
    return { basisData: {
      buildingName: building.buildingName, execTime: month.until < Date.now() - MINUTE ? text(new Date(month.until + 8 * 60 * MINUTE)) : undefined,
      rateCount: points.length ? mean(points.map(({ rateCount }) => Number(rateCount))) : undefined,
      finishFinish: files.fireInfo(building, month).basisData!.currentFinish, maintainCount: jobsIn(building, month).length,
    } }
  },
  facilityInfo(building, month) {
    const [lastMonth, thisMonth] = [course(building, before(month)), course(building, month)]
    // `map` loses the fact that there are two lists, hence the cast.
    const [last, values] = [lastMonth, thisMonth].map(points => points.map(({ rateCount }) => Number(rateCount))) as [number[], number[]]
    // Both means are already rounded to one decimal, so smaller differences count as no change.
    // Below, `judge` is 1 for a rise, 2 for a fall and 0 for neither.
    const change = mean(values) - mean(last)
    // The 0 within `Math.max` covers an empty month, which would otherwise give -Infinity. The
    // lowest value needs a test instead, since a 0 among its values would always win.
    return { lastMonth, thisMonth, basisData: {
      isScore: monitored(building) ? '1' : '0', maxCount: Math.max(0, ...values), minCount: values.length ? Math.min(...values) : 0, avgCount: mean(values), judge: change ? change > 0 ? 1 : 2 : 0,
    } }
  },
  faultInfo({ bid }, month) {
    const own = orders.filter(order => order.bid === bid)
    const reported = own.filter(order => within(month, order.reported))
    // Faults count by the time of their report, the three outcomes by the time of their end. A
    // month can thus show more repairs than new faults.
    const totals = (of: Month) => [{
      faultCount: own.filter(order => within(of, order.reported)).length, ignoreCount: came(own, of, 4).length, resetCount: came(own, of, 5).length, repairedCount: came(own, of, 6).length,
    }]
    // Orders without a device have no key and drop out, so each group below is sure to have a
    // `point`.
    const often = frequent(reported, ({ point }) => point?.pointid)
    return { lastMonth: totals(before(month)), thisMonth: totals(month), basisData: {
      currentFault: reported.length, currentSys: reported.filter(({ point }) => point).length, currentPerson: reported.filter(({ point }) => !point).length, currentFrequent: often.length,
      currentRepaired: came(own, month, 6).length, currentAvgDuration: repairTime(came(own, month, 6)), prevAvgDuration: repairTime(came(own, before(month), 6)),
    }, listData: often.map(same => ({ devnum: same[0]!.point!.pointid, comment: same[0]!.point!.comment, devtype: same[0]!.point!.devtypeName, faultCount: same.length, remark: '建议更换' })) }
  },
  fireInfo({ bid }, month) {
    const own = alarms.filter(alarm => alarm.bid === bid)
    const reported = (of: Month) => own.filter(({ firstTime }) => within(of, momentOf(firstTime)))
    // The outcome counts in the month of the decision, not of the alarm: one from the last evening
    // of March that is settled in April belongs to April here.
    const ends = (of: Month, ...states: number[]) => own.filter(alarm => states.includes(alarm.flowStatus) && within(of, momentOf(decided(alarm)?.logTime)))
    // `personCount` includes the alarms of `distortCount`, and `totalCount` goes by the time of
    // the report, so these figures do not add up to one another.
    const totals = (of: Month) => [{ totalCount: reported(of).length, distortCount: ends(of, 4).length, sysCount: ends(of, 5).length, personCount: ends(of, 3, 4).length }]
    const handled = ends(month, 3, 4)
    // An alarm can hold several points, and each is counted for itself. Points that the building
    // does not have get no key and are left out.
    const often = frequent(reported(month).flatMap(({ points }) => points), ({ pid }) => pointsOf(bid).some(point => same(point.pid, pid)) ? String(pid) : undefined)
    // The average time runs from the first signal to the decision and covers statuses 3 and 4, not
    // 5.
    return { lastMonth: totals(before(month)), thisMonth: totals(month), basisData: {
      currentReport: reported(month).length, currentFinish: ends(month, 3).length, currentPerson: handled.length, currentSys: ends(month, 5).length, currentFrequent: often.length,
      currentTime: Math.round(mean(handled.map(alarm => (momentOf(decided(alarm)?.logTime) - momentOf(alarm.firstTime)) / MINUTE))),
    }, listData: often.map(same => ({ devnum: same[0]!.devNum, comment: same[0]!.pointDesc, fireCount: same.length })) }
  },
  waterInfo({ bid }, month) {
    const { starts, manualMinutes, outOfRange } = waterBetween(bid, month.from, month.until)
    // Level gauges are left out, so `abnormal` and the list below speak of pressure alone.
    const gauges = outOfRange.filter(({ kind }) => kind === 'press')
    return {
      waterPumpTotal: waterPoints.filter(point => point.bid === bid && point.kind === 'pump').length,
      basisData: { statusCount: manualMinutes, startCount: starts.length, abnormal: gauges.length },
      thisMonth: days(month).map(({ label, ...one }) => ({ pumpDate: label, pumpCount: starts.filter(time => within(one, time)).length })),
      listData: gauges.map(({ pid, pointDesc, devTypeName, sysId }) => ({ pointid: pid, comment: pointDesc, devtype: devTypeName, sysname: sysId === 1 ? '自动喷水灭火系统' : '消火栓系统' })),
    }
  },
  maintainInfo(building, month) {
    const jobs = jobsIn(building, month)
    // Jobs that overlap each count the same alarm, so these sums can exceed the alarms of the
    // month. The average grade covers rated jobs.
    return { basisData: {
      num: jobs.length, changeCount: jobs.filter(({ changed }) => changed).length, fireCount: sum(jobs.map(({ fires }) => fires)), faultCount: sum(jobs.map(({ faults }) => faults)),
      avgGrade: mean(jobs.flatMap(({ stars }) => stars ?? [])),
      target: counted(jobs.map(({ target }) => target)).map(({ name, count }) => ({ targetName: name, targetCount: count })),
      sysDev: counted(jobs.flatMap(({ systems }) => systems)).map(({ name, count }) => ({ sysName: name, sysCount: count })),
    }, listData: jobs.map(({ start, end, target, points, fires, faults, stars }) => ({
      startTime: text(new Date(start)), endTime: text(new Date(end)), targetName: target, pointCount: points, fireCount: fires, faultCount: faults, starLevel: stars,
    })) }
  },
  workInfo({ bid }, month) {
    const CLOUD = '消防云平台'
    // Each alarm gives at most one name, that of whoever settled it in this month. Status 5 is
    // left out, as `fireInfo` counts it for the system.
    const fires = alarms.flatMap((alarm) => {
      const step = alarm.bid === bid && alarm.flowStatus !== 5 ? decided(alarm) : undefined
      return step && within(month, momentOf(step.logTime)) ? [step.executor!] : []
    })
    // Somebody with three steps in one order counts once for it, but two people in one order count
    // once each. The total of faults can therefore be higher than the number of orders.
    const faults = orders.filter(order => order.bid === bid).flatMap(({ flow }) => {
      const byPeople = flow.filter(step => step.executor !== CLOUD && within(month, step.time))
      return [...new Set(byPeople.map(({ executor }) => executor))]
    })
    // Whoever worked on just one of the two kinds is listed as well, with 0 for the other.
    const listData = [...new Set([...fires, ...faults])].map((userName) => {
      const count = (names: string[]) => names.filter(name => name === userName).length
      return { userName, fireCount: count(fires), faultCount: count(faults) }
    })
    return { basisData: { peopleCount: listData.length, fireCount: fires.length, faultCount: faults.length }, listData }
  },
  serviceInfo: ({ bid }, month) => ({ basisData: {
    pushCount: countTold(bid, text(new Date(month.from)), text(new Date(month.until))), smsCount: notices.filter(notice => notice.bid === bid && within(month, notice.at)).length,
    voiceCount: emergencyCalls.filter(call => call.bid === bid && within(month, call.time)).length, serveCount: 0,
  } }),
}

// Who reads them

const PUBLISHED = 3
/**
 * The first day of the month, such as “2024-03-01”, also serves as the name of a report: the list
 * and the messages hand it out, and `find` compares with its beginning.
 */
const dayOf = ({ from }: Month) => text(new Date(from)).slice(0, 10)
const published = ({ until }: Month) => text(new Date(until + 8 * 60 * MINUTE))
/**
 * How many months back each finished report lies: 1, 2 and 3. The running month would be 0 and is
 * neither listed nor announced.
 */
const complete = Array.from({ length: PUBLISHED }, (_, i) => i + 1)
const hasReports = ({ bid }: Building) => pointsOf(bid).length > 0

answer(api.reports, ({ bid, years }, who) => {
  const building = ownBuilding(bid, who)
  return hasReports(building) ? complete.map(back).filter(month => dayOf(month).startsWith(String(years))).map(month => ({ bid: building.bid, time: dayOf(month), execTime: published(month) })) : []
})
tell(8, ({ orgCode }) => buildingsOf(orgCode).filter(hasReports).flatMap(({ bid, buildingName }) => complete.map(back).map(month => ({
  title: buildingName, subTitle: '消防安全月报', content: `${Number(dayOf(month).slice(5, 7))}月的消防安全月报已生成。`, createTime: published(month), bid, target: dayOf(month),
}))))

/** The month of a report, also the running one; nothing where there is none. */
function find(year = '', month = '', bid: Id = '') {
  const building = findBuilding(bid)
  // The month needs two digits, “03” and not “3”, and the closing dash keeps “2024-1” from
  // matching October. The added 0 makes the running month readable to whoever asks for it.
  const period = [0, ...complete].map(back).find(one => dayOf(one).startsWith(`${year}-${month}-`))
  return building && hasReports(building) && period ? { building, period } : undefined
}
/** The files take no login. */
export const reportFiles = new Hono()
reportFiles.get(`${api.REPORTS}/:year/:month/:bid/:file`, (context) => {
  const { year, month, bid, file } = context.req.param()
  const name = file.replace('.json', '')
  // `Object.hasOwn` keeps inherited names such as “toString” from passing as a file.
  const found = Object.hasOwn(files, name) && find(year, month, bid)
  // The 404 stands in the body alone; the response itself goes out with status 200.
  return context.json(found ? { code: 200, msg: '', data: files[name as keyof api.Files](found.building, found.period) } : { code: 404, msg: '该月报不存在！', data: null })
})

framed.get('/monthlydetails', (context) => {
  // The date comes as “2024/03”. If it is missing or has no slash, no month matches and the page
  // answers with 404.
  const [year, month] = (context.req.query('shareDate') ?? '').split('/')
  const found = find(year, month, context.req.query('Bid'))
  if (!found) return context.html(webPage('消防安全月报', '<h1>该月报不存在</h1>'), 404)
  const { building, period } = found
  const { basisData: fires } = files.fireInfo(building, period)
  const { basisData: faults } = files.faultInfo(building, period)
  const { basisData: jobs } = files.maintainInfo(building, period)
  const { basisData: water } = files.waterInfo(building, period)
  return context.html(webPage('消防安全月报', `
    <h1>${escaped(building.buildingName)}</h1><p>${escaped(year)}年${escaped(month)}月 消防安全报表</p>
    <h2>火警</h2><p>上报火警${fires!.currentReport}起，确认${fires!.currentFinish}起。</p>
    <h2>故障</h2><p>发现故障${faults!.currentFault}起，完成维修${faults!.currentRepaired}起。</p>
    <h2>水系统</h2><p>启泵${water!.startCount}次，压力异常点位${water!.abnormal}个。</p>
    <h2>维保</h2><p>完成维保${jobs!.num}次。</p>`))
})
