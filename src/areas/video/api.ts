import { get, post, type Id } from '../../core/request'
import type { AppBuildingRow, BuildingQuery } from '../../shared/api'

// Plain cameras

export const videoBuildings = get<BuildingQuery, AppBuildingRow[]>('/platform/video/base/building/list')
interface PlainCamera { position?: string, path?: string }
export const plainCameras = get<{ search: string, page: number, limit: number, bid: Id }, PlainCamera[]>('/platform/video/base/list')

// Cameras that notice something by themselves

/** The platform spells the place so. A message brings only these fields. */
export interface Camera { id?: Id, pid?: Id, bid?: Id, path?: string, localtion?: string }
export const cameras = get<{ search: string, page: number, limit: number, bid: Id }, Camera[]>('/platform/operate/accept/video/getVideoList')

export interface VideoAlarm {
  picurl?: string
  statusval?: string
  comment?: string
  /** In milliseconds. */
  logtime?: Id | null
  brandname?: string
  devnum?: string
}
/** Of a building within some days, or of one camera (`vid`). */
export const alarmRecords = get<{ search: '', page: number, limit: number, bid?: Id, vid?: Id, startTime?: string, endTime?: string }, VideoAlarm[]>('/platform/operate/accept/video/getAlarmRecord')
export const cameraPoint = get<{ pid?: Id }, { pointid?: Id, devtypename?: string, comment?: string, floor?: Id | null }>('/platform/operate/accept/video/getVideoDetail')

interface PointQuery { search: string, page: number, limit: number, bid?: Id, vid?: Id }
interface PointRow { devtypename?: string, devnum?: string, comment?: string }
/** The points near a camera. The `id` of a row is that of the relation. */
export const relatedPoints = get<PointQuery, (PointRow & { id: Id })[]>('/platform/operate/accept/video/getRelatedPoints')
export const otherPoints = get<PointQuery, (PointRow & { pid: Id })[]>('/platform/operate/accept/video/getNotRelatedPoints')
const related = { changes: () => [relatedPoints, otherPoints] }
export const bindPoints = post<{ binds: { bid?: Id, pid: Id, vid?: Id }[] }>('/platform/video/base/point/bindings', related)
export const unbindPoint = post<{ pid: Id, bid?: Id, vid?: Id }>('/platform/video/base/point/remove', related)
