// The records that several areas hand one another. Only ids are sure to come; numbers may come as texts.
import type { Id } from '../../core/request'

/** An event of a building: an alarm, a fault. */
export interface EventKey { bid: Id, id: Id }

/** Somebody who may take part in a maintenance job. */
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
