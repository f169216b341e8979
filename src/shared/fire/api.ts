import { get, post, type Id } from '../../core/request'
import type { EventKey } from '../store/records'

/** A real fire. */
export const processed = post<EventKey>('/platform/fire/flow/processed')
/** A false alarm. */
export const distort = post<EventKey>('/platform/fire/flow/distort')

export interface AlarmRecord {
  buildingName?: string
  firstTime?: string
  lastTime?: string
  zone?: string
  firePointNumber?: Id
}
export interface FlowStep {
  /** 3 a real fire, 4 a false alarm, 5 reset; less while nobody has decided. */
  flowStatus?: Id
  executor?: string
  logTime?: string
  comment?: string
}
export interface AlarmDetail { base?: AlarmRecord | null, flow?: FlowStep[] | null }

/** An alarm with what was decided about it, newest first. */
export const processDetail = get<EventKey, AlarmDetail>('/platform/fire/detail/process')
