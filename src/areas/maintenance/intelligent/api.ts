import { get, post, type Id } from '../../../core/request'
import { buildingCards, maintenanceMessages } from '../../../shared/buildings/summary'

// Intelligent maintenance: a plan of what to check, and the jobs that work it off

interface Person { userId: Id, userName?: string, orgName?: string }
export interface BuildingRow {
  bid: Id
  buildingName?: string
  /** 0 a plan and no job, 1 a job is running, 2 no plan. */
  wbStatus?: Id
  /** 1: the running job is a classic one. */
  isold?: Id
  logTime?: string
  userName?: string
  orgName?: string
  percent?: number
  useTime?: string
  userList?: Person[] | null
}
export const buildingList = get<{ search: string, page: number, limit: number }, BuildingRow[]>('/platform/maintenance/intellectWb/building/list')

export interface BuildingState {
  percent?: number
  buildingName?: string
  /** The last maintenance. */
  logTime?: string
  /** Of this month. */
  wbCount?: Id
  useTime?: string
  endTime?: string
  userList?: Person[] | null
  /** Who may end the job. */
  buildingUser?: Person[] | null
}
/** `detailType`: 0 for a planned building, 1 for one with a running job. */
export const buildingState = get<{ bid: Id, detailType: 0 | 1 }, BuildingState>('/platform/maintenance/intellectWb/wb/detail')

/** Somebody who may take part in a job. */
export interface PersonRow {
  userid: Id
  userName?: string
  /** 1 is the building's person in charge. */
  isMain?: Id
  roleCode?: string
  orgid?: Id
  orgcode?: Id
  orgname?: string
}
export const people = get<{ bid: Id, page: number, limit: number }, PersonRow[]>('/platform/maintenance/report/orgPersonList')
export interface JobPerson extends Pick<PersonRow, 'userid' | 'orgid' | 'orgcode' | 'orgname'> { username?: string }
/** What a job changes by its beginning and its end. */
const jobs = () => [buildingList, buildingState, jobList, buildingCards, maintenanceMessages]
export const startJob = post<{ bid: Id, auto: 0 | 1, endtime: string, personnels: JobPerson[] }>('/platform/maintenance/imstart/startIM', { changes: jobs })
export const endJob = post<{ bid: Id }>('/platform/maintenance/imstart/endIM', { timeout: 30000, changes: jobs })

// The checklist of a running job

interface PeriodSummary { name?: string, percent?: number, goal?: number }
type Periods<Record> = { moonPlan?: Record | null, quarterPlan?: Record | null, yearPlan?: Record | null }
export const checklistHeader = get<{ bid: Id }, Periods<PeriodSummary>>('/platform/maintenance/imstart/header')
/** `area`: 1 control room, 2 pump room, 3 floors, 4 outdoors. */
interface ChecklistSystem { sysid: Id, val?: string, per?: number }
export const checklistSystems = get<{ bid: Id, area: number }, ChecklistSystem[]>('/platform/maintenance/imstart/sys/list')

/** A photo of a result: a stored one, or a new one with the words of its upload. */
export interface OptionPhoto { url?: string, path?: string, flowNum?: Id, moduleTag?: Id, type?: Id, size?: Id, downName?: string }
export interface ChecklistOption {
  id: Id
  /** 0 is checked point by point, 1 by eye. */
  type?: Id
  /** 0 open, 1 a fault, 2 there is none, 3 normal, 4 not finished, 5 finished. */
  status?: Id
  faultdesc?: string | null
  /** Not empty when there are photos. */
  path?: string | null
  intellectWbEnclosureList?: OptionPhoto[] | null
  planid?: Id
  intellectWbDicOption?: { name?: string, method?: string } | null
  didnum?: Id
  allnum?: Id
}
export type ChecklistPlan = Periods<{ intellectWbOptionList?: ChecklistOption[] | null }>
export const checklistView = get<{ bid: Id, area: number, sysid: Id }, ChecklistPlan>('/platform/maintenance/imstart/view')
export interface Result { id: Id, status: Id, faultdesc: string, pictures: OptionPhoto[], planid?: Id }
export const saveResults = post<{ bid: Id, options: Result[] }>('/platform/maintenance/imstart/set/appearances', { changes: () => [checklistHeader, checklistSystems] })

