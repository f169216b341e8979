import { ref, shallowRef } from 'vue'
import { isRefused, type Request } from '../../core/request'
import { isEmptyObject } from '../tools'
import type { Call } from './page'

export type PageRecord<Data> = ReturnType<typeof useRecord<Data>>

/** An empty record is none. */
const isRecord = (data: unknown) => typeof data === 'object' ? !!data && (Array.isArray(data) || !isEmptyObject(data)) : data !== undefined && data !== ''

/**
 * A record that a page shows: nothing until its own answer has come, and then the latest one. A load that fails later
 * leaves it as it is. For several of them there is `usePagedList`.
 *
 * One that a 'form' begins with is never loaded once more after a write: what was typed would be gone. A 'state' may be over
 * by the next look: without an answer that has it, it isn't known any more.
 */
export function useRecord<Data>(call: Call, load: () => Request<Data>, kind?: 'form' | 'state') {
  const record = shallowRef<Data>()
  /** A good reply has come: without a record there is "nothing", before that there is only silence. */
  const loaded = ref(false)
  /** Why there is no record. */
  const failed = ref('')
  let asked = 0

  async function ask(options?: { quiet: boolean }) {
    const mine = ++asked
    const reply = await call(load(), { ...options, renew: kind === 'form' ? undefined : ask })
    if (mine !== asked) return reply
    if (reply.ok && isRecord(reply.data)) record.value = reply.data!
    else if (kind === 'state' && (reply.ok || isRefused(reply))) record.value = undefined
    loaded.value = reply.ok || loaded.value && !!record.value
    failed.value = reply.ok || record.value ? '' : reply.msg
    return reply
  }
  /** What is done with the record. Without one a tap asks for it instead. */
  const known = (act: (record: Data) => unknown) => async () => record.value ? act(record.value) : ask()

  /** Another record: the old one and its answers are gone. */
  function clear() {
    asked++
    record.value = undefined
    loaded.value = false
    failed.value = ''
  }

  return { record, loaded, failed, ask, clear, known }
}
