import type { AppStatus, BuildingAuth } from '../../shared/store/buildings'
import type { BuildingRow } from '../../shared/store/records'
import { get, post, type Id } from '../../core/request'

interface PageQuery { page: number, limit: number }
interface OfBuilding { bid: Id }

/** How many fire alarms, faults or hidden dangers are handled, being handled (not of fire alarms) and open. */
export interface CountDetail { processedNum?: Id, doingNum?: Id, untreatedNum?: Id }

export interface BuildingCard {
  bid: Id
  buildName?: string
  /** -1: none. */
  safetyScore?: Id | null
  /** Its place among the platform's buildings, and how many percent of them it beats. */
  scoreDetail?: { rank?: Id, ranking?: Id } | null
  fireDetail?: CountDetail | null
  faultDetail?: CountDetail | null
  riskDetail?: CountDetail | null
  /** Today's patrol, and how many percent of it are done. */
  dayDetail?: { isDo?: boolean | Id, completionRates?: Id } | null
  /** This month's fire-prevention check. */
  moonDetail?: { isDo?: boolean | Id } | null
  /** 3: maintenance is running. */
  bstatus?: Id
}

export interface MaintenanceKind {
  /** 0: intelligent maintenance is running, 1: classic maintenance. */
  isold?: Id
  /** The checklist on site is to open. */
  haslist?: boolean | Id
  planId?: Id
}

export interface BuildingBase {
  buildName?: string
  /** 1 is certified. */
  approve?: Id
  safetyScore?: Id | null
  rank?: Id
  ranking?: Id
}

export interface InsuranceRow {
  /** 1: the platform's functions, anything else: accidents by fire. */
  insuranceId?: Id
  /** In force for the building now. */
  gurad?: boolean
  /** The limit counts in units of 10000. */
  guardPlanInsurance?: { insuranceName?: string, description?: string, securityLimit?: Id } | null
}

export interface BuildingDetail {
  base?: {
    name?: string
    wholeAddress?: string
    area?: Id
    height?: Id
    upperNum?: Id
    downNum?: Id
    floorArea?: Id
  } | null
  /** Codes of `building_dic`, and what the control room is known by. */
  other?: {
    structType?: Id
    useNature?: Id
    useType?: Id
    fireRate?: Id
    fireDangerRate?: Id
    ctrlPhone?: Id
    ctrlNo?: Id
    /** A host's brand and number stand at the same place. */
    alarmHostBrand?: string[] | null
    alarmHostCode?: Id[] | null
    isDanger?: Id
    isKeyunit?: Id
    usedDate?: Id
  } | null
}

export const buildingNumber = get<object, Id>('/platform/building/base/build/number')
export const buildingList = get<PageQuery, BuildingRow[]>('/platform/building/base/build/list')
export const searchBuildings = get<PageQuery & { buildName?: string, order?: string }, BuildingRow[]>('/platform/building/base/list')
export const cardList = get<PageQuery, BuildingCard[]>('/platform/building/base/card/list')
export const maintenanceKind = get<OfBuilding, MaintenanceKind>('/platform/building/base/wb/type')

export const buildingInfo = get<OfBuilding, { base?: BuildingBase | null, auth?: BuildingAuth | null }>('/platform/building/base/info')
export const appStatus = get<OfBuilding, AppStatus>('/platform/building/base/appstatus')
export const buildingDetail = get<OfBuilding, BuildingDetail>('/platform/building/base/detail')
export const isGuarded = get<OfBuilding, boolean>('/platform/building/guard/building/isGrard')
export const insuranceList = get<OfBuilding, InsuranceRow[]>('/platform/building/guard/building/insurance/list')

export const createBuilding = post<{ name: string, wholeAddress: string }>('/platform/building/base/create')
export const sendVerify = post<OfBuilding>('/platform/building/manage/sendVerify')
export const transfer = post<OfBuilding>('/platform/building/manage/transfer')
