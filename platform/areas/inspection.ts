// Patrols. A building has points, a point has a task a day, week, month, quarter or year, and a task has its record once
// somebody was there. Tasks follow from the calendar whenever somebody asks.
import * as api from '../../src/areas/inspection/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, refuse, Said, type Who } from '../answer.ts'
import { knownBuilding, sumUp } from './buildings.ts'
import { isPassedOn } from './register.ts'
import { isAsked, newId, same } from '../ids.ts'
import { tell } from './messages.ts'
import { shown } from '../pictures.ts'
import { buildingsOf } from '../state.ts'
import { day, MINUTE, now, text } from '../time.ts'

// What is patrolled: items with their parts, and what is checked at each

const parts: Record<string, Record<string, [content: string, stand: string][]>> = {
  消防设施: {
    室内消火栓: [['消火栓箱体完好，水枪水带齐全', '箱门开启灵活，水带接口牢固，水枪、水带、启泵按钮齐全完好。'], ['栓口无渗漏，压力正常', '阀门开启灵活，静水压力不低于0.07MPa。']],
    灭火器箱: [['灭火器压力在绿区', '压力表指针位于绿色区域，筒体无锈蚀，喷管无老化开裂。'], ['箱体周围无遮挡', '1米范围内不堆放物品，标识清晰可见。']],
    防火卷帘: [['卷帘下方无障碍物', '卷帘投影区域内不得停放车辆或堆放物品，地面标线清晰。']],
  },
  安全疏散: {
    疏散通道: [['通道畅通无堆物', '净宽不小于1.4米，不得堆放杂物、停放电动自行车。'], ['应急照明和疏散指示完好', '按下测试按钮应点亮，指示方向与疏散方向一致。']],
    安全出口: [['安全出口未锁闭', '使用期间任何时候均可从内部开启。'], ['常闭式防火门关闭', '闭门器、顺序器完好，门扇能自行关闭。']],
  },
  重点部位: {
    配电间: [['无异味、无异常温升', '接线端子无变色，温度不超过60℃。'], ['无可燃物堆放', '']],
    后厨灶台: [['燃气阀门使用后关闭', '离人断火，每日收工关闭总阀。'], ['排油烟罩无明显油垢', '烟道每60日清洗一次并有记录。']],
  },
}
/**
 * The last number given to a part, counted on across all groups, so the first part is 301 and no
 * two share a number.
 */
let dictionary = 300
/**
 * The order of the properties matters: optiondicid raises the counter before options reads it.
 * Part 301 thus gets the checks 3010 and 3011. With more than ten checks in a part, the numbers
 * would run into those of the next one.
 */
const items: api.ItemEntry[] = Object.entries(parts).map(([name, list], i) => ({
  name, optionDicList: Object.entries(list).map(([optionval, checks]) => ({
    optionval, tagid: i + 1, optiondicid: ++dictionary, options: checks.map(([content, stand], at) => ({ optionid: dictionary * 10 + at, content, stand })),
  })),
}))
/**
 * The parts without their groups, each with its group's name added. Points refer to an entry here
 * by optiondicid.
 */
const allParts = items.flatMap(({ name = '', optionDicList }) => optionDicList!.map(part => ({ ...part, name })))

// Points and their tasks

interface Point { pid: number, bid: number, optiondicid: number, place: string, cycle: number, since: string }
/**
 * Fixed at load, unlike the day(new Date()) used elsewhere. recordOf makes up records only for
 * tasks that began by this day; if it moved on, days on which nobody patrolled would fill
 * themselves.
 */
const START = day(new Date())
/**
 * Counts in calendar days, so a change of clocks cannot shift the result, and Date carries a day
 * of zero or less into the month before.
 */
const ago = (days: number, from = new Date()) => day(new Date(from.getFullYear(), from.getMonth(), from.getDate() - days))
const places = ['1层大堂', '地下一层车库B区', '2层东侧', '3层电梯厅', '4层茶水间', '6层西侧', '8层布草间', '12层东侧走廊', '屋面机房']
/**
 * The first building gets 26 points, building 208 none, the others four to eight. For 201 the pids
 * start at 1501. The first building's last point has part -1, which partOf does not find. Most
 * points are daily; i = 4 is weekly, 7 monthly, 12 quarterly and 21 yearly. From the tenth point
 * on the places repeat with a number, so i = 9 adds 2号位.
 */
