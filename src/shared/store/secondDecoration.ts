import type { Id } from '../../core/request'
import { defineModule } from './module'
import type { Flag } from './records'

export const {
  state: secondDecoration, set: setsecondDecoration, kept: keptsecondDecoration, init: initsecondDecoration,
} = defineModule(() => ({
  /** The cart, on its way to the contract. */
  quotesDetails: {} as { list?: QuoteGroup[], originalPrice?: number },
  /** Everybody who can be warned of orders made elsewhere. */
  notifiesUsers: [] as NotifiedUser[],
  decorationMain_refresh: '0' as Flag,
  /** The opened contract's place in the list, and its new status; -1 without one. */
  operateindex: -1,
  status: -1,
}))

export interface QuoteItem {
  offerId: Id
  offerName?: string
  price?: number
  /** The quantity in the cart, and what it costs. */
  num?: number
  tprice?: number
}
export interface QuoteGroup {
  typeName?: string
  optionList?: QuoteItem[]
  num?: number
  optionPrice?: number
  /** The contract shows the group's items. */
  chevronflag?: boolean
}
export interface NotifiedUser {
  userid: Id
  userName?: string
  /** 1: is warned, by the entry `alertUserId`. */
  isSelect?: Id
  alertUserId?: Id
}
