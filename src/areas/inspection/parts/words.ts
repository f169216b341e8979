// How patrols are worded.
import type { Id } from '../../../core/request'

type States = Record<Id, [word: string, color: string]>
/** A task by its `status`. */
export const taskStates: States = { 0: ['未巡检', '#A4ACB4'], 2: ['已巡检', '#5ABA69'], 3: ['已过期', '#A4ACB4'] }
/** Monthly checks have a grey of their own. */
export const checkStates: States = { ...taskStates, 0: ['未巡检', '#9B9B9B'], 3: ['已过期', '#9B9B9B'] }
export const results: States = { 0: ['异常', '#F56960'], 1: ['正常', '#5ABA69'] }

/** How often a point is patrolled, by its `cycle`. */
export const frequencies = ['每日一次', '每周一次', '每月一次', '每季一次', '每年一次']
export const frequency = (cycle?: Id | null) => cycle == null || cycle === '' ? undefined : frequencies[Number(cycle)]
