import { listOf, type Request } from '../../../../core/request'
import { usePagedList, type PagedList } from '../../../../kit/list/list'
import type { Call } from '../../../../kit/page/page'

/** A list on one page. A pull that brings no rows leaves those shown; when the user comes back it does not. */
export function useStandingList<Row>(call: Call, load: () => Request<Row[]>) {
  let pulled = false
  const list: PagedList<Row> = usePagedList<Row>(call, { load, last: () => true, rows: rows => pulled && !listOf(rows).length ? list.rows.value : rows })
  return {
    ...list,
    refresh() {
      pulled = true
      return list.refresh()
    },
    renew() {
      pulled = false
      return list.renew()
    },
  }
}
