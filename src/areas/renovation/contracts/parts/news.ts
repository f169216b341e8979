// What becomes of contracts, wherever that is done or found out. The list of contracts follows without a pull, also while
// other pages are on top of it.
import type { Id } from '../../../../core/request'
import { same } from '../../../../core/session'
import type { PagedList } from '../../../../kit/list/list'
import { news } from '../../../../kit/page/news'
import type { ContractRecord, ContractState } from '../api'

/** A new one stands first. */
export const signed = news()

const states = news<[contractId: Id, state: ContractState]>()

/** A contract has come to this state: `tellState(contractId, { status: 3 })`. */
export function tellState(contractId: Id, { status, documentStatus }: ContractState) {
  states.tell(contractId, { ...status != null && { status }, ...documentStatus != null && { documentStatus } })
}

export function followStates(list: PagedList<ContractRecord>) {
  states.hear((contractId, state) => {
    list.rows.value = list.rows.value.map(row => same(row.contractId, contractId) ? { ...row, ...state } : row)
  })
}
