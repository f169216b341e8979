import { post } from '../../shell/request'
import type { EventKey } from '../store/records'

/** A real fire. */
export const processed = post<EventKey>('/platform/fire/flow/processed')
/** A false alarm. */
export const distort = post<EventKey>('/platform/fire/flow/distort')
