import { computed } from 'vue'
import type { Id } from '../../../core/request'
import { currentOrg } from '../../../core/session'
import { useRecord, type Call } from '../../../kit/page'
import { registerAccount } from '../api'

/** A building's account on the outside register. Without one the platform answers nothing at all. */
export function useAccount(call: Call, bid: Id) {
  const orgCode = currentOrg.value
  const bound = useRecord(call, () => registerAccount({ orgCode, bid }), 'state')
  bound.ask()
  const word = computed(() => bound.record.value?.account || (bound.loaded.value ? '未绑定' : '--'))
  return { ...bound, word }
}
