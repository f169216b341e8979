import { ref } from 'vue'

/** A double tap is one tap, however quick the answer to the first. */
const DOUBLE_TAP = 400

/**
 * One tap, one request: while an action runs, further taps do nothing. Actions made by the same `useAction()`
 * exclude one another, such as approve and refuse.
 */
export function useAction() {
  const busy = ref(false)
  function once<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>) {
    let tapped = -DOUBLE_TAP
    return async (...args: Args) => {
      if (busy.value || performance.now() - tapped < DOUBLE_TAP) return
      tapped = performance.now()
      busy.value = true
      try {
        await action(...args)
      } finally {
        busy.value = false
      }
    }
  }
  return { once, busy }
}