/** The points of an option: 0 to do, 1 done. Without `logid` those of the plan, else those of a finished job. */
interface OptionPoint { devtypename?: string, devnum?: string, comment?: string }
export const optionPoints = get<{ page: number, limit: number, optionid: Id, logid: Id, status: 0 | 1 }, OptionPoint[]>('/platform/maintenance/imstart/wb/point')

// Making a plan

interface TypeCount { devType: Id, devTypeName?: string, pointCount?: Id }
interface FloorCount { floor: Id, pointCount?: Id }
export const typeCounts = get<{ bid: Id }, TypeCount[]>('/platform/maintenance/intellectWb/devType/point')
export const floorCounts = get<{ bid: Id }, FloorCount[]>('/platform/maintenance/intellectWb/floor/point')
export const systemDictionary = get<object, { sysId: Id, sysName?: string }[]>('/platform/maintenance/intellectWb/system/dic')
/** Takes long. */
export const addPlan = post<{ bid: Id, sysList: Id[] }>('/platform/maintenance/plan/add', { timeout: 100000, changes: () => [buildingList, buildingState] })

interface PointRow { pointId: Id, devNum?: string, pointDesc?: string }
interface PointQuery { bid: Id, page: number, limit: number }
export const pointsOfType = get<PointQuery & { devType: Id }, PointRow[]>('/platform/maintenance/intellectWb/devType/point/list')
export const pointsOfFloor = get<PointQuery & { floor: Id }, PointRow[]>('/platform/maintenance/intellectWb/floor/point/list')
/** A point as it is corrected; what else it has goes back as it came. */
export interface EditedPoint extends PointRow {
  bid?: Id
  sysId?: Id
  sysName?: string
  devType?: Id
  devTypeName?: string
  floor?: number | null
  stype?: Id
}
export const pointRecord = get<{ bid: Id, pointId: Id }, EditedPoint>('/platform/maintenance/intellectWb/point/detail')
export const editPoint = post<EditedPoint>('/platform/maintenance/intellectWb/point/edit', { changes: () => [pointsOfType, pointsOfFloor, typeCounts, floorCounts] })

// What a plan and its jobs have come to

export interface PlanOption {
  optionId: Id
  optionName?: string
  /** 1 is checked by eye. */
  checkType?: Id
  status?: Id
  method?: string
  faultdesc?: string | null
  path?: string | null
  intellectWbEnclosureList?: OptionPhoto[] | null
}
interface PlanPeriod { sysList?: { sysName?: string, percent?: number, optionList?: PlanOption[] | null }[] | null }
interface PlanProgress { percent?: number, month?: PlanPeriod | null, quarter?: PlanPeriod | null, year?: PlanPeriod | null }
export const planProgress = get<{ bid: Id, wbTime: string }, PlanProgress>('/platform/maintenance/intellectWb/plan/detail')

interface JobRow { id: Id, starttime?: string, endtime?: string, usetime?: string, orgname?: string }
export const jobList = get<{ bid: Id, page: number, time: '', limit: number }, JobRow[]>('/platform/maintenance/imstart/record/list')
interface JobPeriod { name?: string, perplan?: number, goal?: number, sysList?: { val?: string, per?: number, options?: ChecklistOption[] | null }[] | null }
interface JobRecord {
  intellectWbLog?: { endtime?: string, usetime?: string, endLogId?: Id } | null
  intellectWbPlanPersonnelList?: { username?: string }[] | null
  moonplan?: JobPeriod | null
  quartplan?: JobPeriod | null
  yearplan?: JobPeriod | null
}
export const jobRecord = get<{ bid: Id, id: Id }, JobRecord>('/platform/maintenance/imstart/record/info')
/** The address of a finished job's report. */
export const jobReport = get<{ endLogId?: Id }, { path?: string }>('/platform/operate/record/wb/detail')
