import { listOf, type Request } from '../../../../core/request'
import { usePagedList, type PagedList } from '../../../../kit/list/list'
import type { Call } from '../../../../kit/page/page'

/** A list on one page. A pull that brings no rows leaves those shown, a return to the page doesn't. */
export function useStandingList<Row>(call: Call, load: () => Request<Row[]>) {
  let pulled = false
  /** "No rows" comes as an empty list, as null or not at all. */
  const keeping = async (request: Request<Row[]>, options?: Parameters<Call>[1]) => {
    const reply = await call(request, options)
    return reply.ok && pulled && !listOf(reply.data).length ? { ...reply, data: list.rows.value } : reply
  }
  const list: PagedList<Row> = usePagedList<Row>(keeping as Call, { load, last: () => true })
  return {
    ...list,
    async refresh() {
      pulled = true
      await list.refresh()
      pulled = false
    },
  }
}