const points: Point[] = buildingsOf('100001', 'APP_INSPECTION').concat(buildingsOf('100002'), buildingsOf('100003')).flatMap(({ bid }, at) =>
  Array.from({ length: bid === 208 ? 0 : at ? 4 + at % 5 : 26 }, (_, i) => ({
    pid: (bid - 200) * 100 + 1401 + i, bid, optiondicid: at === 0 && i === 25 ? -1 : Number(allParts[(i + at) % allParts.length]!.optiondicid),
    place: `${places[(i + at) % places.length]}${i >= places.length ? `${Math.floor(i / places.length) + 1}号位` : ''}`,
    cycle: i % 9 === 4 ? 1 : i % 9 === 7 ? 2 : i === 12 ? 3 : i === 21 ? 4 : 0, since: ago(130),
  })))
/** Tags that hang on the wall and are no building's yet. */
const freeTags = new Set([9901, 9902])
/** In 201, for whoever tries the scanner: tags without a task, and with one that has expired. */
const [WITHOUT, EXPIRED] = [1503, 1504]

/**
 * Searches all buildings, so the callers compare the building themselves.
 */
const findPoint = (pid: Id) => points.find(point => same(point.pid, pid))
/**
 * Gives undefined for a point whose part is still open, such as -1; callers must cope with that.
 * The comparison is strict, so points have to keep the number, not a string.
 */
const partOf = ({ optiondicid }: Point) => allParts.find(part => part.optiondicid === optiondicid)

/** The first and the last day of the task that a day belongs to. */
function period(cycle: number, date: Date): [first: Date, last: Date] {
  const [year, month, of] = [date.getFullYear(), date.getMonth(), date.getDate()]
  // Days since Monday are (getDay() + 6) % 7, which makes Sunday 6 and not -1. The result may be
  // zero or negative early in a month; Date then goes back into the previous one.
  const monday = of - (date.getDay() + 6) % 7
  if (cycle === 1) return [new Date(year, month, monday), new Date(year, month, monday + 6)]
  // Cycle 0 is not in the table, so it falls to the single day below.
  const months = { 2: 1, 3: 3, 4: 12 }[cycle]
  if (!months) return [new Date(year, month, of), new Date(year, month, of)]
  // Rounds down to the start of the block: for a quarter, August is month 7, and 7 - 7 % 3 = 6 is
  // July.
  const from = month - month % months
  // Day 0 of the month after the block is the block's last day, whatever the length of the month.
  return [new Date(year, from, 1), new Date(year, from + months, 0)]
}

/**
 * Computed whenever needed and never stored; only its id ties it to a record.
 */
interface Task { id: number, point: Point, first: string, last: string }
/**
 * The id is the pid followed by the eight digits of the first day. All days of one period
 * therefore give the same id, and findTask can take it apart again. It stays exact only for pids
 * below about 90 million, where the product reaches the limit of whole numbers.
 */
function taskAt(point: Point, date: Date): Task {
  const [first, last] = period(point.cycle, date)
  return { id: point.pid * 1e8 + Number(day(first).replaceAll('-', '')), point, first: day(first), last: day(last) }
}
/** The tasks of some points that touch the given days, the newest first. */
function tasksIn(of: Point[], from: string, to: string) {
  const found = new Map<number, Task>()
  // Walks back a day at a time from the end, for at most 400 days. The days are compared as text,
  // which works because year, month and day stand in that order with leading zeros. T00:00 without
  // a zone means local midnight.
  for (let back = 0, date = to; date >= from && back < 400; date = ago(++back, new Date(`${to}T00:00`))) {
    for (const point of of) {
      const task = taskAt(point, new Date(`${date}T00:00`))
      // A longer task turns up on each of its days, and the map keeps it once. A day before the
      // point existed is skipped, yet a week in which the point was added is still found through
      // its later days.
      if (date >= point.since && !found.has(task.id)) found.set(task.id, task)
    }
  }
  return [...found.values()].sort((a, b) => b.first.localeCompare(a.first) || a.point.pid - b.point.pid)
}
/**
 * Rebuilds the task from its id alone. An id that belongs to another building is refused just like
 * an unknown one.
 */
const findTask = (bid: Id, id: Id) => {
  // The reverse of taskAt: dividing by 1e8 leaves the pid, the remainder holds the date. An empty
  // id becomes 0, which is no point.
  const point = findPoint(Math.floor(Number(id) / 1e8))
  const date = String(Number(id) % 1e8).replace(/^(....)(..)(..)$/, '$1-$2-$3')
  return point && same(point.bid, bid) ? taskAt(point, new Date(`${date}T00:00`)) : refuse('该任务不存在！')
}

