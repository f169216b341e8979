import { ref, watch } from 'vue'
import type { usePage } from '../../../kit/page'

type Page = ReturnType<typeof usePage>

/** Changes that were stored only after their page had been left: the page shown then has loaded too early. */
const late = ref(0)
/** Leaves a page whose change is stored. */
export async function leaveStored({ shown, leave }: Pick<Page, 'shown' | 'leave'>) {
  if (!shown()) late.value++
  await leave()
}
/** Loads what changes elsewhere again: on each return, and when a change arrives late. */
export function useReload({ shown, onReturn }: Pick<Page, 'shown' | 'onReturn'>, reload: () => unknown) {
  onReturn(reload)
  watch(late, () => shown() && reload())
}
