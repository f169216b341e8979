// What the screens of circuits say alike, and what is read and drawn of a circuit.
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import { isBlank } from '../../../kit/tools'
import type { Circuit, CircuitSeries } from '../api'

export const SWITCHED = '操作成功！设备实时状态有延迟，请稍后查看！'

/** A circuit that tells nothing is offline, too. */
export const isOnline = (code?: Id | null) => !isBlank(code) && !same(code, 0)
/** The unit follows in every case. */
export const withUnit = (value: Id | null | undefined, unit: string) => `${isBlank(value) ? '--' : value}${unit}`

const isThreePhase = (devtype?: Id | null) => same(devtype, 2016)

type Reading = [label: string, field: keyof Circuit, unit: string]
const common: Reading[] = [['漏电', 'leakage', 'mA'], ['电度', 'e1', 'KW·h']]
export const readingsOf = (devtype?: Id | null): Reading[] => isThreePhase(devtype)
  ? [
      ...common, ['电压A', 'pressA', 'V'], ['电压B', 'pressB', 'V'], ['电压C', 'pressC', 'V'], ['电流A', 'currentA', 'A'], ['电流B', 'currentB', 'A'], ['电流C', 'currentC', 'A'],
      ['温度A', 'temperatureA', '℃'], ['温度B', 'temperatureB', '℃'], ['温度C', 'temperatureC', '℃'], ['温度N', 'temperatureD', '℃'],
    ]
  : [...common, ['电压', 'pressA', 'V'], ['电流', 'currentA', 'A'], ['温度A', 'temperatureA', '℃'], ['温度N', 'temperatureD', '℃']]

type Chart = [title: string, unit: string, series: [name: string, field: CircuitSeries][]]
/** The neutral of a single phase has a list of its own. */
export const seriesOf = (devtype?: Id | null): Chart[] => [
  ...isThreePhase(devtype)
    ? [
        ['电压', 'V', [['电压A', 'pressAList'], ['电压B', 'pressBList'], ['电压C', 'pressCList']]],
        ['电流', 'A', [['电流A', 'currentAList'], ['电流B', 'currentBList'], ['电流C', 'currentCList']]],
        ['温度', '℃', [['温度A', 'temperatureAList'], ['温度B', 'temperatureBList'], ['温度C', 'temperatureCList'], ['温度N', 'temperatureDList']]],
      ] satisfies Chart[]
    : [
        ['电压', 'V', [['电压', 'pressAList']]],
        ['电流', 'A', [['电流', 'currentAList']]],
        ['温度', '℃', [['温度A', 'temperatureAList'], ['温度N', 'temperatureNList']]],
      ] satisfies Chart[],
  ['漏电', 'mA', [['漏电', 'leakageList']]],
  ['电度', 'KW·h', [['电度', 'e1List']]],
]
