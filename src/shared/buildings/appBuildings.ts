// The buildings of the current team that have an app. Some twenty areas open on them.
import { get, type Id } from '../../core/request'

export interface AppBuildingRow {
  bid: Id
  buildingName?: string
  /** Open items of the app, such as unhandled fire alarms. */
  unTreatedNum?: Id
  videoNum?: Id
}
export interface BuildingQuery { search: string, appCode?: string, page: number, limit: number }

export const appBuildingList = get<BuildingQuery, AppBuildingRow[]>('/platform/building/base/app/list')
