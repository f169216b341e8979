// The health check of a building: worked out of what the other areas know of it, whenever somebody asks. Its score is the
// building's from then on.
import { randomUUID } from 'node:crypto'
import * as api from '../../src/areas/reports/check/api.ts'
import { madeOnce } from '../again.ts'
import { answer, refuse, Said } from '../answer.ts'
import { sendText } from '../codes.ts'
import { escaped, framed, webPage } from '../framed.ts'
import { same } from '../ids.ts'
import { buildingsOf, state, type Building } from '../state.ts'
import { day, DAY, HOUR, text } from '../time.ts'
import { alarms, isUntreated as isBurning } from './alarms.ts'
import { ownBuilding } from './buildings.ts'
import { stateAt } from './devices.ts'
import { monitors, monitorAlarms } from './electrical.ts'
import { cylinders, fans, panels } from './gasfire.ts'
import { patrolled } from './inspection.ts'
import { extinguisherStates } from './extinguisherLedger.ts'
import { finished, otherWork } from './maintenanceIntelligent.ts'
import { tell } from './messages.ts'
import { checkedIn } from './monthlyChecks.ts'
import { isOpen, isUntreated, orders } from './orders.ts'
import { pointsOf } from './points.ts'
import { isUntreated as isIgnored, risks } from './risks.ts'
import { doors, gas, isWrong, shutters } from './sensors.ts'
import { flagOf, pumpAt, readingAt, reportedAt, waterPoints, type Gauge } from './waterPoints.ts'

// Scores

/** Every score that a building has had, with its time; oldest first. */
const scores = new Map<number, { at: number, score: number }[]>()
/** All scores of a building with their times, oldest first: they reach back four months before the start. */
export const scoresOf = (bid: number) => scores.get(bid) ?? []

// Before the start somebody looked every two days; the last of these scores is the one that the building has
for (const { bid, approve, score } of state.buildings) {
  // A stored score of 0 passes this test. A missing or negative one counts as no score, and the
  // building starts with an empty history.
  if (!same(approve, 1) || score == null || score < 0) continue
  scores.set(bid, Array.from({ length: 62 }, (_, i) => {
    const back = 61 - i
    // Taking off the sine at `back` 0 makes the curve start from the building's own score, and
    // `back / 12` lets older scores drift lower. Doubling before rounding and halving after gives
    // steps of a half: 2.4 becomes round(4.8) / 2 = 2.5.
    const wave = Math.round(2 * (6 * Math.sin((back + bid) / 7) - 6 * Math.sin(bid / 7) - back / 12)) / 2
    // Entries lie two days apart, the newest 3 to 7 hours back depending on `bid`. That newest one
    // has `back` 0 and keeps the score unchanged; the others are held between 0 and 100.
    return { at: Date.now() - back * 2 * DAY - (3 + bid % 5) * HOUR, score: Math.min(100, Math.max(0, score + (back ? wave : 0))) }
  }))
}

/** The guarantee against fires holds from 60 on. */
tell(21, ({ orgCode }) => buildingsOf(orgCode).flatMap(({ bid, buildingName }) => scoresOf(bid).flatMap(({ at, score }, i, all) => {
  // The first score has nothing before it and is compared with itself, so it gives no message.
  // Neighbours are compared by index, which is why the list must stay in order of time.
  const before = all[i - 1]?.score ?? score
  // The comparisons bind tighter than `===`, so this asks whether both scores lie on the same side
  // of 60. From 61 to 59.5 there is a message, from 59 to 58 there is none.
  if (before >= 60 === score >= 60) return []
  const content = score >= 60 ? '安全评分达到60分，火灾意外保障已生效。' : '安全评分低于60分，火灾意外保障已暂停。'
  return [{ title: buildingName, subTitle: '守护计划', content, createTime: text(new Date(at)), bid }]
})))

// What is checked

interface Item { fine: string, wrong: string[], what: string, law: string, minor: boolean }
/** Something to look at: where it is `wrong`, that is abnormal; with `minor` worth a reminder. */
const item = (fine: string, wrong: string[], what: string, law: string, minor = false): Item => ({ fine, wrong, what, law, minor })

const control = '《消防控制室通用技术要求》：消防控制室应能随时反映各类消防设施的状态，异常须及时查明并处理。'
const upkeep = '《建筑消防设施的维护管理》：消防设施应保持正常工作状态，发现故障须及时修复，停用期间要有防范措施。'
const door = '《防火门》：防火门平时所处的状态应与其类型相符，火灾时能可靠关闭。'
const damper = '《建筑通风和排烟系统用防火阀门》：排烟设施应随时可用，火灾时能自动动作。'

