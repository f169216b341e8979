import { ref } from 'vue'
import type { Id, Request } from '../../../core/request'
import { toastTip } from '../../../core/toast'
import type { Page } from '../../../kit/page'
import type { dangers } from './changes'

interface Handled {
  id: Id
  /** Whether its photos on their way have arrived: one that is done or somebody else's takes no more. */
  photos: () => Promise<boolean>
  lists: typeof dangers
}

/** What can be done with a fault or a hidden danger on its page. */
export function useHandling({ call, once }: Pick<Page, 'call' | 'once'>, { id, photos, lists }: Handled) {
  /** The actions are offered. */
  const acting = ref(false)
  const afterPhotos = (action: () => Promise<unknown>) => once(async () => {
    acting.value = false
    if (await photos()) await action()
  })
  /** `leaves`: whether the record stands under another tab from then on. */
  const act = (request: () => Request<unknown>, word: string, leaves = () => true) => afterPhotos(async () => {
    if (!(await call(request())).ok) return
    toastTip(word)
    if (leaves()) lists.tell([id])
  })
  return { acting, act, afterPhotos }
}
