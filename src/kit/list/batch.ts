import { computed, ref, watch } from 'vue'
import type { PagedList } from './list'

/**
 * Choosing several rows of a list, begun by a long press on one. The list stands still meanwhile: `pulled` goes to
 * `PullList.vue` in its place.
 */
export function useBatch<Row>(list: PagedList<Row>) {
  const on = ref(false)
  const picked = ref(new Set<string>())
  let began = 0

  const keyOf = (row: Row) => String(list.id(row))
  const isChosen = (row: Row) => picked.value.has(keyOf(row))
  const chosen = computed(() => list.rows.value.filter(isChosen))
  const all = computed(() => chosen.value.length === list.rows.value.length)

  function start(row: Row) {
    if (on.value) return
    on.value = true
    picked.value = new Set([keyOf(row)])
    began = Date.now()
  }
  function toggle(row: Row) {
    if (Date.now() - began < 500) return // the tap that ends the long press
    if (!picked.value.delete(keyOf(row))) picked.value.add(keyOf(row))
  }
  function toggleAll() {
    picked.value = new Set(all.value ? [] : list.rows.value.map(keyOf))
  }
  function end() {
    on.value = false
    picked.value = new Set()
  }
  watch(() => list.rows.value.length, count => count || end())

  return { on, chosen, all, isChosen, start, toggle, toggleAll, end, pulled: { ...list, still: on } }
}
