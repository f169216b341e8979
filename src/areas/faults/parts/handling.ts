import { ref } from 'vue'
import { isLost, type Id, type Reply, type Request } from '../../../core/request'
import { same } from '../../../core/session'
import { toastTip } from '../../../core/toast'
import type { usePage } from '../../../kit/page'
import type { dangers } from './changes'

interface Handled {
  id: Id
  /** Where the record stands, as its last answer says. */
  state: () => Id | undefined
  /** The tab of the lists for each state. */
  tabs: Record<Id, number>
  /** Loads the record again. */
  ask: (options?: { quiet: boolean }) => Promise<Reply<unknown>>
  /** Whether its photos on their way have arrived: one that is done takes no more. */
  photos: () => Promise<boolean>
  changes: typeof dangers
}

/** What can be done with a fault or a hidden danger on its page. The page then shows what the platform says, and the lists follow. */
export function useHandling({ call, once }: Pick<ReturnType<typeof usePage>, 'call' | 'once'>, { id, state, tabs, ask, photos, changes }: Handled) {
  /** The actions are offered. */
  const acting = ref(false)
  /** Something may have changed, and the record hasn't come since then. */
  let unsure = false

  const act = (request: () => Request<unknown>, to: Id, word: string) => once(async () => {
    acting.value = false
    if (!await photos()) return
    const before = state()
    const reply = await call(request())
    if (reply.ok) {
      toastTip(word)
      changes.tell({ ids: [id], tabs: [tabs[to]!] })
      unsure = !(await ask()).ok
    } else if (unsure || isLost(reply)) {
      unsure = !(await ask({ quiet: true })).ok
      const now = state()
      if (now != null && !same(now, before)) changes.tell({ ids: [id], tabs: [tabs[now]!] })
    }
  })
  return { acting, act }
}
