import { ref } from 'vue'

/** A double tap is one tap, however quick the answer to the first, and however late a busy phone gets to the second. */
const DOUBLE_TAP = 400
const lastTap = () => (window.event ?? { timeStamp: performance.now() }) as Partial<UIEvent> & Event

/**
 * One tap, one request: while an action runs, further taps do nothing. Actions made by the same `useAction()`
 * exclude one another, such as approve and refuse.
 */
export function useAction() {
  const busy = ref(false)
  function once<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>) {
    let tapped = -DOUBLE_TAP
    return async (...args: Args) => {
      const { timeStamp, detail = 0 } = lastTap()
      if (busy.value || detail > 1 || timeStamp - tapped < DOUBLE_TAP) return
      tapped = timeStamp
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
