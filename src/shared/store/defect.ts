import type { Id } from '../../core/request'
import { same } from '../../core/session'
import { defineModule } from '../../core/store'
import type { UploadEntry } from '../../kit/photos/photo'
import type { ChosenBuilding } from './records'

export const { state: defect, set: setDefect, kept: keptDefect, init: initDefect } = defineModule(() => ({
  /** The hidden dangers not handled yet, in process and handled. */
  resultAllArray1: [] as DefectRow[],
  resultAllArray2: [] as DefectRow[],
  resultAllArray3: [] as DefectRow[],
  /** Every change makes the list load its tab again. */
  refreshDefectArray1: 0,
  refreshDefectArray2: 0,
  refreshDefectArray3: 0,
  // The report
  chooseBuilding: { bid: -1, buildingName: '' } as ChosenBuilding,
  assignUserId: 0 as Id,
  assignUserName: '',
  targetOrgCode: '' as Id,
  executorPhone: '',
  /** Reported as still to be handled. */
  untreated: true,
  RepairDetailPhoto: [] as UploadEntry[],
}))

export interface DefectRow {
  bid: Id
  riskid: Id
  buildingName?: string
  comment?: string
  /** 0 not handled, 1 in process, 2 handled, 3 ignored. */
  flowStatus?: Id
  createTime?: string
  modifytime?: string
  /** 1: overdue. */
  overtimeStatus?: Id
  assigner?: string
  /** 1: an emergency. */
  emergencyStatus?: Id
}
type Tab = 'resultAllArray1' | 'resultAllArray2' | 'resultAllArray3'

export function deleteDefectResultArray({ name, riskid }: { name: Tab, riskid: Id }) {
  defect[name] = defect[name].filter(row => !same(row.riskid, riskid))
}

export const refreshDefectArray1 = () => { defect.refreshDefectArray1++ }
export const refreshDefectArray2 = () => { defect.refreshDefectArray2++ }
export const refreshDefectArray3 = () => { defect.refreshDefectArray3++ }
