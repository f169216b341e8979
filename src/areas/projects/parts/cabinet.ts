import type { Id } from '../../../core/request'
import { toastTip } from '../../../core/toast'
import type { Call } from '../../../kit/page/page'
import { isBlank } from '../../../kit/tools'
import { cabinetId } from '../api'

/**
 * The number of a water cabinet in a form, and the id that belongs to it: another number empties the id, and of all
 * answers only the one for the number in the field fills it.
 */
export function useCabinet(call: Call, form: { bindingSn?: Id | null, did?: Id | null }) {
  let answer: Promise<boolean> | undefined

  async function look(bindingSn: Id) {
    const reply = await call(cabinetId({ bindingSn }))
    if (bindingSn !== form.bindingSn) return false
    form.did = reply.ok ? reply.data ?? '' : ''
    if (reply.ok) toastTip(reply.msg)
    if (isBlank(form.did)) answer = undefined // the next one asks again
    return reply.ok
  }

  return {
    type(number: string) {
      form.bindingSn = number
      form.did = ''
      answer = undefined
    },
    /** Settles once the number has its answer. False where that failed, or where another number stands there by now. */
    find: async () => isBlank(form.bindingSn) || (answer ??= look(form.bindingSn)),
  }
}
