// Deciding about fire alarms, wherever they are shown. For one alarm at most one decision is under way.
import { h, onUnmounted, reactive } from 'vue'
import type { Reply } from '../../shell/request'
import { ask } from '../ask'
import GraveQuestion from '../GraveQuestion.vue'
import type { usePage } from '../page'
import type { EventKey } from '../store/records'
import * as api from './api'

/** What somebody found out about an alarm, as its `flowStatus`. */
export const REAL = 3
export const FALSE = 4
type Verdict = typeof REAL | typeof FALSE
type Listener = (alarms: EventKey[], verdict: Verdict) => void

const underWay = reactive(new Set<string>())
const keyOf = ({ bid, id }: EventKey) => `${bid}/${id}`
export const isDeciding = (alarm: EventKey) => underWay.has(keyOf(alarm))
export const sameAlarm = (one: EventKey, other: EventKey) => keyOf(one) === keyOf(other)

const listeners = new Set<Listener>()
/** Tells a screen of every alarm decided on this phone, also while another page is on top of it. */
export function onDecided(listener: Listener) {
  listeners.add(listener)
  onUnmounted(() => listeners.delete(listener))
}

/** Sends one decision about alarms, except those about which one is under way. Answers whether the platform took it. */
export async function decide(alarms: EventKey[], verdict: Verdict, send: (alarms: EventKey[]) => Promise<Reply<unknown>>) {
  const free = alarms.filter(alarm => !isDeciding(alarm)).map(({ bid, id }) => ({ bid, id }))
  if (!free.length) return false
  for (const alarm of free) underWay.add(keyOf(alarm))
  const { ok } = await send(free)
  for (const alarm of free) underWay.delete(keyOf(alarm))
  if (ok) for (const tell of listeners) tell(free, verdict)
  return ok
}

const confirmFire = () => ask<boolean>((show, answer) => h(GraveQuestion, { show, text: '确定是真实火警吗？', icon: 'icon-o-failed', onAnswer: answer }))
const offerCall = () => ask<boolean>((show, answer) => h(GraveQuestion, { show, text: '您的火警已确认，是否拨打119？', icon: 'icon-gantan', link: 'tel:119', onAnswer: answer }))

let asking = false

/** The two decisions about a single alarm, for a page that shows it. Both answer whether the alarm is now handled. */
export function useFireDecision({ call, shown }: Pick<ReturnType<typeof usePage>, 'call' | 'shown'>) {
  return {
    /** Asks first; a confirmed fire is followed by the offer to call 119. */
    async processed(alarm: EventKey) {
      if (asking || isDeciding(alarm)) return false
      asking = true
      const real = await confirmFire()
      asking = false
      const done = !!real && await decide([alarm], REAL, ([alarm]) => call(api.processed(alarm!)))
      if (done && shown()) offerCall()
      return done
    },
    distort: (alarm: EventKey) => decide([alarm], FALSE, ([alarm]) => call(api.distort(alarm!))),
  }
}
