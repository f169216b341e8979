// What becomes of faults and hidden dangers, wherever it is decided. The lists underneath follow without a pull.
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import type { PagedList } from '../../../kit/list/list'
import { news } from '../../../kit/page/news'

export type Change = {
  /** The records, where they are known: they leave the other tabs. */
  ids?: Id[]
  /** None of the untreated ones shown is so any more: only the platform knows what is left. */
  all?: boolean
  /** The tabs that load their first page. */
  tabs: number[]
} | {
  ids: Id[]
  /** Their new assignee, and nothing else. */
  assigner: string
}

function changes() {
  const { hear, tell } = news<[Change]>()
  return {
    tell,
    /** The tabs of a list follow every change, also while another page is on top of them. */
    follow<Row extends { assigner?: string }>(tabs: PagedList<Row>[]) {
      hear(({ ids = [], ...change }) => tabs.forEach((list, tab) => {
        const isMeant = (row: Row) => ids.some(id => same(id, list.id(row)))
        if ('assigner' in change) {
          for (const row of list.rows.value.filter(isMeant)) row.assigner = change.assigner
          list.changed()
        } else if (change.tabs.includes(tab)) {
          if (change.all && tab === 0) list.clear()
          list.renew()
        } else list.remove(isMeant)
      }))
    },
  }
}

export const faults = changes()
export const dangers = changes()
