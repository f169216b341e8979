import { appBuildingList, type EventKey } from '../../shared/api'
import { get, post, writeByGet, type Id } from '../../core/request'
import type { UploadEntry } from '../../kit/photos/photo'
import { buildingCards, faultMessages, riskMessages } from '../../shared/buildings/summary'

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
/** Handled ones leave the untreated by themselves (`parts/changes.ts`). */
const handled = { changes: (done: boolean) => [processing, processed, processDetail, allUntreated, appBuildingList, faultMessages, buildingCards, ...done ? [] : [untreated]] }
export const batchIgnore = post<{ bidAndId: EventKey[] }>('/platform/fault/flow/batchIgnore', handled)
export const allElectionIgnore = post<{ bid: Id }>('/platform/fault/flow/allElectionIgnore', handled)
export const batchStartRepair = post<{ bidAndId: EventKey[] }>('/platform/fault/flow/batchStartRepair', handled)
export const allElectionStartRepair = post<{ bid: Id }>('/platform/fault/flow/allElectionStartRepair', handled)

export interface FaultKey { bid: Id, faultId: Id }
interface FaultRecord {
  buildingName?: string
  comment?: string
  createTime?: string
  lastTime?: string
  createTimeU?: number
  flowStatus?: Id
  isEdit?: boolean
  emergencyStatus?: Id
  faultPic?: UploadEntry[] | null
}
interface FaultStep { executor?: string, createTime?: string, flowStatus?: Id, comment?: string, repairPic?: UploadEntry[] | null, spotPic?: UploadEntry[] | null }
export const processDetail = get<FaultKey, { detail?: FaultRecord | null, flow?: FaultStep[] | null }>('/platform/fault/process/detail')
export const startRepair = writeByGet<FaultKey>('/platform/fault/flow/startRepair', handled)
export const repaired = writeByGet<FaultKey>('/platform/fault/flow/repaired', handled)
export const ignoreFault = writeByGet<FaultKey>('/platform/fault/flow/ignore', handled)
/** A new photo joins the newest step by itself. */
export const photographed = { changes: () => [processDetail] }
export const deletePhoto = post<FaultKey & { attach: UploadEntry[] }>('/platform/fault/upload/delete', photographed)

interface Assignee { assignerId: Id, targetOrgCode: Id, targetOrgId: Id }
export const assignFault = writeByGet<FaultKey & Assignee & { emergencystatus: 0 | 1, executorPhone: string }>('/platform/fault/flow/assign', handled)
export const batchAssign = post<{ assignerId: Id, bidAndId: EventKey[] }>('/platform/fault/flow/batchAssign', handled)
export const allElectionAssign = post<Assignee & { bid: Id }>('/platform/fault/flow/allElectionAssign', handled)

export interface ManualBuilding { bid: Id, buildingName?: string, orgName?: string }
export const manualBuildings = get<{ buildingName: string, page: number, limit: number }, ManualBuilding[]>('/platform/fault/manual/building')
export const addFault = post<Assignee & { bid: Id, comment: string, attach: UploadEntry[], emergencystatus: 0 | 1, executorPhone: string }>('/platform/fault/manual/add', handled)

export const allUntreated = get<object, { allUntreatedFaultNum?: Id }>('/platform/fault/allUntreated')

interface Period { bid: Id, period: 7 | 30 }
interface FaultDay { showDateTime?: string, atFaultDevTotal?: Id, atFaultManTotal?: Id, atRepairedFaultTotal?: Id, atIgnoreFaultTotal?: Id }
export const appearSta = get<Period, FaultDay[]>('/platform/statistics/fault/appearSta')
export const repairedSta = get<Period, FaultDay[]>('/platform/statistics/fault/repairedSta')
export const ignoredSta = get<Period, FaultDay[]>('/platform/statistics/fault/ignoredSta')

// Hidden dangers

export interface RiskRow {
  bid: Id
  riskid: Id
  buildingName?: string
  comment?: string
  flowStatus?: Id
  createTime?: string
  modifytime?: string
  /** 1: untreated for too long. */
  overtimeStatus?: Id
  assigner?: string
  emergencyStatus?: Id
}
export interface Risks { untreatedRiskList?: RiskRow[] | null, ruleTime?: Id }
export const allUntreatedRisks = get<object, { allUntreatedRiskNum?: Id }>('/platform/smoke/risk/allUntreated')
/** `type` is the tab: untreated, in process, done. */
export const risks = get<StageQuery & { type: '0' | '1' | '2' }, Risks>('/platform/smoke/risk/untreatedList/list')

export interface RiskKey { bid: Id, riskid: Id }
interface RiskRecord {
  buildingName?: string
  flowstatus?: Id
  createtime?: string
  faultPic?: UploadEntry[] | null
  risktypeName?: string
  /** 0: raised by the platform, which fills in the rest; else somebody reported it. */
  source?: Id
  risklevel?: Id
  sysrisk?: string
  syssource?: string
  solution?: string
  /** 0: it concerns a monitoring point. */
  type?: Id
  devnum?: Id
  pointDesc?: string
}
interface RiskStep { executor?: string, createtime?: string, detail?: string, flowStatus?: Id, comment?: string, path?: UploadEntry[] | null }
/** The flow comes newest first. */
export const riskDetail = get<RiskKey & { appType: 'RISK' }, { base?: RiskRecord | null, flow?: RiskStep[] | null }>('/platform/smoke/riskflow/riskDetail')
export const riskPhotographed = { changes: () => [riskDetail] }
const dealtWith = { changes: () => [risks, riskDetail, allUntreatedRisks, appBuildingList, riskMessages, buildingCards] }
export const processRisk = post<RiskKey>('/platform/smoke/risk/processRisk', dealtWith)
export const finishRisk = post<RiskKey>('/platform/smoke/risk/finishRisk', dealtWith)
export const ignoreRisk = post<RiskKey>('/platform/smoke/risk/ignoreRisk', dealtWith)
export const assignUser = post<RiskKey & { assignId: Id, assignName: string, targetOrgCode: Id }>('/platform/smoke/risk/assignUser', dealtWith)

/** `flowstatus` is "2" for a danger that is dealt with already. */
export const addrisk = post<{
  bid: Id, riskdescribe: string, risksolution: '', file: UploadEntry[], flowstatus: '0' | '2', targetOrgCode: Id, executorid: Id, executor: string
}>('/platform/smoke/riskflow/addrisk', dealtWith)
