import { isBlank } from '../../../../kit/tools'
import type { Hydrant } from '../api'

interface State { word: string, color: string, tag?: string }
const states: State[] = [
  { word: '离线', color: '#b9bfc5', tag: '#b9bfc5' }, { word: '正常', color: '#5aba69' }, { word: '故障', color: '#efb444', tag: '#efb444' }, { word: '压力过低', color: '#F56960', tag: '#F56960' },
]
/** Of a code that nobody knows. */
const unknown: State = { word: '离线', color: '#69C177', tag: '#F56960' }

export const codeOf = ({ devstatus }: Hydrant) => isBlank(devstatus) ? NaN : Math.trunc(Number(devstatus))
export const stateOf = (hydrant: Hydrant) => states[codeOf(hydrant)] ?? unknown
