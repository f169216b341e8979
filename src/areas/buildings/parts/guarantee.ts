// A building's guarantees: one for failures of the platform's functions, the others for accidents by fire.
import { open } from '../../../core/navigation'
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import type { InsuranceRow } from '../api'

export const isPlatform = ({ insuranceId }: InsuranceRow) => same(insuranceId, 1)

/** Opens the page that explains a guarantee. */
export const gonext = (row: InsuranceRow, building: { bid: Id, score?: Id | null }) =>
  open(isPlatform(row) ? 'platformSafeguard' : 'fireSafeguard', building)
