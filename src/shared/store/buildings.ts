import type { Id } from '../../core/request'
import { defineModule } from '../../core/store'
import type { BuildingRow, Flag } from './records'

export const { state: buildings, set: setBuildings, kept: keptBuildings } = defineModule(() => ({
  building_refresh: '0' as Flag,
  addteam_refresh: '0' as Flag,
  addPeople_refresh: '0' as Flag,
  point_refresh: '0' as Flag,
  buildingList: [] as BuildingRow[],
  /** The app permissions are granted to a new team ("0"), viewed ("1") or edited ("2"). */
  permitssettingstatus: '0' as '0' | '1' | '2',
  /** The user's rights in the open building. */
  userincurrentbuilding: {} as BuildingAuth,
  point_management: {} as AppStatus,
  point_detail: {} as Partial<PointRecord>,
}))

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
export interface AppStatus {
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
