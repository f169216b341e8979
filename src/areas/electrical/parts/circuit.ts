// What both screens of circuits say and do alike.
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import { isBlank } from '../../../kit/tools'

export const SWITCHED = '操作成功！设备实时状态有延迟，请稍后查看！'

/** A circuit that tells nothing is offline, too. */
export const isOnline = (code?: Id | null) => !isBlank(code) && !same(code, 0)
/** The unit follows in every case. */
export const withUnit = (value: Id | null | undefined, unit: string) => `${isBlank(value) ? '--' : value}${unit}`
