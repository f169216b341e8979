import { get, type Id } from '../../core/request'
import type { AppBuildingRow, BuildingQuery, DeviceInfo } from '../../shared/api'
import { pressurePoint } from '../../shared/buildings/summary'

interface ListQuery { bid: Id, page: number, limit: number, search: string }
interface DeviceKey { bid: Id, id: Id }

// Gas extinguishing. Codes come as texts or numbers.

export interface PanelRow {
  id: Id
  bid?: Id
  comment?: string
  logtime?: string
  pointid?: Id
  devtypename?: string
  /** 0 without power. */
  powerStatus?: Id | null
  /** 0 by hand. */
  runStatus?: Id | null
  /** 1 the gas is being released. */
  spray?: Id | null
}
interface CylinderRow extends Pick<PanelRow, 'id' | 'bid' | 'comment' | 'logtime' | 'pointid' | 'devtypename'> {
  /** 0 is enough. */
  gasLevel?: Id | null
}
export const panels = get<ListQuery, PanelRow[]>('/platform/electric/gasfire/plate/list')
export const cylinders = get<ListQuery, CylinderRow[]>('/platform/electric/gasfire/steelCylinder/list')
export const panel = get<DeviceKey, Omit<PanelRow, 'id'> & { devnum?: string, floor?: Id }>('/platform/electric/gasfire/plate/info')
export const cylinder = get<DeviceKey, Omit<CylinderRow, 'id'> & {
  fireLevel?: Id | null, actualHigh?: Id | null, weight?: Id | null, preductionTime?: string, initPress?: Id | null, thickness?: Id | null
}>('/platform/electric/gasfire/steelCylinder/info')
interface GasRecord { operation?: string, statusval?: string, logtime?: string }
export const panelRecords = get<DeviceKey & { page: number, limit: number }, GasRecord[]>('/platform/electric/gasfire/plate/history')
export const cylinderRecords = get<DeviceKey & { page: number, limit: number }, GasRecord[]>('/platform/electric/gasfire/steelCylinder/history')

// Smoke control

export const windBuildings = get<BuildingQuery, AppBuildingRow[]>('/platform/draught/building/list')
/** Its states come as words. */
export interface FanRow { bid?: Id, pid: Id, pointDesc?: string, devTypeName?: string, logTime?: string, powerStatus?: string, runStatus?: string, startStatus?: string, faultStatus?: string }
export const fans = get<ListQuery, FanRow[]>('/platform/draught/fun/timely')
interface PressureRow extends DeviceInfo {
  id: Id
  bid?: Id
  pid?: Id
  /** 0 offline, 1 normal, 2 abnormal. */
  isonline?: Id
  logTime?: string
  /** In pascals. */
  value?: number | null
}
export const pressures = get<ListQuery & { type: 'all' }, PressureRow[]>('/platform/draught/fun/press/list')
export const pressure = get<{ id: Id }, PressureRow>(pressurePoint.path)
interface WindRecord { changeTag?: string, value?: number, logTime?: string }
export const fanRecords = get<{ bid: Id, pid: Id, page: number, limit: number, type: 'list' }, WindRecord[]>('/platform/draught/fun/history')
export const pressureRecords = get<{ bid?: Id, pid?: Id, id?: Id, page: number, limit: number, type?: 'list' }, WindRecord[]>('/platform/draught/fun/press/history')