const place = ({ place, type }: { place: string, type: string }) => place + type
/** The devices of an area in a building; nothing where it has none. */
const own = <One extends { bid: number }>(devices: One[], bid: number) => devices.filter(device => device.bid === bid)

/**
 * Sprinklers (`sysId` 1) and hydrants (`sysId` 2) share these items. A building without such
 * points gets an empty list, which `look` takes to mean that it lacks the system, not that all is
 * well.
 */
function waterSystem(bid: number, sysId: 1 | 2) {
  const points = own(waterPoints, bid).filter(point => point.sysId === sysId)
  const names = (wrong: typeof points) => wrong.map(({ pointDesc }) => pointDesc)
  const gauges = points.filter((point): point is Gauge => ['press', 'level'].includes(point.kind))
  // The test of `kind` both filters and narrows the type for `pumpAt`, whose `powered` and
  // `manual` then stand beside the point that gives the name.
  const pumps = points.flatMap(point => point.kind === 'pump' ? { point, ...pumpAt(point) } : [])
  // A gauge is judged by its reading at its last report, so one that has gone silent keeps
  // counting by that value and also appears as offline. One without any report is not called out
  // of range.
  return points.length ? [
    item('压力、液位均在正常范围', names(gauges.filter(gauge => reportedAt(gauge) && flagOf(gauge, readingAt(gauge, reportedAt(gauge))))), '读数超出正常范围', upkeep),
    item('消防水泵均已上电', names(pumps.filter(({ powered }) => !powered).map(({ point }) => point)), '未上电', upkeep),
    item('消防水泵均处于自动状态', names(pumps.filter(({ manual }) => manual).map(({ point }) => point)), '处于手动状态', control, true),
    item('监测点位均在线', names(points.filter(({ silent }) => silent !== undefined)), '离线', control, true),
  ] : []
}

type System = [sstypeid: number, sstype: string, items: (bid: number) => Item[]]
/**
 * The order here is the order of the systems in the result. The items are functions of the
 * building, so each check works them out afresh.
 */
