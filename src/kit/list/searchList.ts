import { ref, watch } from 'vue'
import type { Request } from '../../core/request'
import { usePagedList } from './list'
import type { Call } from '../page/page'

type Options<Row, Data> = Omit<Parameters<typeof usePagedList<Row, Data>>[1], 'load'> & { live?: boolean }

/**
 * A paged list with a search text, which `SearchBar.vue` edits. Entered or emptied it asks anew; typing alone loads
 * nothing, unless the list is `live`. Further pages belong to the text that the first one was asked with.
 */
export function useSearchList<Row, Data = Row[]>(call: Call, load: (page: number, search: string) => Request<Data> | Request<Row[]>, options: Options<Row, Data> = {}) {
  const text = ref('')
  let asked = ''
  const list = usePagedList<Row, Data>(call, { ...options, load: page => load(page, asked) })

  function ask() {
    asked = text.value
    return list.ask()
  }
  watch(text, text => (options.live || !text) && ask())

  return { ...list, text, ask, refresh: () => text.value === asked ? list.refresh() : ask() }
}
