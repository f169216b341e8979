import { get, post, type Id } from '../../core/request'

// Electrical fire monitors

interface MonitorQuery { orgCode: Id, bid: Id, page: number, limit: number, search: string }
export interface MonitorRecord {
  bid?: Id
  pid?: Id
  pointid?: Id
  pointDesc?: string
  time?: string
  devTypeName?: string
  /** 0 offline, 1 online. */
  devStatus?: Id | null
  /** 1: in alarm. */
  state?: Id | null
  statusNum?: Id | null
  /** What it tells of itself, with "," between the texts; arc extinguishers name it `monitorStatus`. */
  statusDec?: string | null
  monitorStatus?: string | null
  /** 1 for three phases, 0 for one. */
  genre?: Id | null
  temperature?: Id | null
  eleCurrent?: Id | null
}
export const onlineMonitors = get<MonitorQuery, MonitorRecord[]>('/platform/electric/build/online/monitoring')
export const arcExtinguishers = get<MonitorQuery, MonitorRecord[]>('/platform/electric/build/equipmentList')
export const arcDetectors = get<MonitorQuery, MonitorRecord[]>('/platform/electric/build/fault/arcs')

/** Leakage, energy; voltage, current and temperature of each phase, and the temperature of the neutral. */
export type Measure = 'ld' | 'e1' | 'ua' | 'ub' | 'uc' | 'ia' | 'ib' | 'ic' | 'ta' | 'tb' | 'tc' | 'tn'

interface MonitorKey { bid: Id, orgCode: Id, pid: Id, pointid: Id }
interface Monitor extends Partial<Record<Measure, Id | null>> {
  pointDesc?: string
  pointid?: Id
  devStatus?: Id | null
  installTime?: string
  statusDec?: string
  monitorStatus?: string
  genre?: Id | null
  temperature?: Id | null
  eleCurrent?: Id | null
  /** The number of arcs. */
  count?: Id | null
  installLocation?: { locationPic?: string }[] | null
}
export const onlineMonitor = get<MonitorKey, Monitor>('/platform/electric/equipment/online/point/detail')
export const arcExtinguisher = get<MonitorKey, Monitor>('/platform/electric/equipment/detail')
export const arcDetector = get<MonitorKey, Monitor>('/platform/electric/equipment/arcs/point/detail')

interface ChartQuery { bid: Id, orgCode: Id, pointid: Id, startTime: string, endTime: string }
/** Each list goes with the times. */
type MonitorChart = { time?: string[] | null } & Partial<Record<Measure, (Id | null)[] | null>>
export const onlineChart = get<ChartQuery, MonitorChart>('/platform/electric/chart/onlineMonitoring')
export const extinguisherChart = get<ChartQuery, MonitorChart>('/platform/electric/chart/extinctionArcs')
export const arcChart = get<ChartQuery, MonitorChart>('/platform/electric/chart/arcs')

// Smart electrical boxes and their circuits

interface BoxRow {
  hid?: Id
  remark?: string
  logtime?: string
  devTypeName?: string
  /** Here 0 is a fault, which `devStatusInfo` names. */
  devStatus?: Id | null
  devStatusInfo?: string
}
export const boxes = get<{ bid: Id, page: number, limit: number, search: string }, BoxRow[]>('/platform/electric/electricBox/list')

interface CircuitState {
  hid?: Id
  isOnline?: Id | null
  /** 0: switched off. */
  onOff?: Id | null
  /** 0: normal; `statusval` names anything else. */
  devStatus?: Id | null
  statusval?: string
  pressA?: Id | null
  currentA?: Id | null
  leakage?: Id | null
  temperatureA?: Id | null
}
export interface CircuitRow extends CircuitState {
  id?: Id
  bid?: Id
  pointid?: Id
  comment?: string
  /** The power. */
  aW?: Id | null
  logtime?: string
  /** The greatest power. */
  maxval?: Id | null
  /** The greatest current, whatever its name says. */
  minval?: Id | null
}
export const circuits = get<{ bid: Id, hid: Id, page: number, limit: number, search: string }, CircuitRow[]>('/platform/electric/electricBox/point/list')
const operated = { changes: () => [circuits, circuit] }
export const switchCircuit = post<{ bid?: Id, id?: Id, controltype: 0, onOff: 0 | 1 }>('/platform/electric/electricBox/point/onOff', operated)
export const saveCircuit = post<{ bid?: Id, hid?: Id, pointid?: Id, comment?: string, maxPower: Id, maxCurrent: Id }>('/platform/electric/electricBox/point/update', operated)

export interface Circuit extends CircuitState {
  /** 2016: three phases. */
  devtype?: Id | null
  /** Energy. */
  e1?: Id | null
  pressB?: Id | null
  pressC?: Id | null
  currentB?: Id | null
  currentC?: Id | null
  temperatureB?: Id | null
  temperatureC?: Id | null
  /** Of the neutral. */
  temperatureD?: Id | null
}
export const circuit = get<{ bid: Id, id: Id }, Circuit>('/platform/electric/electricBox/point/info')

export type CircuitSeries = `${'press' | 'current' | 'temperature'}${'A' | 'B' | 'C'}List` | 'temperatureDList' | 'temperatureNList' | 'leakageList' | 'e1List'
type CircuitHistory = { devtype?: Id | null, logtimeList?: string[] | null } & Partial<Record<CircuitSeries, (Id | null)[] | null>>
export const circuitHistory = get<{ bid: Id, id: Id }, CircuitHistory>('/platform/electric/electricBox/point/history')
