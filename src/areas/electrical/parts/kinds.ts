// The three kinds of electrical fire monitors, in the order of their tabs: what is asked for, read and drawn of each.
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import { arcChart, arcDetector, arcDetectors, arcExtinguisher, arcExtinguishers, extinguisherChart, onlineChart, onlineMonitor, onlineMonitors, type Measure } from '../api'

type Reading = [label: string, field: Measure | 'temperature' | 'eleCurrent' | 'count', unit: string]
export interface Panel { title: string, axis: string, series: [name: string, field: Measure][] }

const axes = { 温度: '(℃)', 电流: '(A)', 电压: 'V', 漏电: '(mA)', 电度: '(KWH)' }
const panel = (title: keyof typeof axes, ...series: Panel['series']): Panel => ({ title, axis: axes[title], series })

const [leakage, energy]: Reading[] = [['漏电', 'ld', 'mA'], ['电度', 'e1', 'KW·h']]
const threePhases: Reading[] = [
  leakage!, energy!, ['电压A', 'ua', 'V'], ['电压B', 'ub', 'V'], ['电压C', 'uc', 'V'], ['电流A', 'ia', 'A'], ['电流B', 'ib', 'A'], ['电流C', 'ic', 'A'],
  ['温度A', 'ta', '℃'], ['温度B', 'tb', '℃'], ['温度C', 'tc', '℃'], ['温度N', 'tn', '℃'],
]
const onePhase: Reading[] = [leakage!, energy!, ['电压', 'ua', 'V'], ['电流A', 'ia', 'A'], ['温度A', 'ta', '℃'], ['温度B', 'tb', '℃']]
const both = [panel('漏电', ['漏电', 'ld']), panel('电度', ['电度', 'e1'])]

/** `genre`: 1 for three phases, 0 for one. */
export const kinds = {
  tab0: {
    name: '在线监测', list: onlineMonitors, detail: onlineMonitor, chart: onlineChart, state: 'statusDec',
    readings: (genre?: Id | null) => same(genre, 1) ? threePhases : same(genre, 0) ? onePhase : [],
    panels: (genre?: Id | null) => same(genre, 1)
      ? [
          panel('温度', ['温度A', 'ta'], ['温度B', 'tb'], ['温度C', 'tc'], ['温度N', 'tn']), panel('电流', ['电流A', 'ia'], ['电流B', 'ib'], ['电流C', 'ic']),
          panel('电压', ['电压A', 'ua'], ['电压B', 'ub'], ['电压C', 'uc']), ...both,
        ]
      : [panel('温度', ['温度A', 'ta'], ['温度B', 'tb']), panel('电流', ['电流A', 'ia']), panel('电压', ['电压A', 'ua']), ...both],
  },
  tab1: {
    name: '灭弧', list: arcExtinguishers, detail: arcExtinguisher, chart: extinguisherChart, state: 'monitorStatus',
    readings: (): Reading[] => [['当前温度', 'temperature', '℃'], ['当前电流', 'eleCurrent', 'A']],
    panels: () => [panel('温度', ['温度', 'ta']), panel('电流', ['电流', 'ia'])],
  },
  tab2: {
    name: '故障电弧', list: arcDetectors, detail: arcDetector, chart: arcChart, state: 'statusDec',
    readings: (): Reading[] => [leakage!, energy!, ['电压', 'ua', 'V'], ['电流', 'ia', 'A'], ['温度A', 'ta', '℃'], ['温度N', 'tn', '℃'], ['电弧数', 'count', '']],
    panels: () => [panel('温度', ['温度A', 'ta'], ['温度N', 'tn']), panel('电流', ['电流A', 'ia']), panel('电压', ['电压A', 'ua'])],
  },
} as const
export type Tab = keyof typeof kinds
