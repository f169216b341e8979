import { ref, watch } from 'vue'
import { usePagedList } from '../shared/list'
import { usePage } from '../shared/page'
import type { Id } from '../shell/request'
import { assignedBuildings } from './api'
import { managedTeam, type Managed } from './managed'

/** The buildings of a team that one of its members is assigned to, or the others, found by name. */
export function useAssigned(type: 'yes' | 'no', loaded = () => {}) {
  const page = usePage<Managed & { userid: Id }>()
  const of = { orgSign: managedTeam(page.values), userid: page.values.userid }
  const value = ref('')
  const list = usePagedList(async (request) => {
    const reply = await page.call(request)
    if (reply.ok) loaded()
    return reply
  }, { load: () => assignedBuildings({ ...of, type, searchName: value.value }), id: building => building.bid })
  list.ask()
  watch(value, text => text || list.ask())
  return { ...page, of, value, list }
}
