import type { Id } from '../../../../core/request'
import { isBlank } from '../../../../kit/tools'

/** The day of a time, and the blank behind it. */
export const substrtime = (time?: string | null) => (time ?? '').slice(0, 11)
/** A number with its unit; without a number there is no unit. */
export const counted = (number: Id | null | undefined, unit: string) => isBlank(number) ? '--' : `${number}${unit}`