// Records

interface Found extends Omit<api.DailyFindings, 'pic'> { pic: api.DailyFindings['pic'], saved: number }
const records = new Map<number, Found>()
/**
 * Tasks whose past has been decided, whether or not that gave a record. Without it, a deleted
 * record would be made up again at the next look.
 */
const looked = new Set<number>()
/** The record of a task. Before the start most tasks were done, some of them with a finding. */
function recordOf(task: Task) {
  if (!looked.has(task.id)) {
    looked.add(task.id)
    const { pid, bid, cycle } = task.point
    // A number from 0 to 10 that depends only on the point and the day of the month, so the past
    // looks the same after each start. For pid 1501, the 6th gives 3 (missed) and the 7th gives 5
    // (a finding).
    const chance = (pid * 7 + Number(task.first.slice(8)) * 13) % 11
    // Tasks from before the start are done unless chance is 3. Of those from the start day, only
    // daily ones with a pid like 1501 or 1505 are.
    const done = task.first < START ? chance !== 3 : cycle === 0 && pid % 4 === 1 && pid !== EXPIRED
    const part = partOf(task.point)
    // A point without a part has nothing to check and so gets no record. The second condition
    // keeps every task that begins after the start day empty until somebody saves one.
    if (done && part && task.first <= START) {
      const today = text(new Date(Date.now() - (5 + pid % 40) * MINUTE)).slice(0, 16)
      // On the start day the time lies 5 to 44 minutes before the first look. Earlier ones get an
      // hour from 8 to 16: pid 1501 gives 15:07.
      const at = task.first === START ? today : `${task.first} ${String(8 + pid % 9).padStart(2, '0')}:${String(pid * 7 % 60).padStart(2, '0')}`
      const bad = chance === 5
      // A finding puts result '0' on the first check only, and gather '0' on the whole.
      records.set(task.id, {
        bid, pid, tagName: part.name, partName: part.name, startTime: `${at}:05`, endTime: `${at}:48`, gather: bad ? '0' : '1',
        content: bad ? '已通知物业当场清理，复查后恢复正常。' : '', saved: Date.parse(`${at}:48`.replace(' ', 'T')),
        pic: bad ? [{ path: '/static/img/zixun.png', attachId: task.id }] : [],
        option: part.options!.map(({ optionid, content }, i) => ({ optionid, content, result: bad && !i ? '0' : '1' })),
      })
    }
  }
  return records.get(task.id)
}
/**
 * A record wins, so a task done in time stays 2 after its last day. Without one it is 3 once that
 * day is over, and 0 until then.
 */
const statusOf = (task: Task) => recordOf(task) ? 2 : task.last < day(new Date()) || task.point.pid === EXPIRED ? 3 : 0

/**
 * result appears only with a record. hasSync says whether the record was saved early enough to
 * have been passed on, after which open refuses changes.
 */
const dailyRow = (task: Task): api.DailyRow => {
  const record = recordOf(task)
  const part = partOf(task.point)
  return {
    partDayId: task.id, optionval: part?.optionval ?? '', name: part?.name ?? '待补全点位', place: task.point.place, status: statusOf(task), cycle: task.point.cycle,
    ...record && { result: record.gather }, openTime: `${task.first} 00:00`, closeTime: `${task.last} 23:59`, hasSync: Number(!!record && isPassedOn(task.point.bid, record.saved)),
  }
}
const pointsOf = (bid: Id) => points.filter(point => same(point.bid, bid))

answer(api.dailyList, ({ bid, startDay, endDay, optionId = '', ...query }, who) => {
  const own = pointsOf(knownBuilding(bid, who).bid).filter(point => isAsked(optionId, point.optiondicid))
  const today = day(new Date())
  // The end is capped at today, so tasks that have not begun are never listed.
  return paged(tasksIn(own, startDay, endDay < today ? endDay : today).map(dailyRow), query)
})
// Filtering the dictionary rather than the points gives each part once, in the dictionary's order,
// and leaves out points whose part is open.
answer(api.positions, ({ bid }, who) => {
  const own = new Set(pointsOf(knownBuilding(bid, who).bid).map(({ optiondicid }) => optiondicid))
  return allParts.filter(({ optiondicid }) => own.has(Number(optiondicid))).map(({ optiondicid, optionval }) => ({ optionId: optiondicid!, optionVal: optionval }))
})

