// What every list does, whatever it shows: see `PullList.vue` for how it looks and is pulled.
import { ref, shallowRef, triggerRef, type Ref } from 'vue'
import { listOf, type Id, type Reply, type Request, type Success } from '../../core/request'
import type { Call } from '../page/page'
import { isBlank } from '../tools'

interface ListOptions<Row, Data> {
  /** The request for a page; it asks the screen's present question (search, filter, date, tab). `before` is the reply with the page before it. */
  load: (page: number, before?: Success<Data>) => Request<Data> | Request<Row[]> // the union tells a plain list's rows
  /** Without one, as records of what happened, a row is its own id. */
  id?: (row: Row) => Id | null | undefined
  /** Where the rows lie in the reply's data, if it isn't the list itself. */
  rows?: (data: Data) => Row[] | null | undefined
  limit?: number
  /** Whether a page is the last one. */
  last?: (reply: Success<Data>, rows: Row[]) => boolean
}

/** The ways in which the platform tells the end of a list: by the number of pages, by a page that isn't full, by a word of its own. */
export const byPages = ({ nopage, pagetotal }: Success<unknown>) => pagetotal == null || Number(nopage) >= Number(pagetotal)
/** Where their number may be missing, a page without rows ends the list, too. */
export const byPagesOrNone = (reply: Success<unknown>, rows: unknown[]) => reply.pagetotal == null ? !rows.length : byPages(reply)
export const byShortPage = (limit = 10) => (_: unknown, rows: unknown[]) => rows.length < limit
export const byNextPage = ({ hasNextPage }: Success<unknown>) => !hasNextPage

export type PagedList<Row> = ReturnType<typeof usePagedList<Row, unknown>>
/** What `PullList.vue` needs of it. While it is `still` it can't be pulled. */
export type PulledList<Row> = Pick<PagedList<Row>, 'rows' | 'id' | 'loaded' | 'failed' | 'complete' | 'refresh' | 'more'> & { still?: Ref<boolean> }

/**
 * The rows of a paged list, always those of its latest question: a new first page makes every earlier reply void.
 * The list loads nothing by itself: the screen calls `ask` when it is first shown and when the question changes.
 */
export function usePagedList<Row, Data = Row[]>(call: Call, options: ListOptions<Row, Data>) {
  const { id = JSON.stringify as (row: Row) => string, limit = 10, last = byPages, rows: rowsOf = (data: Data) => data as unknown as Row[] } = options
  const load = options.load as (page: number, before?: Success<Data>) => Request<Data>
  const rows = shallowRef<Row[]>([])
  /** A good reply has come: without rows there is "nothing", before that there is only silence. */
  const loaded = ref(false)
  /** Why the list is empty, when its first page failed. */
  const failed = ref('')
  const complete = ref(false)
  const total = ref<Id>()
  /** How many times rows have left since the last first page: the server may have others in their place. */
  const removals = ref(0)
  /** The last page loaded, and its reply. */
  let page = 0
  let latest: Success<Data> | undefined
  let question = 0
  /** How far the first page under way goes. */
  let reach = 1
  let changed = true
  let asking: Promise<void> | undefined
  let paging: Promise<void> | undefined

  const rowsIn = ({ data }: Success<Data>) => listOf(data && rowsOf(data))

  const ends = (at: number, reply: Success<Data>) => last({ nopage: at, ...reply }, rowsIn(reply))

  function take(to: number, list: Row[], reply: Success<Data>) {
    const known = new Set<string>()
    rows.value = list.filter((row) => {
      const key = id(row)
      return isBlank(key) || !known.has(String(key)) && known.add(String(key))
    })
    page = to
    latest = reply
    complete.value = ends(to, reply)
    if (reply.total != null) total.value = reply.total
  }

  /** The list from its beginning, as far as the given page. */
  async function first(upTo = 1) {
    const mine = ++question
    reach = upTo
    paging = undefined
    let list: Row[] = []
    let at = 0
    let reply: Reply<Data>
    let good: Success<Data> | undefined
    do {
      reply = await call(load(++at, good), { renew, further: at > 1 })
      if (mine !== question) return
      if (!reply.ok) break
      good = reply
      list = [...list, ...rowsIn(reply)]
    } while (at < upTo && !ends(at, reply))
    asking = undefined
    if (reply.ok) {
      take(at, list, reply)
      changed = false
      removals.value = 0
    } else if (changed) {
      rows.value = []
    }
    loaded.value = !changed
    failed.value = reply.ok || rows.value.length ? '' : reply.msg
  }

  async function next(): Promise<void> {
    const mine = question
    const wanted = page + 1
    const before = removals.value
    const reply = await call(load(wanted, latest))
    if (mine !== question) return
    if (reply.ok && removals.value !== before) return next() // this answer is from before: it may still have the rows that left
    paging = undefined
    if (!reply.ok) return
    const more = rowsIn(reply)
    // Rows removed by somebody else have moved the pages up: what follows is asked for once more.
    const gone = Number(total.value) - Number(reply.total)
    const reached = gone > 0 ? Math.max(0, page - Math.ceil(gone / limit)) : wanted
    take(reached, [...rows.value, ...more], reply)
    if (reached !== wanted) complete.value = false
    else if (!more.length) complete.value = true
  }

  const refresh = () => asking = first()
  const renew = () => asking = first(Math.ceil(rows.value.length / limit))

  return {
    rows,
    loaded,
    failed,
    complete,
    total,
    removals,
    id,
    /** The question has changed: the rows shown are no answer to it, so a failure empties the list. */
    ask() {
      changed = true
      return refresh()
    },
    /** The same question again, as by a pull: a failure keeps the rows. */
    refresh,
    /** The same for a list that the user comes back to: it has as many rows as before, and stands where it stood. */
    renew,
    /** The next page; one at a time, and none while a first page is on its way. */
    more(): Promise<void> {
      if (asking) return asking
      if (!loaded.value) return refresh()
      if (complete.value) return Promise.resolve()
      return paging ??= next()
    },
    /** Empties the list at once, as when its team is no longer the current one. */
    clear() {
      question++
      changed = true
      asking = paging = undefined
      rows.value = []
      loaded.value = false
      failed.value = ''
    },
    /** Rows that have left the list on the server. Its pages have moved up, so the next one follows from the rows left. */
    remove(gone: (row: Row) => boolean) {
      if (asking) asking = first(reach) // the answer under way may still have them
      const left = rows.value.filter(row => !gone(row))
      if (left.length === rows.value.length) return
      if (total.value != null) total.value = Number(total.value) - (rows.value.length - left.length)
      rows.value = left
      page = Math.floor(left.length / limit)
      removals.value++
      if (left.length || complete.value) return
      loaded.value = false // the server has more: this is not "nothing"
      if (!asking) refresh()
    },
    /** Shows a change made to a row in place. */
    changed: () => triggerRef(rows),
  }
}
