import { get, type Id } from '../../../core/request'

export interface Hydrant {
  pid: Id
  number?: string
  address?: string
  fireCockType?: string
  /** 0 offline, 1 normal, 2 faulty, 3 too low. */
  devstatus?: Id
  /** In MPa. */
  value?: Id | null
  signals?: Id | null
  power?: Id | null
  lng?: Id | null
  lat?: Id | null
  maxval?: Id | null
  minval?: Id | null
}
interface AreaQuery { province: string, city: string, county: string, district?: string }

export const allHydrants = get<AreaQuery, { fireCockList?: Hydrant[] | null }>('/platform/point/firecock/getAllFireCock')
export const hydrantPage = get<AreaQuery & { page: number, limit: number, number: string }, Hydrant[]>('/platform/point/firecock/getAllFireCockPage')

export interface PressureRecord {
  value?: Id
  /** 0 normal, 1 too high, 2 too low. */
  flag?: Id
  logTime?: string
}
export const pressureRecords = get<{ page: number, limit: number, pid: Id, maxval?: Id | null, minval?: Id | null }, PressureRecord[]>('/platform/point/firecock/getFireCockDetail')
