import { listOf, type Id } from '../../../../core/request'
import type { Call } from '../../../../kit/page/page'
import { useRecord } from '../../../../kit/page'
import { deviceTypes, floors } from '../api'

export interface Choice { text: string, value: string }

const count = (text?: Id) => Array.from({ length: Number(text) || 0 }, (_, i) => i + 1)

/** The floors and kinds of device that a building has. */
export function useBuildingChoices(call: Call, bid: Id) {
  const range = useRecord(call, () => floors({ bid }))
  const types = useRecord(call, () => deviceTypes({ bid }))
  return {
    range,
    types,
    /** From the deepest basement up. */
    floorChoices: (): Choice[] => [
      ...count(range.record.value?.downnum).reverse().map(n => ({ text: `B${n}`, value: `-${n}` })),
      ...count(range.record.value?.uppernum).map(n => ({ text: `F${n}`, value: `${n}` })),
    ],
    typeChoices: (): Choice[] => listOf(types.record.value).map(({ id, val = '' }) => ({ text: val, value: String(id) })),
  }
}
