import { get, type Id } from '../../core/request'
import type { AppBuildingRow, BuildingQuery } from '../../shared/api'

interface OfBuilding { bid: Id, page: number, limit: number }
interface Found extends OfBuilding { search: string }
interface Records extends OfBuilding { pid: Id }

// Combustible gas and liquid levels

export interface SensorRow {
  pointid?: Id
  pointDesc?: string
  typeName?: string
  logtime?: string
  value?: Id | null
  /** Levels are always in metres. */
  unit?: string
  /** 0: normal. */
  state?: Id | null
}
interface SensorRecord { value?: Id | null, logTime?: string }

export const gasSensors = get<Found, SensorRow[]>('/platform/combustgas/base/list')
export const gasRecords = get<OfBuilding & { pointid: Id }, SensorRecord[]>('/platform/combustgas/base/detailed/list')

export const levelBuildings = get<BuildingQuery, AppBuildingRow[]>('/platform/fluidgauge/base/building/list')
export const levelGauges = get<OfBuilding, SensorRow[]>('/platform/fluidgauge/base/list')
export const levelRecords = get<{ pointid: Id, page: number, limit: number }, SensorRecord[]>('/platform/fluidgauge/base/detailed/list')

// Smoke detectors

interface SmokeRow {
  pid?: Id
  comment?: string
  devnum?: string
  name?: string
  logTime?: string
  /** In per cent, as `power`. */
  signals?: Id | null
  power?: Id | null
  temperature?: Id | null
}
interface SmokeDevice {
  imei?: string
  sim?: string
  power?: Id | null
  temperature?: Id | null
  /** How dense the smoke is. */
  value?: Id | null
  semaphore?: Id | null
  signalSNR?: Id | null
}
interface SmokeRecord { status?: string, time?: string }

export const smokeDetectors = get<Found & { floor: string }, SmokeRow[]>('/platform/smoke/web/list')
/** The detector's `pid` goes as its id. */
export const smokeDevice = get<{ bid: Id, id: Id }, SmokeDevice>('/platform/smoke/web/info')
export const smokeRecords = get<Records, SmokeRecord[]>('/platform/smoke/web/detail')

// Displacement sensors

export interface ShiftRow {
  pid?: Id
  pointDesc?: string
  devNum?: string
  name?: string
  logTime?: string
  signals?: Id | null
  power?: Id | null
  /** 0: offline. */
  isonline?: Id | null
  /** 0: normal; `statusval` tells anything else. */
  status?: Id | null
  statusval?: string
}
interface StateRecord { statusval?: string, logtime?: string, time?: Id }

export const shiftSensors = get<Found, ShiftRow[]>('/platform/water/shift/timelys')
export const shiftRecords = get<Records, StateRecord[]>('/platform/water/shift/history')

// Extinguishers

export interface ExtinguisherRow {
  bid?: Id
  pid?: Id
  pointdesc?: string
  devNum?: string
  /** The plain code on its label. */
  devno?: string
  devTypeName?: string
  signals?: Id | null
  power?: Id | null
  /** The pressure, in MPa. */
  value?: Id | null
  /** Of the pressure: 0 within its limits, 1 too low, 2 too high. */
  flag?: Id | null
  /** Of each of the following codes 0 is normal. */
  devstatus?: Id | null
  devstatusname?: string
  temp?: Id | null
  tempName?: string
  press?: Id | null
  pressName?: string
  move?: Id | null
  moveName?: string
}
/** `status`: 1 the abnormal ones, 2 all. */
export const extinguishers = get<Found & { status: 1 | 2 }, ExtinguisherRow[]>('/platform/smoke/extinguisher/list')
export const extinguisherRecords = get<Records, (StateRecord & { value?: Id | null })[]>('/platform/smoke/extinguisher/history')

// Fire doors and shutters

export interface DoorRow {
  bid?: Id
  pid?: Id
  pointdesc?: string
  devTypeName?: string
  logTime?: string
  /** "开启" or "关闭". */
  devstatus?: string
}
/** `devtype`: 385 stands open by day, 386 is kept closed. `status`: 2 all, 0 the normal ones, 1 the abnormal ones. */
export const fireDoors = get<Found & { devtype: 385 | 386, status: 0 | 1 | 2 }, DoorRow[]>('/platform/draught/fireDoor/list')
export const doorRecords = get<Records, { devstatus?: string, logtime?: string }[]>('/platform/draught/fireDoor/history')

export interface ShutterRow {
  bid?: Id
  pointId?: Id
  comment?: string
  devType?: string
  logTime?: string
  /** 0: powered. */
  powerStatus?: Id | null
  /** 0: normal. */
  faultStatus?: Id | null
  /** 0: open. */
  doorStatus?: Id | null
}
/** `status`: 0 all, 1 the abnormal ones. */
export const shutters = get<Found & { status: 0 | 1 }, ShutterRow[]>('/platform/point/fireRollUpDoor/getFireRollUpDoorList')
export const shutterRecords = get<OfBuilding & { pointId: Id }, { statusDesc?: string, logTime?: string }[]>('/platform/point/fireRollUpDoor/getFireRollUpDoorHistoryDetail')
