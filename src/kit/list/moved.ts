import { onMounted, onUnmounted, type ShallowRef } from 'vue'

type Place = Readonly<ShallowRef<HTMLElement | null>>

/** Shorter than it takes to see that something has moved, and to hold the finger back. */
const TOO_QUICK = 500
/** Less brings no other row under the finger: cards that are drawn only when they come near are a pixel higher then. */
const NO_MOVE = 10

/**
 * A row that has just moved takes no tap: that was meant for what stood there before. Rows move when others leave or come
 * above them, but also when a card above loses its buttons, or the sign of a pull goes. The function
 * returned here notes where they stand, after all of them were shifted.
 */
export function useMoved(box: Place, rows: Place) {
  let places = new Map<Element, { x: number, y: number }>()
  /** Nothing has a place in a list that isn't on the screen: what moves there moves under no finger. */
  function look() {
    const { clientHeight, scrollTop } = box.value!
    const shown = clientHeight ? [...rows.value?.children ?? []] : []
    places = new Map(shown.map(row => [row, { x: (row as HTMLElement).offsetLeft, y: row.getBoundingClientRect().top + scrollTop }]))
  }
  const changes = new MutationObserver(() => {
    const before = places
    look()
    if (!before.size) return
    for (const [row, { x, y }] of places) {
      const last = before.get(row)
      if (last?.x !== x || Math.abs(last.y - y) > NO_MOVE) row.animate({ pointerEvents: ['none', 'none'] }, TOO_QUICK)
    }
  })
  const sizes = new ResizeObserver(look) // it also tells when the list comes and goes
  onMounted(() => {
    changes.observe(box.value!, { childList: true, subtree: true })
    sizes.observe(box.value!)
  })
  onUnmounted(() => {
    changes.disconnect()
    sizes.disconnect()
  })
  return look
}
