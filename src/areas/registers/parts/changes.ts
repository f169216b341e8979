// The pages under a form or a detail hear at once of what was saved or deleted there.
import { onUnmounted } from 'vue'

function changes() {
  const listeners = new Set<() => void>()
  return {
    /** Tells a page of each change, also while another one is on top of it. */
    onChanged(listener: () => void) {
      listeners.add(listener)
      onUnmounted(() => listeners.delete(listener))
    },
    tellChanged() {
      for (const listener of listeners) listener()
    },
  }
}
export const stationChanges = changes()
export const unitChanges = changes()
