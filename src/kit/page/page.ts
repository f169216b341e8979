import { inject, onActivated, onDeactivated, onUnmounted, provide, ref, watch, type InjectionKey, type Ref } from 'vue'
import { useRoute } from 'vue-router'
import { back, finish, open, type Values } from '../../core/navigation'
import { UNSENT, type Reply, type Request } from '../../core/request'
import { resourceUnit } from '../../core/resource'
import { headersOf } from '../../core/session'
import { toastTip } from '../../core/toast'
import { useAction } from './action'
import { news } from './news'

const busyKey: InjectionKey<Ref<number>> = Symbol('tipshow')

interface CallOptions {
  quiet?: boolean
  /** Loads once more what this request brings, when a write has changed it. */
  renew?: () => unknown
  /** It brings only a further part of that: when it fails, all of it is still old. */
  further?: boolean
}
export type Call = <Data>(request: Request<Data>, options?: CallOptions) => Promise<Reply<Data>>

/** The paths of reads that a write has made old. */
const changed = news<[paths: string[]]>()

/** What every screen has, and each of its parts that asks for it: the values it was opened with, its calls and whether it is the one shown. */
export function usePage<T extends object = Values>() {
  const { fullPath, meta } = useRoute()
  const { values, team } = meta.page ?? { values: {} }
  /** Requests under way, those of the page's parts too; the header's spinner turns while there are any. */
  const tipshow = inject(busyKey, () => ref(0), true)
  provide(busyKey, tipshow)

  let active = true
  let returned = false
  /** The steps back that a finished form still has to go. */
  let leaving = 0
  const returns: (() => void)[] = []
  onDeactivated(() => {
    active = false
    returned = true
  })
  onUnmounted(() => active = false)
  onActivated(() => {
    active = true
    if (!returned) return
    if (leaving) return void goBack(leaving)
    for (const call of returns) call()
    renewOld()
  })

  /** How to load again what this page shows, and the paths it came from. Some of it is old. */
  const reads = new Map<() => unknown, string>()
  const old = new Set<() => unknown>()
  const action = useAction()

  /** Sends a request. A failure shows its words in the toast, unless the screen takes it itself (`quiet`). */
  async function call<Data>(request: Request<Data>, { quiet = false, renew, further }: CallOptions = {}): Promise<Reply<Data>> {
    if (renew) reads.set(renew, request.path)
    const wasOld = renew && (further || old.delete(renew))
    tipshow.value++
    const reply = await resourceUnit({ headers: headersOf(team), ...request })
    tipshow.value--
    if (wasOld && !reply.ok) old.add(renew)
    if (!reply.ok && !quiet) toastTip(reply.msg)
    // Lost, it may have been done; refused, the platform knows more than the page.
    if (request.changes && reply.code !== UNSENT) changed.tell(request.changes(reply.ok).map(({ path }) => path))
    return reply
  }

  changed.hear((paths) => {
    for (const [renew, path] of reads) if (paths.includes(path)) old.add(renew)
    setTimeout(renewOld) // whoever wrote gets the answer first
  })
  /** At once on the page shown, else on return; but never while an action runs, which may lead away or load by itself. */
  function renewOld() {
    if (shown() && !action.busy.value) for (const renew of old) renew()
  }
  watch(action.busy, renewOld)

  /** On the screen, and the browser isn't on its way to another page. */
  const shown = () => active && (!meta.page || history.state?.position === meta.page.depth)

  /** Changes what the page was opened with: a reload, Back and Forward find it so. */
  function remember(changes: Partial<T>) {
    Object.assign(values, changes)
    if (shown()) history.replaceState({ ...history.state, [fullPath]: JSON.parse(JSON.stringify(values)) }, '')
  }

  /** A reply leads the user on only while the page that asked is still the one shown. */
  const here = <Args extends unknown[]>(go: (...args: Args) => Promise<unknown>) => async (...args: Args) => {
    if (shown()) await go(...args)
  }

  const goBack = here(back)

  return {
    values: values as T,
    remember,
    tipshow,
    call,
    ...action,
    open: here(open),
    back: goBack,
    /** The way out of a form whose work is done. Where another page lies over it by then, it goes once the user is back. */
    leave(steps = 1) {
      leaving = steps
      return goBack(steps)
    },
    finish: here(finish),
    /** Is this page still the one on the screen? Ask before a reply opens a box. */
    shown,
    /** Runs each time the user comes back to the page, not on its first showing. */
    onReturn: (call: () => void) => returns.push(call),
  }
}

/** What a part of a page may ask for: all that `usePage` gives, or `Pick<Page, 'call' | 'open'>`. */
export type Page = ReturnType<typeof usePage>

export const useBusy = () => inject(busyKey, undefined)
