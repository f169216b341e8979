import type { EventKey } from '../../shared/store/records'
import { get, post, type Id } from '../../core/request'
import type { UploadEntry } from '../../kit/photos/photo'

interface StageQuery { bid: Id, page: number, limit: number }
export interface FaultRow {
  bid: Id
  faultId: Id
  buildingName?: string
  comment?: string
  flowStatus?: Id
  createTime?: string
  createTimeU?: number
  assigner?: string
  emergencyStatus?: Id
}
export interface UntreatedFaults { ruleTime?: Id, untreatedFaultList?: FaultRow[] | null }
export const untreated = get<StageQuery, UntreatedFaults>('/platform/fault/untreated/up/list')
export const processing = get<StageQuery, FaultRow[]>('/platform/fault/process/list')
export const processed = get<StageQuery & { statrtime?: Id }, FaultRow[]>('/platform/fault/processed/list')
export const batchIgnore = post<{ bidAndId: EventKey[] }>('/platform/fault/flow/batchIgnore')
export const allElectionIgnore = post<{ bid: Id }>('/platform/fault/flow/allElectionIgnore')
export const batchStartRepair = post<{ bidAndId: EventKey[] }>('/platform/fault/flow/batchStartRepair')
export const allElectionStartRepair = post<{ bid: Id }>('/platform/fault/flow/allElectionStartRepair')

export interface FaultKey { bid: Id, faultId: Id }
export interface FaultRecord { buildingName?: string, comment?: string, createTime?: string, lastTime?: string, createTimeU?: number, flowStatus?: Id, isEdit?: boolean, emergencyStatus?: Id, faultPic?: UploadEntry[] | null }
export interface FaultStep { executor?: string, createTime?: string, flowStatus?: Id, comment?: string, repairPic?: UploadEntry[] | null, spotPic?: UploadEntry[] | null }
export const processDetail = get<FaultKey, { detail?: FaultRecord | null, flow?: FaultStep[] | null }>('/platform/fault/process/detail')
export const startRepair = get<FaultKey>('/platform/fault/flow/startRepair')
export const repaired = get<FaultKey>('/platform/fault/flow/repaired')
export const ignoreFault = get<FaultKey>('/platform/fault/flow/ignore')
export const deletePhoto = post<FaultKey & { attach: UploadEntry[] }>('/platform/fault/upload/delete')

interface Assignee { assignerId: Id, targetOrgCode: Id, targetOrgId: Id }
export const assignFault = get<FaultKey & Assignee & { emergencystatus: 0 | 1, executorPhone: string }>('/platform/fault/flow/assign')
export const batchAssign = post<{ assignerId: Id, bidAndId: EventKey[] }>('/platform/fault/flow/batchAssign')
export const allElectionAssign = post<Assignee & { bid: Id }>('/platform/fault/flow/allElectionAssign')

export interface ManualBuilding { bid: Id, buildingName?: string, orgName?: string }
export const manualBuildings = get<{ buildingName: string, page: number, limit: number }, ManualBuilding[]>('/platform/fault/manual/building')
export const addFault = post<Assignee & { bid: Id, comment: string, attach: UploadEntry[], emergencystatus: 0 | 1, executorPhone: string }>('/platform/fault/manual/add')

export const allUntreated = get<object, { allUntreatedFaultNum?: Id }>('/platform/fault/allUntreated')

interface Period { bid: Id, period: 7 | 30 }
export interface FaultDay { showDateTime?: string, atFaultDevTotal?: Id, atFaultManTotal?: Id, atRepairedFaultTotal?: Id, atIgnoreFaultTotal?: Id }
export const appearSta = get<Period, FaultDay[]>('/platform/statistics/fault/appearSta')
export const repairedSta = get<Period, FaultDay[]>('/platform/statistics/fault/repairedSta')
export const ignoredSta = get<Period, FaultDay[]>('/platform/statistics/fault/ignoredSta')
