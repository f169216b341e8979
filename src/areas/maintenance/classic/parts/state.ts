import { ref, watch } from 'vue'
import type { Request } from '../../../../core/request'
import { useRecord, type Call } from '../../../../kit/page'
import { summaryChanges } from '../../../../shared/buildings/summary'

/**
 * The present state of a building. It is known while the latest answer said so: after a refusal it may be another one.
 * A form that the user left before its answer came may change it, too.
 */
export function useBuildingState<Data>({ call, shown }: { call: Call, shown: () => boolean }, load: () => Request<Data>) {
  const building = useRecord(call, load)
  const known = ref(false)
  /** Why it isn't known. */
  const failed = ref('')
  let asked = 0
  async function ask() {
    const mine = ++asked
    const reply = await building.ask()
    if (mine !== asked) return
    known.value = reply.ok && !!building.record.value
    failed.value = reply.ok ? '' : reply.msg
  }
  ask()
  watch(summaryChanges, () => shown() && ask())
  return { record: building.record, known, failed, ask }
}
