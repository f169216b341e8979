import { changesNothing, get, post, type Id } from '../../core/request'
import { allOrgs, searchBuildings, type BuildingRow } from '../../shared/api'
import { buildingCards, buildingRows } from '../../shared/buildings/summary'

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

export interface BuildingBase {
  buildName?: string
  /** 1 is certified. */
  approve?: Id
  safetyScore?: Id | null
  rank?: Id
  ranking?: Id
}

export interface BuildingAuth {
  userId?: Id
  orgId?: Id
  orgCode?: Id
  /** 1: in charge of the building. */
  userIsMain?: Id
  /** 1: the building's main team. */
  orgIsMain?: Id
}

/** Numbers of a building's monitoring points. */
interface AppStatus {
  pointTotal?: number
  normalCountpoint?: number
  faultCount?: number
  shieldCount?: number
  /** Points whose data is still to be completed. */
  comment?: number
  addByMonth?: number
  editByMonth?: number
  addByQuart?: number
  editByQuart?: number
}

export interface InsuranceRow {
  /** 1: the platform's functions, anything else: accidents by fire. */
  insuranceId?: Id
  /** In force for the building now. */
  gurad?: boolean
  /** The limit counts in units of 10000. */
  guardPlanInsurance?: { insuranceName?: string, description?: string, securityLimit?: Id } | null
}

interface BuildingDetail {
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
export const buildingList = get<PageQuery, BuildingRow[]>(buildingRows.path)
export const cardList = get<PageQuery, BuildingCard[]>(buildingCards.path)

export const buildingInfo = get<OfBuilding, { base?: BuildingBase | null, auth?: BuildingAuth | null }>('/platform/building/base/info')
export const appStatus = get<OfBuilding, AppStatus>('/platform/building/base/appstatus')
export const buildingDetail = get<OfBuilding, BuildingDetail>('/platform/building/base/detail')
export const isGuarded = get<OfBuilding, boolean>('/platform/building/guard/building/isGrard')
export const insuranceList = get<OfBuilding, InsuranceRow[]>('/platform/building/guard/building/insurance/list')

export const createBuilding = post<{ name: string, wholeAddress: string }>('/platform/building/base/create', { changes: () => [buildingList, searchBuildings, cardList] })
export const sendVerify = post<OfBuilding>('/platform/building/manage/sendVerify', changesNothing)
export const transfer = post<OfBuilding>('/platform/building/manage/transfer', changesNothing)

/** What the teams of a building and their people change. */
const members = { changes: () => [allOrgs, noUsers] }

// What a team may use in a building

interface OfTeam<Bid = Id> { bid: Bid, targetOrgCode: Id }
interface AppRight {
  appCode: string
  /** The platform's number of the app. */
  appid: Id
  /** 1: the team may use it. */
  selected?: Id
}
/** The whole choice, not what has changed; an empty one takes the team's access away. */
interface Grant extends OfTeam<number> { appid: number[] }
export const authorizedApps = get<OfTeam, AppRight[]>('/platform/building/authorized/apps')
export const addApp = post<Grant>('/platform/building/authorized/addApp', members)
export const editApp = post<Grant>('/platform/building/authorized/editApp', members)

// Who works on a building

/** Somebody of the current team who isn't on the building yet. */
interface CandidateUser { userid: Id, name?: string, roleCodeInOrg?: string }
export const noUsers = get<{ bid: string, page: number, limit: number }, CandidateUser[]>('/platform/building/manage/noUsers')
export const addPeople = post<{ bid: string, userids: Id[] }>('/platform/building/assist/add', members)
export const removePerson = post<{ bid: string, assistId: Id }>('/platform/building/assist/remove', members)
/** Puts people in charge of the building, or takes that from one of them. */
export const addManage = post<{ bid: string, userids: Id[] }>('/platform/building/assist/addManage', members)
export const removeManage = post<{ bid: string, assistId: Id }>('/platform/building/assist/removeManage', members)

// Monitoring points

export interface PointRecord {
  id: Id
  pid: Id
  /** The point's number, as people read it. */
  pointid?: string
  comment?: string
  zone?: string
  floor?: number
  sysid?: Id
  sysName?: string
  devType?: Id
  devtypeName?: string
  stype?: Id
  /** Floors below the ground and above it. */
  downNum?: number
  upperNum?: number
  createtime?: string
  modifytime?: string
  executor?: string
}
interface Query { bid: Id, page: number, limit: number }
/** The points of a category: 1 normal, 2 faulty, 3 shielded, 4 to be completed; new and changed ones of the month 5 and 6, of the quarter 7 and 8. */
export const listSpecial = get<Query & { sid: Id }, PointRecord[]>('/platform/point/base/listSpecial')
/** Finds points by number, description and type of device. */
export const listApp = get<Query & { search: string }, PointRecord[]>('/platform/point/base/listApp')

export type PointEdit = Pick<PointRecord, 'comment' | 'zone' | 'floor' | 'sysid' | 'sysName' | 'devType' | 'devtypeName'>
export const editPoint = post<PointEdit & { bid: Id, pid: Id, id: Id }>('/platform/point/base/editApp', { changes: () => [appStatus, listSpecial, listApp] })
