import { get, post, type Id } from '../../core/request'
import type { DeviceInfo } from '../../shared/api'
import { waterPoint } from '../../shared/buildings/summary'

/** `search` finds points by number or description, `diffType` those of a kind that the schematic names. */
export interface PointQuery { bid: Id, page: number, limit: number, sysId: Id, search?: string, diffType?: Id }

export interface PumpRow {
  bid?: Id
  pid?: Id
  pointdesc?: string
  devTypeName?: string
  logTime?: string
  /** 1 main pump, 0 standby pump. */
  isMain?: Id | null
  powerStatus?: string
  runStatus?: string
  startStatus?: string
  faultStatus?: string
  elec?: Id | null
}
export interface ReadingRow {
  bid?: Id
  pid?: Id
  pointDesc?: string
  devTypeName?: string
  logTime?: string
  value?: Id | null
  /** 0 normal, 1 too low, 2 too high. */
  flag?: Id | null
  /** 0: wireless, with a battery (`power`) and a signal, both in per cent. */
  isWired?: Id | null
  signals?: Id | null
  power?: Id | null
  /** 0: offline. */
  isonline?: Id | null
}
export interface LevelRow {
  bid?: Id
  pointid?: Id
  pid?: Id
  pointDesc?: string
  typeName?: string
  logtime?: string
  value?: Id | null
  /** As `flag` of the other readings. */
  state?: Id | null
}

export const pumps = get<PointQuery, PumpRow[]>('/platform/water/pump/timelys')
export const pressures = get<PointQuery, ReadingRow[]>('/platform/water/press/timelys')
export const flows = get<PointQuery, ReadingRow[]>('/platform/water/stream/timelys')
export const levels = get<PointQuery, LevelRow[]>('/platform/water/base/list')
export const temperatures = get<PointQuery, ReadingRow[]>('/platform/water/temperature/timelys')

/** A place of the schematic; without `diffType` the building has no device there. */
export interface SchematicDevice { diffType?: Id | null, value?: Id | null, state?: Id | null, flag?: Id | null }
/** `device1` the upper tank, 2 the end of the network, 3 its main pipes, 4 the pumps, 5 a lower store, 6 the municipal supply. */
type Schematic = { [Device in `device${1 | 2 | 3 | 4 | 5 | 6}`]?: SchematicDevice | null }
export const schematic = get<{ bid: Id, sysId: Id }, Schematic>('/platform/water/build/device/list')

/** A point by itself. Its readings are raw where they have a `unit`, the divisor. */
export interface PointDetail extends DeviceInfo {
  value?: Id | null
  unit?: Id | null
  maxval?: Id | null
  minval?: Id | null
  statusval?: string
  /** 1: the platform's analysis has set the thresholds. */
  algorithmFlag?: Id | null
  power?: Id | null
  signals?: Id | null

  /** Of a pump: 1 main, 0 standby, 2 neither. */
  isMain?: Id | null
  startstatus?: Id | null
  runstatus?: Id | null
  faultstatus?: Id | null
  powerstatus?: Id | null
  elec?: Id | null
  /** 1: can be started from the phone. */
  remote?: Id | null
}
export const deviceDetail = get<{ bid: Id, pointid: Id }, PointDetail>(waterPoint.path)
export const remoteStart = post<{ bid: Id, pointid: Id }>('/platform/water/pump/remote/start', { changes: () => [deviceDetail, pumpHistory, pumps, schematic] })

/** What a pump did, or what a gauge read. */
export interface PointRecord { logTime?: string, value?: Id | null, changeTag?: string, isMain?: Id | null, elec?: Id | null }
interface RecordQuery { bid: Id, page: number, limit: number, type?: 'list' }
export const pumpHistory = get<RecordQuery & { pid: Id }, PointRecord[]>('/platform/water/pump/history')
export const pressureHistory = get<RecordQuery & { pid: Id }, PointRecord[]>('/platform/water/press/history')
export const flowHistory = get<RecordQuery & { pid: Id }, PointRecord[]>('/platform/water/stream/history')
export const levelHistory = get<RecordQuery & { pointid: Id }, PointRecord[]>('/platform/water/base/detailed/list')
export const temperatureHistory = get<RecordQuery & { pid: Id }, PointRecord[]>('/platform/water/temperature/history')
