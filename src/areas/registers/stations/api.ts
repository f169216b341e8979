import { get, post, type Id } from '../../../core/request'

/** A station as the map shows it. */
interface StationRow {
  stationId: Id
  stationCode?: string
  /** The building that it belongs to. */
  bid?: Id
  address?: string
  stationPhone?: string
  chargeMan?: string
  firemenCount?: Id
  lng?: Id | null
  lat?: Id | null
}
export interface Member {
  name?: string
  phone?: string
  /** A duty, from 1. */
  type?: Id
}
export interface Facility {
  /** 15 has a name of its own. */
  type?: Id
  count?: Id
  name?: string
}
interface Place { province?: Id, city?: Id, county?: Id, /** Its street. */ district?: Id, address?: string }
export interface Station extends Place {
  stationId?: Id
  stationCode?: string
  type?: Id
  bid?: Id
  stationPhone?: string
  memberInfo?: Member[] | null
  facilitiesInfo?: Facility[] | null
  /** Only some records have their position. */
  lng?: Id | null
  lat?: Id | null
}
interface DicEntry { code: Id, val: string }
interface UnitEntry { bid: Id, bName: string }

export const stationList = get<object, StationRow[]>('/platform/point/fireStation/getFireStationList')
export const stationDetail = get<{ stationId: Id }, Station>('/platform/point/fireStation/getFireStationDetail')
export const unitList = get<object, UnitEntry[]>('/platform/point/fireStation/getOrganBuildingList')
export const dictionary = get<{ typeCode: 'ZHSQ_XFZD_TYPE' | 'ZHSQ_XFZD_DEVICE' }, DicEntry[]>('/platform/point/nineSmallUnit/getOtherDicType')
const stations = { changes: () => [stationList, stationDetail] }
export const deleteStation = post<{ stationId: Id }>('/platform/point/fireStation/deleteStation', stations)
/** With an empty `stationId` it is a new one. */
export const saveStation = post<Omit<Station, 'type'> & { stationId: Id, stationType: Id, wholeAddress: string }>('/platform/point/fireStation/saveOrUpdateStation', stations)
