// The team being managed, which need not be the current one. Pages tell one another by stored keys, but each keeps the
// team that it was opened with: after a reload it may come back when another team has been managed since.
import type { Id } from '../../../core/request'
import { currentOrg, findTeam } from '../../../core/session'

export interface Managed { orgSign?: Id, role?: string }

/** Hands a team, with the user's role in it, to the page that is opened next. */
export function manage(orgSign: Id): Managed {
  const role = findTeam(orgSign)?.base.roleCode ?? ''
  localStorage.setItem('selectOrg', String(orgSign))
  localStorage.setItem('isManager', role)
  return { orgSign, role }
}

export const managedTeam = ({ orgSign }: Managed) => orgSign ?? localStorage.getItem('selectOrg') ?? currentOrg.value
export const managesTeam = ({ role }: Managed) => (role ?? localStorage.getItem('isManager')) === 'MANAGER'
