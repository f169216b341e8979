import { listOf, type Id } from '../../../core/request'
import { isBlank } from '../../../kit/tools'

/** The lines of a chart, in this order. */
export const colors = ['#5C89FF', '#B6A2DE', '#4DC7C9', '#FFB980']
export const numbers = (values?: (Id | null)[] | null) => listOf(values).map(value => isBlank(value) ? null : Number(value))
