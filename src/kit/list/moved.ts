import { watch } from 'vue'
import type { PulledList } from './list'

/** Shorter than it takes to see that something has moved, and to hold the finger back. */
const TOO_QUICK = 500

/** Tells whether rows have moved just now: a tap was meant for the one that stood there before. */
export function useMoved<Row>({ rows, id }: Pick<PulledList<Row>, 'rows' | 'id'>) {
  let moved = -TOO_QUICK
  watch(rows, (now, before) => {
    if (before.some((row, i) => !now[i] || id(row) !== id(now[i]))) moved = performance.now()
  }, { flush: 'post' })
  return () => performance.now() - moved < TOO_QUICK
}
