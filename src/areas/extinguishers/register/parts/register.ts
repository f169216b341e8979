// How an extinguisher of the register stands, and which one its pages are about.
import type { Id } from '../../../../core/request'
import { same } from '../../../../core/session'
import { defineModule } from '../../../../core/store'
import type { Extinguisher } from '../api'

/** Whether it is abnormal counts only while nothing is due. */
export function statusOf({ cutoffStatus, useStatus }: Pick<Extinguisher, 'cutoffStatus' | 'useStatus'>): [word: string, color?: string] {
  const words: Record<string, [string, string]> = same(cutoffStatus, 0)
    ? { 0: ['正常', '#5ABA69'], 1: ['异常', '#EFB444'] }
    : { 1: ['待月检', '#EFB444'], 2: ['将到期', '#EFB444'], 3: ['已到期', '#F56960'] }
  return words[String(same(cutoffStatus, 0) ? useStatus : cutoffStatus)] ?? ['暂无']
}

export interface Keys { extBid?: Id, extEid?: Id, bid?: Id, eid?: Id }
/** A page keeps the building and the extinguisher that it was opened with. By its address alone it takes those worked on last, and keeps them through a reload. */
export function useKeys({ values: { extBid, extEid, bid, eid }, remember }: { values: Keys, remember: (keys: Keys) => void }) {
  const keys = { extBid: String(extBid ?? localStorage.extBid ?? bid ?? ''), extEid: String(extEid ?? localStorage.extEid ?? eid ?? '') }
  remember(keys)
  return keys
}
/** Other areas read which one was worked on last. */
export const remember = (keys: { extBid?: Id, extEid?: Id }) => Object.assign(localStorage, keys)

export const { set: setExtinguisher, kept: keptExtinguisher } = defineModule(() => ({
  /** The tab on which the page of an extinguisher goes on. */
  detailTabTag: 0,
}))
