// Calls and records of which several areas know.
import { get, post, type Id } from '../core/request'
import type { UploadEntry } from '../kit/photos/photo'
import { buildingCards, decidedFires, fireCount, pressurePoint, waitingFires, waterPoint } from './buildings/summary'

/** An event of a building: an alarm, a fault. */
export interface EventKey { bid: Id, id: Id }

// Buildings

export interface AppBuildingRow {
  bid: Id
  buildingName?: string
  /** Open items of the app, such as unhandled fire alarms. */
  unTreatedNum?: Id
  videoNum?: Id
}
export interface BuildingQuery { search: string, appCode?: string, page: number, limit: number }

/** The buildings of the current team that have an app. Some twenty areas open on them. */
export const appBuildingList = get<BuildingQuery, AppBuildingRow[]>('/platform/building/base/app/list')

export interface BuildingRow {
  bid: Id
  buildName?: string
  orgName?: string
  /** 1 is certified. */
  approve?: Id
  /** -1 or nothing: no score. */
  safetyScore?: Id | null
  /** Under the guarantee programme. */
  isGrard?: boolean | Id
}

/** The current team's buildings; `buildName` narrows them. */
export const searchBuildings = get<{ page: number, limit: number, buildName?: string, order?: string }, BuildingRow[]>('/platform/building/base/list')

export interface MaintenanceKind {
  /** 0: intelligent maintenance is running, 1: classic maintenance. */
  isold?: Id
  /** The checklist on site is to open. */
  haslist?: boolean | Id
  planId?: Id
}
/** Which job runs in a building, and whether the user takes part in it. */
export const maintenanceKind = get<{ bid: Id }, MaintenanceKind>('/platform/building/base/wb/type')

// Fire systems

export interface DeviceType { devType: Id, devtypeName?: string }
/** A fire system that a monitoring point may belong to, with its types of device. */
export interface FireSystem {
  sysid: Id
  sysName?: string
  type?: DeviceType[] | null
}
/** The systems for points of a class, `stype`. */
export const fireSystems = get<{ stype?: Id }, FireSystem[]>('/platform/point/base/develop/listApp')

/** The floors of a building; those below the ground are negative. */
export const floorDictionary = get<{ bid: Id }, number[]>('/platform/maintenance/intellectWb/floor/dic')

// Devices at monitoring points

/** What every device tells of itself. */
export interface DeviceInfo {
  devTypeName?: string
  /** The platform spells it both ways. */
  devNum?: string
  devnum?: string
  pointDesc?: string
  floor?: Id | null
  zone?: string
  logtime?: string
  file?: UploadEntry[] | null
}

const photographed = { timeout: 10000, changes: () => [waterPoint, pressurePoint] }
/** The photo of a point: `file` holds all that it has from then on. */
export const saveImage = post<{ bid: Id, pointId: Id, file: UploadEntry[] }, { attachId?: Id }>('/platform/point/base/image/save', photographed)
export const deleteImage = post<{ pointId: Id, attachId?: Id }>('/platform/point/base/image/delete', photographed)

// Teams and people

/** A team as somebody sees it who isn't in it. */
export interface TeamInfo {
  orgCode: Id
  orgid?: Id
  orgName: string
  wholeAddress?: string
  /** Its first administrator. */
  userid?: Id
  userName?: string
  phone?: string
  manager?: { userName?: string, phone?: string }[] | null
}

/** Finds a team by its number. */
export const findByCode = get<{ findCode: string }, TeamInfo>('/platform/center/org/organ')

export interface OrgUser {
  userid: Id
  userName?: string
  phone?: string
  /** "MANAGER": in charge of the building. */
  roleCodeInBd?: string
  /** "MANAGER": administrator of the team. */
  roleCodeInOrg?: string
}
export interface BuildingTeam {
  orgid: Id
  orgCode: Id
  orgName?: string
  /** The team's part in the building. */
  teamTag?: string
  userCount?: Id
  orgUsers?: OrgUser[] | null
}

export const allOrgs = get<{ bid: string, page: number, limit: number, search: string }, BuildingTeam[]>('/platform/center/org/building/allOrgs')

// Messages

/** A kind of messages. */
export interface MenuEntry {
  typeId: Id
  /** Its latest message. */
  last?: { content?: string, createTime?: string } | null
  /** 1: the user doesn't want to be disturbed by them. */
  disturb?: Id
  unReadCount?: Id
}
/** The number beside a class of messages, and whether it gets a dot: muted kinds count for the dot only. */
type ClassCounts = { [Count in `${'unReadCount' | 'allUnReadCount'}${1 | 2 | 3 | 4}`]?: Id }
export interface MessageMenu extends ClassCounts {
  msgMenu?: MenuEntry[] | null
  /** All that is unread in the team. */
  personOrganMsgCount?: Id
}
/** `type` is a class of messages; 0 stands for all. */
export const msgClassify = get<{ orgCode: Id, type: Id }, MessageMenu>('/platform/msg/msgClassify')

// Fire alarms

/** A decided alarm leaves the waiting ones by itself (`fire/decision.ts`). */
export const decided = { changes: (done: boolean) => [decidedFires, fireCount, appBuildingList, buildingCards, ...done ? [] : [waitingFires]] }
/** A real fire. */
export const processed = post<EventKey>('/platform/fire/flow/processed', decided)
/** A false alarm. */
export const distort = post<EventKey>('/platform/fire/flow/distort', decided)

interface AlarmRecord {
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
