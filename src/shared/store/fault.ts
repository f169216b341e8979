import type { Id } from '../../core/request'
import { same } from '../../core/session'
import { defineModule } from '../../core/store'
import type { UploadEntry } from '../../kit/photos/photo'
import type { ChosenBuilding, EventKey } from './records'

export const { state: fault, set: setFault, kept: keptFault, init: initFault } = defineModule(() => ({
  /** The orders not handled yet, in process and handled. */
  resultAllArray1: [] as FaultRow[],
  resultAllArray2: [] as FaultRow[],
  resultAllArray3: [] as FaultRow[],
  /** Every change makes the list load its tab again. */
  refreshArray2: 0,
  refreshArray3: 0,
  // The report
  chooseBuilding: { bid: -1, buildingName: '' } as ChosenBuilding,
  assignUserId: 0 as Id,
  assignUserName: '',
  targetOrgCode: '' as Id,
  targetOrgId: '' as Id,
  executorPhone: '',
  faultRepairDetailPhoto: [] as UploadEntry[],
  /** The orders chosen for one assignee; `deal` once they are assigned. */
  havechoosefault: null as { faultlist: EventKey[], deal: boolean } | null,
}), ['targetOrgId', 'havechoosefault'])

export interface FaultRow {
  bid: Id
  faultId: Id
  buildingName?: string
  comment?: string
  /** 0 not handled, 1 waiting for repair, 2 and 3 under repair, 4 ignored, 5 reset, 6 repaired. */
  flowStatus?: Id
  createTime?: string
  /** The same in milliseconds. */
  createTimeU?: number
  assigner?: string
  assignToMyself?: boolean
  /** 1: emergency maintenance. */
  emergencyStatus?: Id
}
type Tab = 'resultAllArray1' | 'resultAllArray2' | 'resultAllArray3'

export function deleteResultArray({ name, faultId }: { name: Tab, faultId: Id }) {
  fault[name] = fault[name].filter(row => !same(row.faultId, faultId))
}

export function modifyResultArray({ name, faultId, ...change }: { name: Tab, faultId: Id, assignToMyself: boolean, assigner: string }) {
  for (const row of fault[name]) if (same(row.faultId, faultId)) Object.assign(row, change)
}

export const refreshArray2 = () => { fault.refreshArray2++ }
export const refreshArray3 = () => { fault.refreshArray3++ }
