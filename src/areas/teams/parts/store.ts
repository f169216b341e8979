// What one team screen leaves for another. The lists underneath follow without a pull.
import { watch } from 'vue'
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import { defineModule } from '../../../core/store'
import type { PagedList } from '../../../kit/list/list'
import type { MemberRow } from '../api'

export const { state: team } = defineModule(() => ({
  /** The member who has just become administrator, or -1: the list shows it before it has loaded again. */
  selectId: -1 as Id,
  /** The member removed last. */
  removed: undefined as { orgSign: Id, userid: Id } | undefined,
  /** The latest decision about an application to join. */
  decided: undefined as { applyid: Id, result: Id } | undefined,
}))

/** Whoever is removed from a team leaves the list of its members, also when that can't load again. */
export function useRemovals(list: Pick<PagedList<MemberRow>, 'remove'>, orgSign: () => Id) {
  watch(() => team.removed, gone => same(gone?.orgSign, orgSign()) && list.remove(row => same(row.userid, gone?.userid)))
}
