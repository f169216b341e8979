import { ref } from 'vue'

/**
 * One tap, one request: while an action runs, further taps do nothing. Actions made by the same `useAction()`
 * exclude one another, such as approve and refuse.
 */
export function useAction() {
  const busy = ref(false)
  function once<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>) {
    return async (...args: Args) => {
      if (busy.value) return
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
