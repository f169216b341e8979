// Hidden dangers: what happens to them, and those from before the start.
import type { UploadEntry } from '../../src/kit/photos/photo.ts'
import { picture } from '../pictures.ts'
import { peopleOn, type Assignee } from './assignees.ts'
import { pointsOf, type Point } from './points.ts'
import { HOUR } from '../time.ts'

interface Step { executor: string, time: Date, flowStatus: number, detail: string, comment?: string, path: UploadEntry[] }
/** What the platform knows of a danger that it found itself. */
interface Finding { risklevel: 1 | 2, risktypeName: string, sysrisk: string, syssource: string, solution: string }
export interface Risk {
  riskid: number
  bid: number
  comment: string
  /** Without one, somebody reported it by hand. */
  finding?: Finding
  /** The device that it is about, if any. */
  point?: Point
  reported: Date
  /** 0 untreated, 1 in process, 2 handled, 3 ignored. */
  flowStatus: number
  /** Who is to deal with it, for which team. */
  assignee?: Assignee
  photos: UploadEntry[]
  /** Oldest first. */
  flow: Step[]
}

export const risks: Risk[] = []
export const isUntreated = ({ flowStatus }: Risk) => flowStatus === 0
export const endOf = ({ flow }: Risk) => flow.at(-1)!.time

// What happens to a danger

export function add(risk: Risk, flowStatus: number, executor: string, detail: string, { comment, time = new Date() }: { comment?: string, time?: Date } = {}) {
  risk.flowStatus = flowStatus
  risk.flow.push({ executor, time, flowStatus, detail, comment, path: [] })
}

export function assign(risk: Risk, assignee: Assignee, by: string, time?: Date) {
  risk.assignee = assignee
  add(risk, 1, by, '指派处理人', { comment: `已指派给${assignee.person.userName}`, time })
}

type New = Pick<Risk, 'bid' | 'comment'> & Partial<Risk> & { by: string }
export function report({ by, reported = new Date(), ...about }: New) {
  const risk: Risk = { riskid: 7001 + risks.length, photos: [], flow: [], flowStatus: 0, reported, ...about }
  add(risk, 0, by, about.comment, { time: reported })
  risks.push(risk)
  return risk
}

const CLOUD = '消防云平台'
const finding = (risklevel: 1 | 2, risktypeName: string, sysrisk: string, syssource: string, solution: string): Finding => ({ risklevel, risktypeName, sysrisk, syssource, solution })
/** What the platform finds: at a point, if one is like that, or in the whole building. */
const findings: { finding: Finding, words: string, at?: (points: Point[]) => Point | undefined }[] = [
  { finding: finding(1, '设备反复故障', '消防设施故障', '故障监测', '尽快联系维保单位检修；修复前安排人员加强该区域巡查。'), words: '本月反复发生故障', at: points => points.filter(({ state }) => state === 1).at(-6) },
  { finding: finding(2, '点位长期屏蔽', '消防设施屏蔽', '点位监测', '确认屏蔽原因，施工结束后立即恢复；屏蔽期间安排专人值守。'), words: '屏蔽超过24小时', at: points => points.find(({ state }) => state === 3) },
  { finding: finding(1, '消防水源不足', '消防设施异常', '水系统监测', '检查进水阀门和补水管路，尽快将水箱补至正常水位。'), words: '屋顶消防水箱液位低于下限已超过2小时' },
  { finding: finding(2, '巡检未按时完成', '消防管理缺失', '巡检记录', '由消防安全管理人督促完成巡检，并核对巡检人员安排。'), words: '连续3天未完成每日防火巡查' },
]
/** The platform finds a danger in a building; the kinds come by turns. */
export function find(bid: number, reported?: Date, kind = risks.length): Risk {
  const { finding, words, at } = findings[kind % findings.length]!
  const point = at?.(pointsOf(bid))
  if (at && !point) return find(bid, reported, kind + 1)
  return report({ bid, finding, point, comment: `${point?.comment ?? ''}${point?.devtypeName ?? ''}${words}`, by: CLOUD, reported })
}

// Before the start

const hoursAgo = (hours: number) => new Date(Date.now() - hours * HOUR)
const crew = (bid: number, i = 0) => peopleOn(bid).at(i % peopleOn(bid).length)!

const seen: [bid: number, comment: string, photos: string[], hours: number][] = [
  [201, '1层东侧安全出口被纸箱堵塞，疏散通道宽度不足', ['corridor', 'leak'], 1.2], [203, '2层电梯厅常闭式防火门被木楔顶开', ['corridor'], 5],
  [202, '地下车库消火栓前停放车辆', [], 30], [201, '12层茶水间电动车电池充电', ['panel'], 50], [210, '看台下方堆放可燃杂物', ['corridor'], 20], [214, '3层护士站旁灭火器箱被推车挡住', [], 7],
]
for (const [i, [bid, comment, photos, hours]] of seen.entries()) {
  const risk = report({ bid, comment, photos: photos.map(picture), by: crew(bid, i).person.userName, reported: hoursAgo(hours) })
  if (i === 3) assign(risk, crew(bid, 1), crew(bid).person.userName, hoursAgo(hours - 1))
}

/** Found by the platform: still untreated, or where somebody has begun. */
const found: [bid: number, hours: number, begun?: 'assigned' | 'started'][] = [
  [201, .5], [201, 1.6], [201, 3], [201, 26], [202, .8], [203, 9], [205, 4], [207, 15], [214, 12],
  [201, 28, 'assigned'], [201, 40, 'started'], [201, 70, 'assigned'], [202, 33, 'assigned'], [203, 55, 'started'], [210, 44, 'assigned'], [214, 60, 'started'],
]
for (const [i, [bid, hours, begun]] of found.entries()) {
  const risk = find(bid, hoursAgo(hours), i)
  const { person } = crew(bid, i)
  if (begun) assign(risk, crew(bid, i), crew(bid).person.userName, hoursAgo(hours - 2))
  if (begun !== 'started') continue
  add(risk, 1, person.userName, '开始处理', { time: hoursAgo(hours - 3) })
  risk.flow.at(-1)!.path = ['panel', 'corridor', 'leak'].slice(i % 2).map(picture)
}

/** Those of the last months are dealt with. */
const today = new Date()
for (const [bid, count] of [[201, 4], [203, 2], [202, 1], [207, 1], [210, 1], [213, 1], [215, 2]] as const) {
  for (let i = 0; i < count * 5; i++) {
    const reported = new Date(today.getFullYear(), today.getMonth() - Math.floor(i / count), 3 + i % count * 6 + bid % 4, 9 + i % 8, bid % 60)
    const end = new Date(reported.getTime() + (6 + i % 5 * 11) * HOUR)
    if (end.getTime() > Date.now()) continue
    const byHand = i % 3 === 2
    const { userName } = crew(bid, i).person
    const risk = byHand ? report({ bid, comment: `${1 + i % 6}层楼梯间堆放杂物`, photos: [picture('corridor')], by: userName, reported }) : find(bid, reported, i)
    if (i % 4 === 3) {
      add(risk, 3, userName, '已忽略该隐患', { comment: '经核实不影响消防安全', time: end })
      continue
    }
    assign(risk, crew(bid, i), crew(bid).person.userName, new Date(reported.getTime() + HOUR))
    add(risk, 2, userName, '隐患已整改完成', { time: end })
    risk.flow.at(-1)!.path = [picture('panel')]
  }
}