// The names come from the record as saved, while optionval, place and the standards come from the
// point as it is now. If the point has since got another part, stand is missing.
answer(api.dailyDetail, ({ bid, partDayId }, who) => {
  knownBuilding(bid, who)
  const task = findTask(bid, partDayId)
  const record = recordOf(task) ?? refuse('该巡检记录不存在！')
  const part = partOf(task.point)
  const { option, pic, content, endTime, tagName, partName, pid } = record
  return {
    pid, tagName, partName, optionval: part?.optionval, place: task.point.place, cycle: task.point.cycle, content, endTime,
    options: option.map(one => ({ ...one, stand: part?.options?.find(({ optionid }) => same(optionid, one.optionid))?.stand })),
    pic: shown(pic, who),
  }
})

/**
 * Replaces the record as a whole. Marking the task as looked at keeps recordOf from putting a
 * made-up record in its place. saved is the server's time, not the time the findings claim, and
 * isPassedOn goes by it.
 */
function save(task: Task, { bid, pid, tagName, partName, content, startTime, endTime, pic, option, gather }: api.DailyFindings) {
  looked.add(task.id)
  records.set(task.id, { bid, pid, tagName, partName, content, startTime, endTime, pic, option, gather, saved: Date.now() })
}
/** The task of a record that can still be changed. */
function open(bid: Id, partDayId: Id, who: Who) {
  knownBuilding(bid, who)
  const task = findTask(bid, partDayId)
  const record = recordOf(task) ?? refuse('该巡检记录不存在！')
  // Changing and deleting both come through here, so neither can touch a record that has been
  // passed on.
  if (isPassedOn(task.point.bid, record.saved)) refuse('该记录已同步至户籍化系统，不能修改！')
  return task
}
answer(api.addDaily, (findings, who) => {
  knownBuilding(findings.bid, who)
  const task = findTask(findings.bid, findings.partDayId ?? '')
  if (statusOf(task) === 3) refuse('该任务已过期！')
  save(task, findings)
  return new Said('巡检记录保存成功')
})
answer(api.editDaily, (findings, who) => save(open(findings.bid, findings.partDayId ?? '', who), findings))
// The id stays in looked, so the task becomes open again, or expired if its last day is over.
answer(api.deleteDaily, ({ bid, partDayId }, who) => {
  records.delete(open(bid, partDayId, who).id)
})

// Points

function show(point: Point): api.PatrolPoint {
  const part = partOf(point)
  // The task of today's period, so a weekly point shows the same task from Monday to Sunday.
  const task = taskAt(point, new Date())
  const { pid, bid, optiondicid, place, cycle } = point
  return {
    bid, pid, place, cycle, pointId: `XJ${pid}`, optiondicid: part ? optiondicid : '-1', tagid: part?.tagid, name: part?.name, tagName: part?.name, optionval: part?.optionval ?? '',
    options: part?.options ?? [], partDayId: pid === WITHOUT ? '' : task.id, partDaystatus: statusOf(task), dueDate: '', encrypt: JSON.stringify({ id: pid }),
    ...pid % 3 === 0 && { NFC: `04:A2:${pid}` },
  }
}
answer(api.pointDetail, ({ bid, pid }, who) => {
  const building = knownBuilding(bid, who)
  const point = findPoint(pid)
  // Comes before showing the point, so another building's point gives away nothing but that it
  // exists.
  if (point && point.bid !== building.bid) refuse('该点位属于其他建筑，请核对！')
  if (point) return show(point)
  // A tag nobody has registered is an answer, not an error: building 0 and part -1.
  if (freeTags.has(Number(pid))) return { bid: 0, pid: Number(pid), optiondicid: -1, encrypt: JSON.stringify({ id: Number(pid) }) }
  refuse('没有找到该巡检点位！')
})
// Points are shown before they are filtered, because the search also covers pointId, which show
// makes: XJ15 finds 1501.
answer(api.pointList, ({ bid, search = '', ...query }, who) => paged(
  pointsOf(knownBuilding(bid, who).bid).map(show).filter(({ pointId, place = '' }) => `${pointId}${place}`.includes(search.trim())), query,
))
answer(api.tagList, () => items)

