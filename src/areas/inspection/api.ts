import { get, post, writeByGet, type Id } from '../../core/request'
import type { UploadEntry } from '../../kit/photos/photo'
import { buildingCards } from '../../shared/buildings/summary'

// Patrol points

export interface CheckOption {
  optionid: Id
  content?: string
  /** What the check asks for. */
  stand?: string
  /** "1" normal, "0" abnormal. */
  result?: Id
}
/** A patrol point. Its tag names it by `pid`. */
export interface PatrolPoint {
  /** 0: no building's yet. */
  bid?: Id
  pid?: Id
  pointId?: Id
  name?: string
  tagid?: Id
  tagName?: string
  optionval?: string
  /** -1: to be completed before a patrol. */
  optiondicid?: Id
  place?: string
  /** Every day (0), week, month, quarter or year (4). */
  cycle?: Id | null
  dueDate?: string
  options?: CheckOption[] | null
  partDayId?: Id | null
  partDaystatus?: Id
  /** The text of its QR code. */
  encrypt?: string
  NFC?: string
  bluetooth?: string
}
interface OfPoint { bid: Id, pid: Id }
export const pointDetail = get<OfPoint, PatrolPoint>('/platform/inspection/point/detail')
export const pointList = get<{ bid: Id, page: number, limit: number, search: string }, PatrolPoint[]>('/platform/inspection/point/list')
export interface PartEntry { optionval?: string, optiondicid?: Id, tagid?: Id, options?: CheckOption[] | null }
/** What is patrolled, each item with its parts. */
export interface ItemEntry { name?: string, optionDicList?: PartEntry[] | null }
export const tagList = get<object, ItemEntry[]>('/platform/inspection/tag/list')
interface PointEdit extends OfPoint { optionval: string, place: string, name: string, cycle: Id, tagid: Id, dueDate: string, optiondicid: Id }
const points = { changes: () => [pointList, pointDetail, positions, dailyList, buildingCards] }
export const bindPoint = post<PointEdit>('/platform/inspection/point/bind', points)
export const deletePoint = writeByGet<OfPoint>('/platform/inspection/point/delete', points)

// Daily patrols

export interface DailyRow {
  partDayId: Id
  optionval?: string
  name?: string
  place?: string
  /** 0 to do, 2 done, 3 expired. */
  status?: Id
  /** 1 normal, 0 abnormal. */
  result?: Id
  cycle?: Id
  openTime?: string
  closeTime?: string
  /** Not 0 once the outside register has it. */
  hasSync?: Id
}
interface DailyQuery { bid: number, page: number, limit: number, startDay: string, endDay: string, optionId: Id }
export const dailyList = get<DailyQuery, DailyRow[]>('/platform/inspection/record/day/list')
export const positions = get<{ bid: number }, { optionId: Id, optionVal?: string }[]>('/platform/inspection/position/listNew')

interface OfDay { bid: Id, partDayId: Id }
export interface DailyRecord extends Pick<PatrolPoint, 'pid' | 'tagName' | 'optionval' | 'place' | 'cycle' | 'options'> {
  partName?: string
  content?: string
  endTime?: string
  pic?: UploadEntry[] | null
}
/** What a patrol found, as it is saved. */
export interface DailyFindings extends Pick<PatrolPoint, 'pid' | 'tagName'> {
  bid: number
  partDayId?: Id | null
  partName?: string
  content: string
  startTime: string
  endTime: string
  pic: UploadEntry[]
  option: Pick<CheckOption, 'optionid' | 'content' | 'result'>[]
  gather: string
}
type NewPatrol = DailyFindings & Pick<PatrolPoint, 'tagid' | 'optiondicid' | 'partDaystatus'>
const patrols = { changes: () => [dailyList, dailyDetail, buildingCards] }
export const addDaily = post<NewPatrol>('/platform/inspection/record/day/add/risk', patrols)
export const dailyDetail = get<OfDay, DailyRecord>('/platform/inspection/record/day/detail')
export const editDaily = post<DailyFindings>('/platform/inspection/record/day/edit/risk', patrols)
export const deleteDaily = post<OfDay>('/platform/inspection/record/day/delete', patrols)

// Monthly checks

export interface MonthlyRow { monthId: Id, forView?: string, status?: Id, openTime?: string, closeTime?: string, hasSync?: Id }
export interface Participant { attend?: string, attendId: Id }
export interface MonthlyCheck {
  startTime?: string
  checkPart?: string
  department?: string
  checkLeader?: string
  noter?: string
  noterId?: Id
  /** The building's fire-safety manager. */
  satrap?: string
  satrapid?: Id
  question?: string
  content?: string
  attend?: Participant[] | null
  pic?: UploadEntry[] | null
}
interface OfMonth { bid: Id, monthId: Id }
export const monthlyList = get<{ bid: number, page: number, limit: number }, MonthlyRow[]>('/platform/inspection/month/list')
export const managers = get<{ bid: number }, { orgBManager?: string, orgBManagerId: Id }[]>('/platform/inspection/month/orgBManager')
const checks = { changes: () => [monthlyList, monthlyDetail, buildingCards] }
export const addMonthly = post<MonthlyCheck & { bid: number, endTime: string }>('/platform/inspection/month/add', checks)
export const editMonthly = post<MonthlyCheck & { bid: number, monthId: Id }>('/platform/inspection/month/edit', checks)
export const monthlyDetail = get<OfMonth, MonthlyCheck>('/platform/inspection/month/detail')
export const deleteMonthly = writeByGet<OfMonth>('/platform/inspection/month/delete', checks)

// The building's account on the outside fire-safety register

interface RegisterAccount { account?: string, buildingName?: string }
export const registerAccount = get<{ orgCode: Id, bid: Id }, RegisterAccount>('/platform/inspection/build/account')
/** What the register has can't be changed here any more. */
const accounts = { changes: () => [registerAccount, dailyList, monthlyList] }
export const releaseAccount = post<{ bid: Id, account: string }>('/platform/inspection/build/releaseAccount', accounts)
export const bindAccount = post<{ orgCode: Id, bid: Id, account: string, pwd: string, resUser: string, resPwd: string }>('/platform/inspection/build/bindingAccount', { timeout: 10000, ...accounts })
