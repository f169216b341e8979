// Deciding about fire alarms, wherever they are shown. For one alarm at most one decision is under way.
import { reactive } from 'vue'
import type { Reply } from '../../core/request'
import { askGravely } from '../../kit/ask/ask'
import type { Page } from '../../kit/page'
import { news } from '../../kit/page/news'
import * as api from '../api'
import type { EventKey } from '../api'

/** What somebody found out about an alarm, as its `flowStatus`. */
export const REAL = 3
export const FALSE = 4
type Verdict = typeof REAL | typeof FALSE
const underWay = reactive(new Set<string>())
const keyOf = ({ bid, id }: EventKey) => `${bid}/${id}`
export const isDeciding = (alarm: EventKey) => underWay.has(keyOf(alarm))
export const sameAlarm = (one: EventKey, other: EventKey) => keyOf(one) === keyOf(other)

/** Besides the two verdicts, an alarm may turn out to be reset: 5. */
const decisions = news<[alarms: EventKey[], flowStatus: number]>()
/** Tells a screen of every alarm that turns out to be handled. */
export const onDecided = decisions.hear

/** Sends one decision about alarms, except those about which one is under way. Answers whether the platform took it. */
export async function decide(alarms: EventKey[], verdict: Verdict, send: (alarms: EventKey[]) => Promise<Reply<unknown>>) {
  const free = alarms.filter(alarm => !isDeciding(alarm)).map(({ bid, id }) => ({ bid, id }))
  if (!free.length) return false
  for (const alarm of free) underWay.add(keyOf(alarm))
  const { ok } = await send(free)
  for (const alarm of free) underWay.delete(keyOf(alarm))
  if (ok) decisions.tell(free, verdict)
  return ok
}

const confirmFire = () => askGravely('确定是真实火警吗？', 'icon-o-failed')
const offerCall = () => askGravely('您的火警已确认，是否拨打119？', 'icon-gantan', 'tel:119')

let asking = false

/** The two decisions about a single alarm, for a page that shows it. Both answer whether it is now decided so. */
export function useFireDecision({ call, shown }: Pick<Page, 'call' | 'shown'>) {
  async function send(alarm: EventKey, verdict: Verdict) {
    if (isDeciding(alarm)) return false
    if (await decide([alarm], verdict, ([alarm]) => call(verdict === REAL ? api.processed(alarm!) : api.distort(alarm!)))) return true
    // It may be handled all the same: by a colleague, or by this decision, whose answer got lost on a bad line.
    const reply = await call(api.processDetail({ bid: alarm.bid, id: alarm.id }), { quiet: true })
    const flowStatus = Number(reply.ok && reply.data?.flow?.[0]?.flowStatus)
    if (flowStatus >= REAL) decisions.tell([alarm], flowStatus)
    return flowStatus === verdict
  }

  return {
    /** Asks first; a confirmed fire is followed by the offer to call 119. */
    async processed(alarm: EventKey) {
      if (asking || isDeciding(alarm)) return false
      asking = true
      const real = await confirmFire()
      asking = false
      const done = !!real && await send(alarm, REAL)
      if (done && shown() && !asking) offerCall()
      return done
    },
    distort: (alarm: EventKey) => send(alarm, FALSE),
  }
}