// One call for two cases: a point of this building is changed, a free tag becomes a new point.
// Everything is checked before anything is stored.
answer(api.bindPoint, ({ bid, pid, place = '', cycle, optiondicid }, who) => {
  const building = knownBuilding(bid, who)
  const part = allParts.find(part => same(part.optiondicid, optiondicid))
  if (!part || !place) refuse('必填项不完整！')
  const point = findPoint(pid)
  if (point && point.bid !== building.bid) refuse('该点位属于其他建筑，请核对！')
  // since stays as it was. Another cycle can move the first day and with it the task's id; records
  // already made remain under the old id.
  if (point) return void Object.assign(point, { place, cycle: Number(cycle), optiondicid: part.optiondicid })
  // delete both tests and takes the tag: it returns false for one that is not free.
  if (!freeTags.delete(Number(pid))) refuse('没有找到该巡检点位！')
  freeTags.add(newId()) // there is always a tag that nobody has registered
  // since is today, so the new point gets no tasks for earlier days.
  points.push({ pid: Number(pid), bid: building.bid, optiondicid: Number(part.optiondicid), place, cycle: Number(cycle), since: day(new Date()) })
})
answer(api.deletePoint, ({ bid, pid }, who) => {
  const building = knownBuilding(bid, who)
  const place = points.findIndex(point => same(point.pid, pid) && point.bid === building.bid)
  if (place < 0) refuse('没有找到该巡检点位！')
  points.splice(place, 1)
  // The tag is free again and can be bound anew, in any building.
  freeTags.add(Number(pid))
})

/** What the tags on the walls say, each with a line on what it is. */
export const tags = (): [text: string, what: string][] => [
  [JSON.stringify({ id: 1502 }), '滨江商务中心A座的巡检点位'],
  [JSON.stringify({ id: 1526 }), '滨江商务中心A座的待补全点位'],
  [JSON.stringify({ id: WITHOUT }), '今天没有任务的点位'],
  [JSON.stringify({ id: EXPIRED }), '任务已过期的点位'],
  [JSON.stringify({ id: 1603 }), '其他建筑（高新区科技孵化园）的点位'],
  [JSON.stringify({ id: [...freeTags].at(-1) }), '尚未登记的标签'],
  ['https://example.com/menu', '与巡检无关的二维码'],
]

// What others ask

/** How many tasks a building has today, and how many of them are done. */
export function patrolled(bid: number) {
  const today = day(new Date())
  // A range of one day finds one task per point, including the weekly and longer ones under way.
  const tasks = tasksIn(pointsOf(bid), today, today)
  return { all: tasks.length, done: tasks.filter(task => recordOf(task)).length }
}
sumUp('dayDetail', (bid) => {
  const { all, done } = patrolled(bid)
  // A building without tasks gives 0 here instead of dividing by zero; 3 of 7 give 43.
  return { isDo: done > 0, completionRates: all && Math.round(done / all * 100) }
})

tell(10, ({ orgCode }) => buildingsOf(orgCode, 'APP_INSPECTION').flatMap(({ bid, buildingName }) => {
  const tasks = tasksIn(pointsOf(bid), ago(20), day(new Date()))
  const findings = tasks.flatMap((task) => {
    const record = recordOf(task)
    // The first failed check stands for the whole task, so a task makes one message at most.
    const bad = record?.option.find(({ result }) => same(result, 0))
    return bad ? [{ title: buildingName, subTitle: '巡检异常', content: `${task.point.place};${partOf(task.point)?.optionval}：${bad.content}`, createTime: record!.endTime, bid, pid: task.point.pid }] : []
  })
  // Eight o'clock today is both the reminder's time and its limit: a task counts as waiting if it
  // has no record or one that ended at eight or later.
  const clock = text(new Date(new Date().setHours(8, 0, 0, 0)))
  /** At that time: who patrols later takes no reminder back. */
  const waiting = tasks.filter(task => task.first === day(new Date()) && statusOf(task) !== 3 && (recordOf(task)?.endTime ?? clock) >= clock).length
  // The reminder appears once eight has passed and something was waiting. The tasks came newest
  // first, so the cut keeps the six latest findings.
  return [
    ...waiting && clock < now() ? [{ title: buildingName, subTitle: '日常巡检', content: `今日还有${waiting}个部位未巡检;请在24:00前完成`, createTime: clock, bid, pid: bid % 2 ? '0' : undefined }] : [],
    ...findings.slice(0, 6),
  ]
}))