const systems: System[] = [
  [1, '火灾自动报警系统', (bid) => {
    const points = pointsOf(bid)
    const named = (state: number) => points.filter(point => point.state === state).map(({ comment, devtypeName }) => comment + devtypeName)
    // Faults are taken from open orders, not from the state of the point. One device can have
    // several open orders, so the item below removes equal names before it counts the places.
    const faulty = own(orders, bid).filter(order => order.point && isOpen(order)).map(({ point }) => point!.comment + point!.devtypeName)
    return points.length ? [
      item('火警均已处理', own(alarms, bid).filter(isBurning).map(({ zone }) => zone), '的火警未处理', control),
      item('点位均无故障', [...new Set(faulty)], '故障', upkeep),
      item('没有屏蔽的点位', named(3), '已屏蔽', upkeep, true),
      item('点位信息完整', named(4), '待补全', control, true),
    ] : []
  }],
  [11, '室内外消火栓系统', bid => waterSystem(bid, 2)],
  [12, '自动喷水灭火系统', bid => waterSystem(bid, 1)],
  [13, '气体灭火系统', (bid) => {
    const [boxes, bottles] = [own(panels, bid), own(cylinders, bid)]
    // The panels alone decide whether the building has this system. Mind the directions: a set
    // `gasLevel` is wrong, while for `powerStatus` and `runStatus` it is the unset value that is
    // wrong.
    return boxes.length ? [
      item('钢瓶液位正常', bottles.filter(device => stateAt(device).gasLevel).map(place), '液位过低', upkeep),
      item('控制盘均已上电', boxes.filter(device => !stateAt(device).powerStatus).map(place), '未上电', upkeep),
      item('控制盘均处于自动状态', boxes.filter(device => !stateAt(device).runStatus).map(place), '处于手动状态', control, true),
    ] : []
  }],
  [18, '防烟排烟系统', (bid) => {
    const devices = own(fans, bid)
    // A fan that has no power and is not on automatic appears in both items, and so costs 2 points
    // and another half.
    return devices.length ? [
      item('风机均已上电', devices.filter(device => !stateAt(device).power).map(place), '未上电', damper),
      item('风机均处于自动状态', devices.filter(device => !stateAt(device).auto).map(place), '处于手动状态', damper, true),
    ] : []
  }],
  [19, '防火卷帘系统', (bid) => {
    const [leaves, curtains] = [own(doors, bid), own(shutters, bid)]
    // The doors decide whether the system is listed, even though shutters are checked too. For a
    // shutter a set `powerStatus` means trouble, the opposite of the gas panels above.
    return leaves.length ? [
      item('防火门开闭状态正常', leaves.filter(isWrong).map(place), '开闭状态不正确', door),
      item('防火卷帘状态正常', curtains.filter(device => stateAt(device).powerStatus || stateAt(device).faultStatus).map(place), '断电或故障', door),
    ] : []
  }],
  [2, '电气火灾监控系统', (bid) => {
    const devices = own(monitors, bid)
    return devices.length ? [
      item('没有电气火灾报警', devices.filter(device => monitorAlarms(device).length).map(place), '报警', upkeep),
      item('监控探测器均在线', devices.filter(({ silent }) => silent !== undefined).map(place), '离线', control, true),
    ] : []
  }],
  [3, '可燃气体探测系统', (bid) => {
    const devices = own(gas, bid)
    // A reading equal to the limit already counts as an alarm.
    return devices.length ? [
      item('没有可燃气体报警', devices.filter(device => stateAt(device).value >= device.limit).map(place), '报警', upkeep),
      item('探测器均在线', devices.filter(({ silent }) => silent !== undefined).map(place), '离线', control, true),
    ] : []
  }],
  [4, '灭火器', (bid) => {
    const devices = extinguisherStates(bid)
    const named = (fits: (state: typeof devices[number]['state']) => unknown) => devices.filter(({ state }) => fits(state)).map(({ name }) => name)
    // The numbers differ by field: 3 is past the end for `lifeCycleState`, but 2 is overdue for
    // `fillingState` and `checkState`; 1 means soon for all three. One extinguisher can appear
    // under several items.
    return devices.length ? [
      item('均在使用年限内', named(({ lifeCycleState }) => lifeCycleState === 3), '已超过使用年限', upkeep),
      item('充剂、检查均未逾期', named(({ fillingState, checkState }) => fillingState === 2 || checkState === 2), '充剂或检查已逾期', upkeep),
      item('检查结果均为正常', named(({ deviceState }) => deviceState), '检查不合格', upkeep),
      item('近期没有到期的灭火器', named(({ lifeCycleState, fillingState, checkState }) => lifeCycleState === 1 || fillingState === 1 || checkState === 1), '即将到期', upkeep, true),
    ] : []
  }],
  [5, '消防安全管理', (bid) => {
    // `isIgnored` is the risks' own `isUntreated` under another name: it picks status 0, not the
    // dangers that somebody chose to ignore. Dangers precede orders, so a remark quotes a danger
    // first where there is one.
    const open = [...own(risks, bid).filter(isIgnored), ...own(orders, bid).filter(isUntreated)].map(({ comment }) => `“${comment}”`)
    // Starting from day 1 avoids a spill into the next month on the 31st, and in January month -1
    // becomes December of the year before.
    const lastMonth = day(new Date(new Date().getFullYear(), new Date().getMonth() - 1, 1)).slice(0, 7)
    const { all, done } = patrolled(bid)
    // A job without an end is still running and counts as of now. 92 days is the longest that
    // three months in a row can last.
    const worked = [...finished, ...otherWork].some(job => job.bid === bid && (job.end ?? Date.now()) > Date.now() - 92 * DAY)
    // These four items exist for every building, so the total is never zero. Where there is
    // nothing to patrol, `all` is not above `done` and that item passes.
    return [
      item('隐患和故障均有人处理', open, '无人处理', upkeep),
      item('上月防火检查已完成', checkedIn(bid, lastMonth) ? [] : [`${Number(lastMonth.slice(5))}月`], '防火检查未完成', upkeep),
      item('今日巡检已完成', all > done ? [`今日${all - done}个部位`] : [], '尚未巡检', upkeep, true),
      item('三个月内有维保记录', worked ? [] : ['近三个月'], '没有维保记录', upkeep, true),
    ]
  }],
]

/**
 * Works out the result without storing it; the caller keeps it. Systems with an empty list are
 * dropped before the sums, so they change neither the totals nor the score.
 */
