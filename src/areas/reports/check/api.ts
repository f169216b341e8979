import { get, writeByGet, type Id } from '../../../core/request'
import { searchBuildings } from '../../../shared/api'
import { buildingCards, buildingRows } from '../../../shared/buildings/summary'

export interface CheckItem {
  /** "fail" is abnormal, "prompt" a reminder. */
  status?: string
  remark?: string
  /** The regulation behind it. */
  law?: string
}
/** How many items of a system are normal, abnormal, reminders, and in all. */
interface Counts { totalNum?: number, normalNum?: number, abnormalTerm?: number, remindNum?: number }
export interface CheckSystem extends Counts {
  /** The kind of system. */
  sstypeid?: Id
  sstype?: string
  /** Abnormal items and reminders. */
  abnormalItemList?: CheckItem[] | null
  normalItemList?: CheckItem[] | null
}
export interface CheckResult extends Counts {
  /** Of this check, for the link to its report. */
  uid?: Id
  score?: number
  /** How many items each system has. */
  sysList?: { sstypeid?: Id, totalNum?: number }[] | null
  abnormalSysList?: CheckSystem[] | null
  normalSysList?: CheckSystem[] | null
}
export const checkBuilding = writeByGet<{ bid: Id }, CheckResult>('/platform/building/score/getS', { changes: () => [buildingCards, buildingRows, searchBuildings] })

export const noticeCheck = get<{ buildingName: string, abnormalTerm: Id, userName: string, reportURL: string, phone: string }>('/platform/building/examination/health/notice')
