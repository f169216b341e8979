// What a report says in words. A piece that is a list of its own stands out.
import { isBlank } from '../../../../kit/tools'
import type { Id } from '../../../../core/request'
import type { Files } from '../api'

type Piece = Id | null | undefined
/**
 * Lists nest one level deep at most, so a single `flat()` is enough to get at the plain text.
 */
export type Sentence = (Piece | Piece[])[]
type Figures<Name extends keyof Files> = NonNullable<Files[Name]['basisData']>

/** A figure that the file lacks is 0. */
const figure = (value: Piece) => isBlank(value) ? 0 : value
/**
 * Unlike `figure` this always gives a number: "30" becomes 30, and a missing or unreadable value
 * becomes 0, so that sums and comparisons never meet NaN.
 */
const minutes = (value: Piece) => Number(value) || 0
/**
 * Text with two decimals, from minutes: 90 gives "1.50", and a missing value "0.00".
 */
const hours = (value: Piece) => (minutes(value) / 60).toFixed(2)
/**
 * The code may come as 0 or "0", hence the comparison as text. A missing code reads "undefined"
 * and so doesn't count as a score; the default lets `summary` ask before the facility file is
 * there.
 */
export const isScore = ({ isScore }: Figures<'facilityInfo'> = {}) => String(isScore) === '0'

const against: Record<Id, string> = { 0: '等于', 1: '高于', 2: '低于' }
/**
 * A missing judgement looks up the empty key, which has no entry, and ends at "未知" just as an
 * unlisted code like 3 does.
 */
const judgeTime = (judge: Piece) => against[judge ?? ''] ?? '未知'

/** `facility` is missing until its file has come; then the report is one about the share of sound devices. */
export const summary = (month: string, name: string, basis: Figures<'basisInfo'>, facility?: Figures<'facilityInfo'>): Sentence => [
  '您管理的', name, month, '月平均', ...isScore(facility) ? ['消防安全评分', figure(facility!.avgCount)] : ['消防设施完好率', isBlank(basis.rateCount) ? '--' : basis.rateCount, '%'],
  ',', ['确认发生火警', figure(basis.finishFinish), '起，维保', figure(basis.maintainCount), '次'], '。请继续加强消防安全管理。',
]

/**
 * Both variants show the same three figures; only the score variant goes on to compare the average
 * with last month, and only the other one adds per cent signs.
 */
export const facility = (month: string, name: string, of: Figures<'facilityInfo'>): Sentence => isScore(of)
  ? [month, '月', name, '消防安全评分最高', figure(of.maxCount), '，最低', figure(of.minCount), '，平均', figure(of.avgCount), ',平均消防安全评分', judgeTime(of.judge), '上月。']
  : [month, '月', name, '消防设施完好率最高', figure(of.maxCount), '%，最低', figure(of.minCount), '%，平均', figure(of.avgCount), '%。']

export function faults(month: string, name: string, of: Figures<'faultInfo'>): Sentence {
  const [now, before] = [of.currentAvgDuration, of.prevAvgDuration]
  // Subtracts the rounded hours, so that the difference fits the figure shown. For 20 and 50
  // minutes that is 0.33 against 0.83. The second rounding removes floating-point remainders, and
  // `Number` drops trailing zeros, which leaves 0.5.
  const difference = Number(Math.abs(Number(hours(now)) - Number(hours(before))).toFixed(2))
  return [
    month, '月', name, '共发现', ['故障', figure(of.currentFault), '起'], '（系统上报', figure(of.currentSys), '起，人工上报', figure(of.currentPerson), '起），',
    ['故障频发点位数', figure(of.currentFrequent), '个'], '。完成', ['故障维修', figure(of.currentRepaired), '起'], '，', ['平均维修时间', hours(now), '小时'],
    ',平均维修时间', minutes(now) > minutes(before) ? '高于' : '低于', '上月（', difference, '小时）',
  ]
}

export const fires = (month: string, name: string, of: Figures<'fireInfo'>): Sentence => [
  month, '月', name, '共', ['上报火警', figure(of.currentReport), '起，确认', figure(of.currentFinish), '起。人工处理', figure(of.currentPerson), '起'],
  '，系统', ['自动处理', figure(of.currentSys), '起。平均人工处理时间', figure(of.currentTime), '分钟。火警频报点位数', figure(of.currentFrequent), '个'],
]

/**
 * The number of pumps comes separately from the figures. If it is 0, missing or not a number, the
 * sentence speaks of pumps without counting them; the spread covers the whole conditional, so
 * either branch adds its pieces at the top level.
 */
export const water = (month: string, name: string, of: Figures<'waterInfo'>, pumps: Piece): Sentence => [
  month, '月', name, ...Number(pumps) ? ['共', pumps, '台水泵,累计'] : ['水泵'], '处于', ['手动状态共', hours(of.statusCount), '小时'], '、',
  ['月启泵次数', figure(of.startCount), '次'], '。', ['压力异常点位', figure(of.abnormal), '个'], '。',
]

export const maintenance = (month: string, of: Figures<'maintainInfo'>): Sentence => [
  month, '月共完成', ['维保工作', figure(of.num), '次'], '，其中涉及更换设备', figure(of.changeCount), '次。', ['触发火警', figure(of.fireCount), '条'], '，',
  ['触发故障', figure(of.faultCount), '条'], '。维保综合满意度', figure(of.avgGrade), '分。',
]

/**
 * The two counts are added through `minutes`, because `figure` keeps texts as they are: "3" and 4
 * would be joined to "34" instead of making 7.
 */
export const work = (month: string, platform: string, of: Figures<'workInfo'>): Sentence => [
  month, '月', ['共有', figure(of.peopleCount), '人'], '通过', platform, '平台参与到日常管理工作中，所有工作人员共在', platform, '平台中',
  ['处理火警及故障', minutes(of.faultCount) + minutes(of.fireCount), '起次'], '。',
]

export const services = (month: string, of: Figures<'serviceInfo'>): Sentence => [
  month, '月共使用应用内', ['推送', figure(of.pushCount), '次，使用短信', figure(of.smsCount), '条，语音电话', figure(of.voiceCount), '分钟，我们客服人员共为您提供了', figure(of.serveCount), '次人工服务'],
  '。我们将继续竭诚为您提供优质的服务。',
]

/** How long a job took. One that ends before it starts has no duration. */
export function DataMistiming(start?: string, end?: string) {
  if (!start || !end) return ''
  // Slashes replace the dashes because some browsers can't parse a date with dashes that is
  // followed by a space and a time. Both ends are read as local time.
  const [from, to] = [start, end].map(time => new Date(time.replaceAll('-', '/')).getTime()) as [number, number]
  const seconds = Math.round((to - from) / 1000)
  // Written as a negation so that NaN, from a time that can't be parsed, ends here too, along with
  // zero and negative durations.
  if (!(seconds > 0)) return ''
  // Each unit holds what the larger ones leave over: 9005 seconds are 0 days, 2 hours, 30 minutes
  // and 5 seconds.
  const parts: [number, string][] = [[Math.floor(seconds / 86400), '天'], [Math.floor(seconds / 3600) % 24, '时'], [Math.floor(seconds / 60) % 60, '分'], [seconds % 60, '秒']]
  // Units of 0 are dropped wherever they stand, so 86405 seconds read "1天5秒".
  return parts.map(([count, unit]) => count ? `${count}${unit}` : '').join('')
}
