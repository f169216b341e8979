import type { Id } from '../../core/request'
import { defineModule } from './module'
import type { UploadEntry } from '../../kit/photos/photo'
import type { Flag } from './records'

/** The choices and photos of one form. */
const form = () => ({
  /** The participants of a monthly check, and their ids. */
  memselected: [] as Participant[],
  memCodeselected: [] as Id[],
  dailyinspectionPhoto: [] as UploadEntry[],
  monthlyinspectionPhoto: [] as UploadEntry[],
  /** The photos of the record being edited. */
  inspectionPhoto_temp: [] as UploadEntry[],
})

export const { state: inspection, set: setInspection, kept: keptInspection, init: initInspection } = defineModule(() => ({
  ...form(),
  daily_refresh: '0' as Flag,
  monthly_refresh: '0' as Flag,
  positionlist_refresh: '0' as Flag,
  dailylist: [] as DailyRow[],
  monthlylist: [] as MonthlyRow[],
  dailydetail: { options: [] } as DailyRecord,
  monthlydetail: {} as MonthlyRecord,
  /** The building's account on the outside register. */
  censusregisterAcc: '',
  /** The point found by its tag. */
  scanningInfo: { options: [] } as PatrolPoint,
}))

export interface Participant { attendId: Id, attend?: string }

interface Task {
  /** 0 to do, 2 done, 3 expired. */
  status?: Id
  openTime?: string
  closeTime?: string
  /** Not 0 once the outside register has it. */
  hasSync?: Id
}
export interface DailyRow extends Task {
  partDayId: Id
  optionval?: string
  name?: string
  place?: string
  /** 1 normal, 0 abnormal. */
  result?: Id
  cycle?: Id
}
export interface MonthlyRow extends Task {
  monthId: Id
  forView?: string
}

export interface CheckOption {
  optionid: Id
  content?: string
  /** What the check asks for. */
  stand?: string
  /** Normal: "1" in a record, true on a form's switch. */
  result?: Id | boolean
}
/** What a patrol point and a record made there both tell. */
interface Place {
  pid?: Id
  tagName?: string
  optionval?: string
  place?: string
  /** Every day (0), week, month, quarter or year (4). */
  cycle?: Id
  options: CheckOption[]
}
export interface DailyRecord extends Place {
  partName?: string
  content?: string
  endTime?: string
  pic?: UploadEntry[] | null
}
export interface PatrolPoint extends Place {
  /** 0: no building's yet. */
  bid?: Id
  pointId?: Id
  name?: string
  tagid?: Id
  /** -1: to be completed before a patrol. */
  optiondicid?: Id
  dueDate?: string
  partDayId?: Id | null
  partDaystatus?: Id
  /** The text of its QR code. */
  encrypt?: string
  NFC?: string
  bluetooth?: string
}
export interface MonthlyRecord {
  startTime?: string
  checkPart?: string
  department?: string
  checkLeader?: string
  noter?: string
  noterId?: Id
  satrap?: string
  satrapid?: Id
  question?: string
  content?: string
  attend?: Participant[] | null
  pic?: UploadEntry[] | null
}

export const clearInspectionAdd = () => { Object.assign(inspection, form()) }
