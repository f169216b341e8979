// @vitest-environment node
import { expect, it } from 'vitest'
import * as contracts from '../../src/areas/renovation/contracts/api.ts'
import { recordPoints } from '../../src/areas/renovation/works/api.ts'
import type { Endpoint } from '../../src/core/request.ts'
import { calls, type Who } from '../answer.ts'
import { findPerson, findTeam } from '../state.ts'
import { sign } from './renovationContracts.ts'
import './renovationWorks.ts'

/**
 * Person 101 in team '100001', which has to have building 201 for the order below to pass.
 */
const who: Who = { person: findPerson(101)!, team: findTeam('100001')!, token: '', origin: '' }
/**
 * Runs the handler directly, without HTTP. `calls` is filled when the area modules are loaded,
 * which is why `renovationWorks.ts` is imported above though nothing is taken from it.
 */
const send = <Input, Data>({ path }: Endpoint<Input, Data>, input: Input) => calls.get(path)!.handler(input as never, who as never) as Data
const newest = () => (send(contracts.contractList, { page: 1, limit: 1 }) as { data: { contractList: contracts.ContractRecord[] } }).data.contractList[0]!

it('an order sent twice makes one contract, and another one once that is void', () => {
  const [{ offerId, price }] = send(contracts.offers, { bid: 201 }).offerResultList![0]!.optionList as [contracts.QuoteItem]
  const order = {
    owner: '甲', linkman: '许文', phone: '13900000001', starttime: '2026-05-01', endtime: '2026-05-02', bid: 201,
    price: String(price), discount: String(price), items: [{ offerId, num: 1, tprice: Number(price) }],
  }
  // `signOrder` answers with nothing, so the id is read from the head of the list, where new
  // contracts go.
  const signed = () => {
    send(contracts.signOrder, order)
    return newest().contractId
  }
  const first = signed()
  expect(signed()).toBe(first)
  // This works because the contract is still unsigned: party A signs by itself a little over a
  // minute after the order.
  send(contracts.voidContract, { contractId: first })
  const second = signed()
  expect(second).not.toBe(first)

  // Points are refused before party A has signed, so the test signs now instead of waiting.
  sign(second)
  // One entry, to match `num: 1` of the order. The second call below differs by a leading space,
  // which is trimmed before the comparison.
  const points = (pointdesc: string) => ({ contrcatId: second, offerList: [{ offerId, pointList: [{ devnum: '1-1-1', pointdesc }] }] })
  expect(send(recordPoints, points('东侧走廊'))).toMatchObject({ msg: '提交成功' })
  expect(send(recordPoints, points(' 东侧走廊'))).toMatchObject({ msg: '提交成功' }) // its answer got lost
  expect(() => send(recordPoints, points('西侧走廊'))).toThrow('已提交')
})
