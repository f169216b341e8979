// Whether the lists of trainings and of devices to install load anew when the user comes back to them. The mark lies in the
// phone's storage; only the text "null" says that nothing has changed.
import { onActivated, onDeactivated, ref, watch } from 'vue'

const MARK = 'isRefesh'
const changes = ref(0)

export function markChanged() {
  localStorage.setItem(MARK, 'true')
  changes.value++
}

/** For `onReturn`: loads what has changed, once. An answer may also come when its form was left and the list shows again. */
export function loadChanges(load: () => unknown) {
  function look() {
    if (localStorage.getItem(MARK) === 'null') return
    localStorage.setItem(MARK, 'null')
    load()
  }
  let active = true
  onActivated(() => active = true)
  onDeactivated(() => active = false)
  watch(changes, () => active && look())
  return look
}
