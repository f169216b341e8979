// Fire alarms. Each is one record, from which the lists, the counts, the statistics and the messages all follow.
import * as api from '../../src/areas/alarms/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, refuse, teamOf, type Who } from '../answer.ts'
import { countOpenItems } from './appBuildings.ts'
import { sumUp, isKnown } from './buildings.ts'
import { tell } from './messages.ts'
import { allPoints, type Point } from './points.ts'
import { mixed, same } from '../ids.ts'
import { buildingsOf, findBuilding, findPerson } from '../state.ts'
import { ago, lastDays, now } from '../time.ts'
import { distort, type EventKey, type FlowStep, processDetail, processed } from '../../src/shared/api.ts'

interface Alarm {
  id: number
  bid: number
  zone: string
  level: 1 | 2 | 3
  firstTime: string
  lastTime: string
  /** 0 to 2 nobody has decided, 3 a real fire, 4 a false alarm, 5 reset. */
  flowStatus: number
  /** Newest first. */
  flow: FlowStep[]
  points: api.AlarmPoint[]
}

/** Newest first. */
export const alarms: Alarm[] = []
export const isUntreated = ({ flowStatus }: Alarm) => flowStatus < 3
const untreatedIn = (bid: Id) => alarms.filter(alarm => isUntreated(alarm) && same(alarm.bid, bid)).length
const findAlarm = ({ bid, id }: EventKey) => alarms.find(alarm => same(alarm.id, id) && same(alarm.bid, bid))
/** The alarms of a team's buildings, or of one of them; -1 means all. */
function alarmsOf(orgCode: Id, bid: Id = -1) {
  const own = buildingsOf(orgCode, 'APP_FIRE').filter(building => same(bid, -1) || same(bid, building.bid))
  return alarms.filter(alarm => own.some(building => building.bid === alarm.bid))
}

// What rings

const devices: [devName: string, devType: number][] = [['光电感烟火灾探测器', 100], ['感温火灾探测器', 300], ['手动火灾报警按钮', 200], ['点型感烟探测器', 100], ['消火栓按钮', 210]]
const spots = ['靠窗侧', '门内上方', '楼梯口', '中部吊顶', '桥架旁', '北侧墙面']

let lastId = 5000
/** `device`: the monitoring point that rings first; otherwise some devices at the place. */
interface Raised { bid: number, zone: string, level?: 1 | 2 | 3, points?: number, minutes?: number, device?: Point }

/** A fire alarm begins, so many minutes ago. */
export function raise({ bid, zone, level = 1, points = 1, minutes = 0, device }: Raised) {
  const id = ++lastId
  const firstTime = ago(minutes + 4)
  const alarm: Alarm = {
    id, bid, zone, level, firstTime, lastTime: ago(minutes), flowStatus: id % 3,
    flow: [{ flowStatus: 0, executor: '消防云平台', logTime: firstTime, comment: '收到火警' }],
    points: Array.from({ length: points }, (_, i) => {
      const [devName, devType] = devices[(id + i) % devices.length]!
      return {
        pid: `${id}-${i + 1}`, devName, devType: i % 2 ? String(devType) : devType, pointDesc: `${zone}${spots[(id + i) % spots.length]}`,
        devNum: `${String(id % 7 + 1).padStart(2, '0')}-${101 + i * 3 + id % 40}`, count: 1 + (id + i) % 4,
        temperature: devType === 300 ? 58.5 + id % 20 : null, videoPath: (id + i) % 5 === 2 ? '/demo/media/corridor.m3u8' : '',
        firstTime: ago(minutes + 4 - Math.min(i, 3)), lastTime: ago(minutes),
      }
    }),
  }
  if (device) Object.assign(alarm.points[0]!, { pid: device.pid, devName: device.devtypeName, devType: device.devType, pointDesc: device.comment, devNum: device.pointid, temperature: null })
  const older = alarms.findIndex(other => other.lastTime <= alarm.lastTime)
  alarms.splice(older < 0 ? alarms.length : older, 0, alarm)
  return alarm
}

const words: Record<number, string> = { 3: '确认为真实火警', 4: '确认为误报', 5: '主机复位' }
function settle(alarm: Alarm, flowStatus: number, executor: string, logTime = now()) {
  alarm.flowStatus = flowStatus
  alarm.flow.unshift({ flowStatus, executor, logTime, comment: words[flowStatus] })
}

