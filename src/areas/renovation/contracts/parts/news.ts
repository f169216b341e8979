// What becomes of contracts, wherever that is done or found out. The list of contracts follows without a pull, also while
// other pages are on top of it.
import { onUnmounted } from 'vue'
import type { Id } from '../../../../core/request'
import { same } from '../../../../core/session'
import type { PagedList } from '../../../../kit/list/list'
import type { ContractRecord, ContractState } from '../api'

const listeners = new Set<(contractId: Id, state: ContractState) => void>()

/** A contract has come to this state: `tellState(contractId, { status: 3 })`. */
export function tellState(contractId: Id, { status, documentStatus }: ContractState) {
  for (const listener of listeners) listener(contractId, { ...status != null && { status }, ...documentStatus != null && { documentStatus } })
}

export function followStates(list: PagedList<ContractRecord>) {
  const listener: Parameters<typeof listeners.add>[0] = (contractId, state) => {
    list.rows.value = list.rows.value.map(row => same(row.contractId, contractId) ? { ...row, ...state } : row)
  }
  listeners.add(listener)
  onUnmounted(() => listeners.delete(listener))
}
