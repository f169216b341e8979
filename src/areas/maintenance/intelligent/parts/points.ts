// Which points a plan can't place, and which are doubtful.
import type { Id } from '../../../../core/request'
import { same } from '../../../../core/session'

const doubtful = ['84', '85', '86', '87', '88', '1971', '1998']
export const isUnknown = (code?: Id | null) => same(code, 0)
/** Marked and explained; such points never hold up a plan. */
export const isWarning = (devType?: Id) => doubtful.includes(String(devType))
export const unknownColor = (code?: Id | null) => isUnknown(code) ? '#FF5251' : undefined
export const pointColor = (devType?: Id) => isWarning(devType) ? '#F7A960' : unknownColor(devType)
