// The words and colours of an extinguisher's states.
import type { Id } from '../../../../core/request'
import { same } from '../../../../core/session'
import { isBlank } from '../../../../kit/tools'
import type { DeviceState, Extinguisher } from '../api'

export const [GREEN, AMBER, RED] = ['#63b30c', '#f49f41', '#ff5044']
export type Duty = 'life' | 'filling' | 'check'

interface Words {
  /** In the list of devices. */
  word?: string
  /** In the list of what needs a service; `N` stands for the days. */
  service?: string
  /** On its card. */
  title: string
  badge: string
  color: string
}
const duties: Record<Duty, Words[]> = {
  life: [
    { service: '正常', title: '距报废日期剩余天数', badge: '正常', color: GREEN },
    { word: '将过期', service: '将过期,剩余N天', title: '距超期剩余天数', badge: '将过期', color: AMBER },
    { word: '已报废', service: '报废', title: '已报废天数', badge: '报废', color: RED },
    { word: '已超期', service: '已超期，已超期N天', title: '已超期天数', badge: '超期', color: RED },
  ],
  filling: [
    { service: '正常', title: '距复充剂期剩余天数', badge: '正常', color: GREEN },
    { word: '待充剂', service: '待充剂,剩余N天', title: '距复充剂期剩余天数', badge: '待充剂', color: AMBER },
    { word: '充剂超期', service: '已超期，已超期N天', title: '已超期天数', badge: '超期', color: RED },
  ],
  check: [
    { word: '正常', title: '距复检日期剩余天数', badge: '正常', color: GREEN },
    { word: '待检查', title: '距复检日期剩余天数', badge: '待检查', color: AMBER },
    { word: '检查超期', title: '已超期天数', badge: '超期', color: RED },
  ],
}

/** How an extinguisher stands with a duty (-1: not known), and the days until or since it was due. */
export function standing(duty: Duty, state: DeviceState) {
  const [code, day] = { life: [state.lifeCycleState, state.lifeCycleDay], filling: [state.fillingState, state.fillingDay], check: [state.checkState, state.checkDay] }[duty]
  const at = isBlank(code) ? -1 : Number(code)
  return { code: at, days: isBlank(day) ? '--' : Math.abs(Number(day)), words: duties[duty][at] }
}

type Word = readonly [text?: string, color?: string]
/** Its life decides first, then its filling, then its check. */
export function overall(state: DeviceState): Word {
  const { words } = (['life', 'filling'] as const).map(duty => standing(duty, state)).find(({ code }) => code !== 0) ?? standing('check', state)
  return [words?.word, words?.color]
}
export function checkWord(state: DeviceState): Word {
  const { words } = standing('check', state)
  return [words?.word, words?.color]
}
/** The word under one of the three services. */
export function serviceWord(service: number, { devKind, gIotExtinguisherState }: Extinguisher): Word {
  const state = gIotExtinguisherState ?? {}
  if (service === 2) return same(state.deviceState, 0) ? ['正常', GREEN] : ['待维护', same(state.deviceState, 1) ? RED : undefined]
  const { code, days, words } = standing(service ? 'filling' : 'life', state)
  const colored = code === 0 ? Number(devKind) === 1 : words?.word !== '已报废'
  return [words?.service?.replace('N', String(days)), colored ? words?.color : undefined]
}

/** 0 is normal, anything else isn't; only 1 has a colour for that. */
export const resultOf = (code?: Id): [string, string?] => same(code, 0) ? ['正常', '#4edd6f'] : ['异常', same(code, 1) ? '#ff5757' : undefined]

export const cycles = ['每日', '每周', '每月', '每季度', '每年']

/** The code that a label's address names: undecoded, and the first one. */
export function fetchRequestParmValue(text: string, key: string) {
  const pair = (text.split('?')[1] ?? '').split('&').map(piece => piece.split('=')).find(([name]) => name === key)
  return pair?.[1] ?? ''
}
