import { ref } from 'vue'

/** The toast request; the root screen shows it and takes it back 1700 ms after it became visible. */
export const popupinfo = ref({ popupvisible: false, popupvalue: '' })

export function toastTip(msg: string) {
  if (msg) popupinfo.value = { popupvisible: true, popupvalue: String(msg) }
}
