import { usePage } from '../../../kit/page'
import { useSearchList } from '../../../kit/list/searchList'
import type { Id } from '../../../core/request'
import { assignedBuildings, type AssignedBuilding } from '../api'
import { managedTeam, type Managed } from './managed'

/** The buildings of a team that one of its members is assigned to, or the others, found by name. */
export function useAssigned(type: 'yes' | 'no') {
  const page = usePage<Managed & { userid: Id }>()
  const of = { orgSign: managedTeam(page.values), userid: page.values.userid }
  const list = useSearchList(page.call, (_, searchName) => assignedBuildings({ ...of, type, searchName }), { id: (building: AssignedBuilding) => building.bid })
  list.ask()
  return { ...page, of, list }
}
