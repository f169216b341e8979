import { readonly } from 'vue'
import type { Id } from '../../core/request'
import { currentOrg, setCurrentOrg } from '../../core/session'
import { popupinfo } from '../../core/toast'

/** The current team and the toast. Read here, changed by `setUser`, `switchTeam` and `toastTip`. */
export const user = readonly({ currentOrg, popupinfo })

export function setUser({ name, pa }: { name: 'currentOrg', pa: Id } | { name: 'popupinfo', pa: typeof popupinfo.value }) {
  if (name === 'currentOrg') setCurrentOrg(pa)
  else popupinfo.value = pa
}
