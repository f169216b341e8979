import { onUnmounted } from 'vue'

/** News of changed records: a page hears it at once, also while another one is on top of it. */
export function news<What extends unknown[]>() {
  const listeners = new Set<(...what: What) => void>()
  return {
    hear(listener: (...what: What) => void) {
      listeners.add(listener)
      onUnmounted(() => listeners.delete(listener))
    },
    tell(...what: What) {
      for (const listener of listeners) listener(...what)
    },
  }
}
