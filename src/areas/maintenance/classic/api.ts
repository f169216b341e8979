import { get, post, type Id } from '../../../core/request'
import type { UploadEntry } from '../../../kit/photos/photo'
import { buildingCards, maintenanceMessages } from '../../../shared/buildings/summary'
import type { PersonRow } from '../intelligent/api'

export interface BuildingRow {
  bid: Id
  /** The running job. */
  planid?: Id
  buildingName?: string
  /** 0 normal, 3 under maintenance. */
  bStatus?: Id
  /** 0: the job is an intelligent one. */
  isold?: Id
  /** The start of the running job, else the last maintenance. */
  wbTime?: string | null
  userName?: string
  orgName?: string
}
export const buildingList = get<{ search: string, page: number, limit: number }, BuildingRow[]>('/platform/maintenance/build/list')

/** A building between two jobs. */
export const calmBuilding = get<{ bid: Id }, { buildingName?: string, lastTime?: string }>('/platform/maintenance/report/normal/plan')
/** This year's jobs of a purpose. */
interface YearCount { target: Id, targetName?: string, targetCount?: Id }
export const yearCounts = get<{ bid: Id }, YearCount[]>('/platform/maintenance/report/yearSta')

interface RunningJob {
  buildingName?: string
  userName?: string
  orgName?: string
  orgCode?: Id
  startTime?: string
  wbPeoples?: { userid: Id, userName?: string }[] | null
  /** They may end the job, too. */
  wbManagerPeople?: { userid: Id }[] | null
}
export const runningJob = get<{ bid: Id, planid: Id }, RunningJob>('/platform/maintenance/report/plan')

/** What a job changes by its beginning and its end. */
const works = () => [buildingList, calmBuilding, runningJob, yearCounts, jobs, buildingCards, maintenanceMessages]
export interface System { sysCode: number, sysid: number, sysName: string }
export const startJob = post<{
  bid: string, closeTime: string, target: number, targetName: string, wbAccount: string
  wbPeoples: PersonRow[], wbSystems: System[], removeAuto: '0' | '1'
}>('/platform/maintenance/sta/start', { changes: works })
export const stopJob = post<{
  bid: string, planid: Id, hasComplete: string, hasChanged: string, attach: UploadEntry[], content: string
}>('/platform/maintenance/sta/stop', { changes: works })

// What finished jobs have left. Their id is `planId` for the ratings.

export interface JobRow {
  planid?: Id
  userName?: string
  starLevel?: number
  startTime?: string
  endTime?: string
  hasComplete?: Id
  orgName?: string
}
export const jobs = get<{ bid: Id, page: number, limit: number, target: number }, JobRow[]>('/platform/maintenance/report/log')

interface JobKey { bid: Id, planid: Id }
export interface JobHead extends Pick<JobRow, 'starLevel' | 'userName' | 'startTime' | 'endTime'> { buildingName?: string, wholeAddress?: string }
export const jobHead = get<JobKey, JobHead>('/platform/maintenance/report/base/info')
interface JobDetail {
  targetName?: string
  wbSystems?: { sysName?: string }[] | null
  wbPeoples?: { userName?: string }[] | null
  description?: string
  hasComplete?: Id
  hasChanged?: Id
  attach?: UploadEntry[] | null
  summary?: string
}
export const jobDetail = get<JobKey, JobDetail>('/platform/maintenance/report/detail')
export interface JobPoint {
  hTime?: string
  devnum?: string
  comment?: string
  firePointStatus?: string
  faultPointStatus?: string
  gangedPointStatus?: string
  supervisePointStatus?: string
}
/** The points of a kind that did something during the job. */
export interface PointKind { nameapp?: string, pointNum?: Id, pointList?: JobPoint[] | null }
interface SystemLog { sysName?: string, optionList?: PointKind[] | null }
export const systemLogs = get<JobKey, SystemLog[]>('/platform/maintenance/report/sys/log')

interface RatingKey { bid: Id, planId: Id }
interface RatingRow { userName?: string, starLevel?: number, createTime?: string, comment?: string }
export const ratings = get<RatingKey & { page: number, limit: number }, RatingRow[]>('/platform/maintenance/evaluate/list')
export const hasRated = get<RatingKey, { hasEvaluate?: Id }>('/platform/maintenance/evaluate/hasEvaluated')
export interface Rating { starLevel?: number, hasAnonym?: Id, comment?: string, id?: Id }
export const ownRating = get<RatingKey, Rating>('/platform/maintenance/evaluate/info')
interface SentRating extends Required<Omit<Rating, 'id'>> { bid: number, planId: Id }
const rated = () => [jobs, jobHead, ratings, hasRated]
export const rate = post<SentRating>('/platform/maintenance/evaluate/submit', { changes: rated })
export const changeRating = post<SentRating & { id: Id }>('/platform/maintenance/evaluate/alter', { changes: rated })