function look(bid: number) {
  const found = systems.flatMap(([sstypeid, sstype, items]) => {
    const all = items(bid)
    if (!all.length) return []
    // The remark names the first place and the number of all of them, the first included: A, B and
    // C with “离线” give “A等3处离线”.
    const written = (status: string, fits: (item: Item) => unknown): api.CheckItem[] => all.filter(fits).map(({ fine, wrong, what, law }) => ({
      status, law, remark: wrong.length ? `${wrong[0]}${wrong.length > 1 ? `等${wrong.length}处` : ''}${what}` : fine,
    }))
    // Each item fits exactly one of the three tests, so the three counts add up to `totalNum`.
    const [bad, soon, normalItemList] = [written('fail', one => one.wrong.length && !one.minor), written('prompt', one => one.wrong.length && one.minor), written('pass', one => !one.wrong.length)]
    // Failures stand before reminders. A system with nothing but reminders still has entries here
    // and is therefore listed among the abnormal ones.
    return [{ sstypeid, sstype, totalNum: all.length, normalNum: normalItemList.length, abnormalTerm: bad.length, remindNum: soon.length, abnormalItemList: [...bad, ...soon], normalItemList }]
  })
  const sum = (field: 'totalNum' | 'normalNum' | 'abnormalTerm' | 'remindNum') => found.reduce((all, system) => all + system[field], 0)
  const [abnormalTerm, remindNum] = [sum('abnormalTerm'), sum('remindNum')]
  // An item costs the same however many places it names: 3 failures and 2 reminders give 100 - 6 -
  // 1 = 93. The score stops at 0.
  return {
    score: Math.max(0, 100 - 2 * abnormalTerm - .5 * remindNum), totalNum: sum('totalNum'), normalNum: sum('normalNum'), abnormalTerm, remindNum,
    sysList: found.map(({ sstypeid, totalNum }) => ({ sstypeid, totalNum })),
    abnormalSysList: found.filter(({ abnormalItemList }) => abnormalItemList.length), normalSysList: found.filter(({ abnormalItemList }) => !abnormalItemList.length),
  }
}

/** What was found, by the id of the check: whoever has the link reads it. */
const checks = new Map<string, { building: Building, at: number, result: ReturnType<typeof look> }>()
answer(api.checkBuilding, ({ bid }, who) => {
  const building = ownBuilding(bid, who)
  if (!same(building.approve, 1)) refuse('该建筑未认证，无法体检！')
  // The time is taken once, so the report and the entry in `scores` agree on it.
  const [uid, at, result] = [randomUUID(), Date.now(), look(building.bid)]
  checks.set(uid, { building, at, result })
  building.score = result.score
  // `scoresOf` returns a fresh empty list for a building without scores, and pushing to that would
  // be lost; hence a new list is set. Appending keeps the oldest first, on which the messages and
  // the monthly course rely.
  scores.set(building.bid, [...scoresOf(building.bid), { at, score: result.score }])
  return { uid, ...result }
})

// The result for others

/** The text messages that told of a check. */
export const notices: { bid: number, at: number }[] = []
answer(api.noticeCheck, (sent, who) => {
  const { reportURL = '', phone, userName } = sent
  // The id is cut out of the link: “…?bid=201&uid=abc” gives “abc”. Without a question mark just
  // the last character is left, no `uid` is found, and the empty id is refused below.
  const uid = new URLSearchParams(reportURL.slice(reportURL.indexOf('?'))).get('uid') ?? ''
  const { building, result } = checks.get(uid) ?? refuse('该体检结果不存在，请重新体检！')
  ownBuilding(building.bid, who)
  // Members whose `userid` matches no known person drop out here instead of leaving a gap.
  const people = building.teams.flatMap(({ people }) => people).flatMap(({ userid }) => state.people.find(person => person.userid === userid) ?? [])
  if (!people.some(person => person.phone === phone)) refuse('该人员不在此建筑的团队中！')
  // The text goes out before its notice is kept, so a failure in sending leaves no notice behind.
  // The monthly report counts these notices as its text messages.
  madeOnce(notices, sent, who, () => {
    // The link is built anew from the stored building and id; the one that was sent in serves just
    // to find the check.
    sendText(phone, `${building.buildingName}体检发现${result.abnormalTerm}项异常，请尽快处理：${who.origin}/firerisk?bid=${building.bid}&uid=${uid}`)
    const notice = { bid: building.bid, at: Date.now() }
    notices.push(notice)
    return notice
  })
  return new Said(`已通知${userName}`)
})

/**
 * Remarks can quote what people typed about a danger, so they must be escaped before they go into
 * the page.
 */
const listed = (items: api.CheckItem[]) => items.map(({ remark, law }) => `<li>${escaped(remark)}<br><small>${escaped(law)}</small></li>`).join('')
framed.get('/firerisk', (context) => {
  const check = checks.get(context.req.query('uid') ?? '')
  // The id and the building in the link must belong together; otherwise the page answers as if
  // there were no such check.
  if (!check || !same(check.building.bid, context.req.query('bid'))) return context.html(webPage('体检报告', '<h1>该体检报告不存在</h1>'), 404)
  const { building, at, result } = check
  // The findings are those stored at the time of the check, not the present state. Systems without
  // failures or reminders are left out.
  return context.html(webPage('体检报告', `
    <h1>${escaped(building.buildingName)}</h1>
    <p>${text(new Date(at))}，消防评分${result.score}分。共体检${result.totalNum}项，${result.abnormalTerm}项异常，${result.remindNum}项提醒。</p>
    ${result.abnormalSysList.map(({ sstype, abnormalItemList }) => `<h2>${escaped(sstype)}</h2><ol>${listed(abnormalItemList)}</ol>`).join('')}`))
})
