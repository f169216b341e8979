import type { Id, Options } from '../../../core/request'
import { headersOf } from '../../../core/session'

/** What a page about a repair order is opened with. */
export interface OrderValues {
  bid: Id
  faultid: Id
  /** "msg": a message of the team `orgCode` led here. */
  frommsg?: string
  orgCode?: Id
}

/** Photos and assignments of an order that a message led to belong to the message's team. */
export const ofMessage = ({ frommsg, orgCode }: Pick<OrderValues, 'frommsg' | 'orgCode'>): Options => frommsg === 'msg' ? { headers: headersOf(orgCode) } : {}
