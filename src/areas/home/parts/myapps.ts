import { computed, watch } from 'vue'
import { usePagedList } from '../../../kit/list/list'
import type { Call } from '../../../kit/page'
import { actForTeam, currentOrg, hasTeam } from '../../../core/session'
import { myApps } from '../api'
import { knownApps } from './apps'

/** The user's apps in the current team. With another team they are gone at once, and its own are asked for. */
export function useMyApps(call: Call) {
  actForTeam() // somebody who was taken into a team meanwhile has none yet

  const list = usePagedList(call, { load: () => myApps(), id: () => null })
  watch(() => String(currentOrg.value), () => {
    list.clear()
    if (hasTeam()) list.ask()
  })
  return { ...list, apps: computed(() => knownApps(list.rows.value)) }
}
