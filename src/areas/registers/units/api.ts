import { get, post, type Id } from '../../../core/request'

interface UnitRow {
  unitId: Id
  unitName?: string
  wholeAddress?: string
}
/** Texts may be empty. */
export interface Unit extends UnitRow {
  province?: Id
  city?: Id
  county?: Id
  /** Its street. */
  district?: Id
  address?: string
  /** One of `parts/types.ts`. */
  type?: Id
  /** 1: yes. */
  hasFacilities?: Id
  corporation?: string
  corporationPhone?: string
  corporationCard?: string
  registrationCode?: string
  safeManager?: string
  safeManagerPhone?: string
  safeCharge?: string
  safeChargePhone?: string
  unitPhotoUrl?: string
  /** 0 for no position. */
  lng?: Id | null
  lat?: Id | null
}

export const units = get<{ page: number, limit: number, search: string }, UnitRow[]>('/platform/point/nineSmallUnit/getNineSmallUnitList')
export const unitDetail = get<{ unitId: Id }, Unit>('/platform/point/nineSmallUnit/getNineSmallUnitDetail')
const changed = { changes: () => [units, unitDetail] }
export const deleteUnit = post<{ unitId: Id }>('/platform/point/nineSmallUnit/deleteUnit', changed)
/** Without a `unitId` it is a new one. */
export const saveUnit = post<Omit<Unit, 'unitId' | 'type'> & { unitId?: Id, unitType: Id }>('/platform/point/nineSmallUnit/saveOrUpdateUnit', changed)
