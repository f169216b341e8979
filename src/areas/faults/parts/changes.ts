// Handled faults and hidden dangers leave the lists beneath at once. Whatever else is new there is loaded.
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import type { PagedList } from '../../../kit/list/list'
import { news } from '../../../kit/page/news'

function leaving() {
  const { hear, tell } = news<[ids?: Id[]]>()
  return {
    /** Without ids all the untreated ones leave. */
    tell,
    follow<Row>(tabs: PagedList<Row>[]) {
      hear(ids => tabs.forEach((list, tab) => list.remove(row => ids ? ids.some(id => same(id, list.id(row))) : !tab)))
    },
  }
}

export const faults = leaving()
export const dangers = leaving()
