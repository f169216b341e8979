import { inject, onActivated, onDeactivated, onUnmounted, provide, ref, type InjectionKey, type Ref } from 'vue'
import { useRoute } from 'vue-router'
import type { Values } from '../../core/navigation'
import type { Reply, Request } from '../../core/request'
import { resourceUnit } from '../../core/resource'
import { toastTip } from '../../core/toast'

const busyKey: InjectionKey<Ref<number>> = Symbol('tipshow')

export type Call = <Data>(request: Request<Data>, options?: { quiet?: boolean }) => Promise<Reply<Data>>

/** What every screen has, and each of its parts that asks for it: the values it was opened with, its calls and whether it is the one shown. */
export function usePage<T extends object = Values>() {
  const values = (useRoute().meta.page?.values ?? {}) as T
  /** Requests under way, those of the page's parts too; the header's spinner turns while there are any. */
  const tipshow = inject(busyKey, () => ref(0), true)
  provide(busyKey, tipshow)

  let active = true
  let returned = false
  const returns: (() => void)[] = []
  onDeactivated(() => {
    active = false
    returned = true
  })
  onUnmounted(() => active = false)
  onActivated(() => {
    active = true
    if (returned) for (const call of returns) call()
  })

  /** Sends a request. A failure shows its words in the toast, unless the screen takes it itself (`quiet`). */
  async function call<Data>(request: Request<Data>, { quiet = false } = {}): Promise<Reply<Data>> {
    tipshow.value++
    const reply = await resourceUnit(request)
    tipshow.value--
    if (!reply.ok && !quiet) toastTip(reply.msg)
    return reply
  }

  return {
    values,
    tipshow,
    call,
    /** Is this page still the one on the screen? Ask before a reply moves the user or opens a box. */
    shown: () => active,
    /** Runs each time the user comes back to the page, not on its first showing. */
    onReturn: (call: () => void) => returns.push(call),
  }
}

export const useBusy = () => inject(busyKey, undefined)
