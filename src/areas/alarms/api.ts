import { get, post, type Id } from '../../core/request'
import { decided, type AlarmDetail, type EventKey } from '../../shared/api'
import { decidedFires, fireCount, waitingFires } from '../../shared/buildings/summary'

export interface AlarmRow extends EventKey {
  buildingName?: string
  zone?: string
  fireAlarmNumber?: Id
  /** Of unhandled alarms; handled ones have `logTime`. */
  lastTime?: string
  logTime?: string
  /** 3 a real fire, 4 a false alarm, 5 reset. */
  flowStatus?: Id
}
interface AlarmQuery { bid: Id, page: number, limit: number }

export const untreatedNumber = get<object, { unTreatedTotalNum?: Id }>(fireCount.path)
/** A `bid` of -1 means all buildings of the team. */
export const untreated = get<AlarmQuery, AlarmRow[]>(waitingFires.path)
export const processedList = get<AlarmQuery, AlarmRow[]>(decidedFires.path)

interface Batch { bidAndId: EventKey[] }

export const batchProcessed = post<Batch>('/platform/fire/flow/batchProcessed', decided)
export const batchDistort = post<Batch>('/platform/fire/flow/batchDistort', decided)

export interface AlarmPoint {
  pid?: Id
  devName?: string
  pointDesc?: string
  devNum?: string
  count?: Id
  /** 300 measures the temperature. */
  devType?: Id
  temperature?: Id | null
  /** A recorded clip of the place. */
  videoPath?: string | null
  firstTime?: string
  lastTime?: string
}
export const untreatedDetail = get<EventKey & { from?: string }, AlarmDetail>('/platform/fire/detail/untreated')
export const pointList = get<EventKey & { page: number, limit: number }, AlarmPoint[]>('/platform/fire/detail/pointList')

interface Period { bid: Id, period: 7 | 30 }
/** What happened on a day; each call brings its own numbers. */
interface FireDay {
  showdateTime?: string
  atFireLevel1Total?: number
  atFireLevel2Total?: number
  atFireLevel3Total?: number
  atIgnoreFireTotal?: number
  atProcessFireTotal?: number
}

export const appeared = get<Period, FireDay[]>('/platform/statistics/fire/appeared')
export const process = get<Period, FireDay[]>('/platform/statistics/fire/process')

export interface GangedEvent {
  id?: Id
  devName?: string
  firstTime?: string
  pointDesc?: string
  devNum?: string
  /** 1: under maintenance. */
  hasTag?: Id
  devStatusName?: string
}
export interface EventQuery { bid: Id, page: number, limit: number, startDay: string, endDay: string, from?: string, search: string }

export const linkageEvents = get<EventQuery, GangedEvent[]>('/platform/ganged/point/list')
export const managementEvents = get<EventQuery, GangedEvent[]>('/platform/ganged/supervise/list')
