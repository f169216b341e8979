// The teams that work on a building, each with its people there: to look up, and to choose from.
import { computed, reactive, ref, watch } from 'vue'
import { listOf, type Id, type Options } from '../../core/request'
import { allOrgs, type BuildingTeam } from '../api'
import { usePagedList } from '../../kit/list/list'
import type { Call } from '../../kit/page'

/** A team's people that a search text leaves: all of a team that it names, else those that it names. */
export function even({ orgName, orgUsers }: BuildingTeam, search: string) {
  const people = listOf(orgUsers)
  return orgName?.includes(search) ? people : people.filter(({ userName }) => !search || userName?.includes(search))
}
/** The teams that a search text leaves: those that it names, and those of people that it names. */
const eventeam = (teams: BuildingTeam[], search: string) =>
  teams.filter(team => !search || team.orgName?.includes(search) || even(team, search).length)

export type BuildingMembers = ReturnType<typeof useBuildingMembers>

/**
 * A building's teams with a search text, for `MemberTeams.vue`. To choose from (`choosing`), all stand open and tell how
 * many people they have; otherwise they are closed and tell how many are shown. The screen calls `list.ask()`.
 */
export function useBuildingMembers(call: Call, bid: Id, choosing = false, options?: Options) {
  const searchValue = ref('')
  /** The teams that the user or a search has opened or closed. They stay so when the list loads again. */
  const chevronflag = reactive(new Map<Id, boolean>())
  const all = usePagedList(call, {
    // The platform would narrow the teams by a text, and those it left out were missing once the text is gone.
    load: () => allOrgs({ bid: String(bid), page: 1, limit: 100, search: '' }, options),
    id: team => team.orgid,
  })
  const teams = computed(() => eventeam(all.rows.value, searchValue.value))

  // What a search has opened stays open after it.
  watch(teams, (shown) => {
    if (searchValue.value) for (const { orgid } of shown) chevronflag.set(orgid, true)
  })

  const isOpen = ({ orgid }: BuildingTeam) => !!searchValue.value || (chevronflag.get(orgid) ?? choosing)

  return {
    searchValue,
    /** The teams as they are shown; there are never more than those of the first page. */
    list: { ...all, rows: teams, more: async () => {} },
    all: all.rows,
    changed: all.changed,
    isOpen,
    count: (team: BuildingTeam) => choosing ? team.userCount ?? 0 : even(team, searchValue.value).length,
    toggle(team: BuildingTeam) {
      if (!searchValue.value) chevronflag.set(team.orgid, !isOpen(team))
    },
  }
}