// Before the start: four buildings with alarms nobody has looked at, and a month of handled ones.
const zones = ['12层东侧走廊', '地下一层车库B区配电间', '4层餐饮区后厨', '2层开架阅览室', '8层布草间', '屋面电梯机房', '3层药品库房与设备通道交界处', '6层开放办公区', '1层大堂', '9层弱电井']
const waiting: [bid: number, count: number][] = [[201, 12], [203, 8], [202, 4], [204, 2], [213, 3], [214, 1], [215, 2]]
let seed = 0
for (const [bid, count] of waiting) {
  for (let i = 0; i < count; i++, seed++) {
    raise({ bid, zone: zones[seed % 10]!, level: [1, 1, 2, 1, 3][seed % 5] as 1 | 2 | 3, points: i === 1 && bid < 204 ? 12 : 1 + seed % 3, minutes: 7 + i * i * 61 + bid % 10 * 9 })
  }
}
/** Some detectors ring again and again. */
const restless = (bid: number) => allPoints.find(point => point.bid === bid && point.devType === 100)
for (let i = 0; i < 170; i++) {
  const { bid } = findBuilding([201, 203, 207, 201, 213, 202, 210, 215][i % 8])!
  const minutes = 130 + i * 1010 + Math.max(0, i - 48) * 300
  const device = i % 8 ? undefined : restless(bid)
  const alarm = raise({ bid, device, zone: device?.comment ?? zones[i * 7 % 10]!, level: [1, 2, 1][i % 3] as 1 | 2, points: 1 + i % 2, minutes })
  settle(alarm, [4, 4, 3, 4, 5][i % 5]!, findPerson(101 + i * 3 % 7)!.userName, ago(minutes - 3 - i * 7 % 19))
}

// What people ask

const row = (alarm: Alarm) => ({
  id: alarm.id, bid: alarm.bid, buildingName: findBuilding(alarm.bid)?.buildingName, zone: alarm.zone, fireAlarmNumber: alarm.points.length,
})

answer(api.untreatedNumber, (_, who) => ({ unTreatedTotalNum: alarmsOf(teamOf(who).orgCode).filter(isUntreated).length }))
countOpenItems('APP_FIRE', untreatedIn)
sumUp('fireDetail', (bid) => {
  const own = alarms.filter(alarm => alarm.bid === bid)
  const untreatedNum = own.filter(isUntreated).length
  return { untreatedNum, processedNum: own.length - untreatedNum }
})
tell(4, ({ orgCode }) => alarmsOf(orgCode).map(({ id, bid, zone, level, points, lastTime, flowStatus }) => ({
  title: findBuilding(bid)?.buildingName, subTitle: `${'一二三'[level - 1]}级火警`, content: `${zone};${points[0]?.devName}${points.length > 1 ? `等${points.length}个点位` : ''}报警`,
  createTime: lastTime, objId: id, bid, flowStatus: mixed(flowStatus),
})))

answer(api.untreated, (query, who) => paged(
  alarmsOf(teamOf(who).orgCode, query.bid).filter(isUntreated).map(alarm => ({ ...row(alarm), lastTime: alarm.lastTime })), query,
))
answer(api.processedList, (query, who) => paged(
  alarmsOf(teamOf(who).orgCode, query.bid).filter(alarm => !isUntreated(alarm))
    .map(alarm => ({ ...row(alarm), logTime: alarm.flow[0]!.logTime!, flowStatus: mixed(alarm.flowStatus) }))
    .sort((a, b) => b.logTime.localeCompare(a.logTime)), query,
))

/** An alarm that the person may see: that of a building which one of their teams looks after. */
function known(key: EventKey, who: Who) {
  const alarm = findAlarm(key)
  return alarm && isKnown(key.bid, who) ? alarm : refuse('该火警不存在！')
}

function detail(alarm: Alarm) {
  const { firstTime, lastTime, zone, points, flow } = alarm
  return { base: { buildingName: findBuilding(alarm.bid)?.buildingName, firstTime, lastTime, zone, firePointNumber: points.length }, flow }
}
answer(api.untreatedDetail, (key, who) => detail(known(key, who)))
answer(processDetail, (key, who) => detail(known(key, who)))
answer(api.pointList, (query, who) => paged(known(query, who).points.map(point => ({ ...point, videoPath: point.videoPath && who.origin + point.videoPath })), query))

// What people decide

function decide(keys: EventKey[], flowStatus: 3 | 4, who: Who) {
  const open = keys.map(key => known(key, who))
  if (!open.length) refuse('请选择火警')
  if (!open.every(isUntreated)) refuse(open.length > 1 ? '部分火警已被处理，请刷新后重试！' : '该火警已被处理！')
  for (const alarm of new Set(open)) settle(alarm, flowStatus, who.person.userName)
}
answer(processed, (key, who) => decide([key], 3, who))
answer(distort, (key, who) => decide([key], 4, who))
answer(api.batchProcessed, ({ bidAndId = [] }, who) => decide(bidAndId, 3, who))
answer(api.batchDistort, ({ bidAndId = [] }, who) => decide(bidAndId, 4, who))

// Statistics: a row for each of the last days, today last

answer(api.appeared, ({ bid, period }, who) => {
  const own = alarmsOf(teamOf(who).orgCode, bid)
  return lastDays(period, (showdateTime, that) => {
    const [one, two, three] = [1, 2, 3].map(level => own.filter(alarm => alarm.level === level && that(alarm.firstTime)).length)
    return { showdateTime, atFireLevel1Total: one, atFireLevel2Total: two, atFireLevel3Total: three }
  })
})
answer(api.process, ({ bid, period }, who) => {
  const own = alarmsOf(teamOf(who).orgCode, bid)
  return lastDays(period, (showdateTime, that) => {
    const [real, ignored] = [3, 4].map(status => own.filter(({ flow }) => flow.some(step => step.flowStatus === status && that(step.logTime))).length)
    return { showdateTime, atIgnoreFireTotal: ignored, atProcessFireTotal: real }
  })
})
