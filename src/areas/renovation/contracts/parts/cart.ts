// What is bought, with its sums. They are worked out in whole cents: as fractions, 3 at 12.5 and 2 at 0.1 aren't 37.7.
import { listOf } from '../../../../core/request'
import { isNotBlank } from '../../../../kit/tools'
import type { QuoteGroup, QuoteItem, SignOrder } from '../api'

interface CartItem extends QuoteItem {
  /** How many. A field that somebody has emptied holds a text. */
  num: number | string
  tprice: number
}
export interface CartGroup extends Pick<QuoteGroup, 'typeName'> {
  optionList: CartItem[]
  num: number
  optionPrice: number
  /** The contract form shows its items. */
  chevronflag: boolean
}
/** What else the contract form says. */
export interface Terms extends Pick<SignOrder, 'owner' | 'linkman' | 'phone' | 'starttime' | 'endtime'> {
  /** The earliest end: the start, once somebody has confirmed one. */
  time: string
  discountFlag: boolean
  discountPrice: string
}
export interface Cart {
  list: CartGroup[]
  originalPrice: number
  /** Those of an order that was refused: the next form begins with them. */
  refused: Partial<Terms>
}

const cents = (yuan: unknown) => Math.round(Number(yuan) * 100) || 0
const sum = (numbers: number[]) => numbers.reduce((sum, number) => sum + number, 0)
export const countOf = ({ num }: CartItem) => Math.max(0, Number(num) || 0)

/** A price list as a cart. Of an earlier one it takes over how many of each were chosen. */
export function cartOf(groups?: QuoteGroup[] | null, before: CartGroup[] = []) {
  const numbers = new Map(before.flatMap(({ optionList }) => optionList.map(({ offerId, num }) => [String(offerId), num])))
  return listOf(groups).map(({ typeName, optionList }): CartGroup =>
    ({ typeName, num: 0, optionPrice: 0, chevronflag: false, optionList: listOf(optionList).map(item => ({ ...item, num: numbers.get(String(item.offerId)) ?? 0, tprice: 0 })) }))
}

/** Works out all sums anew and folds the categories. */
export function recount(list: CartGroup[]) {
  for (const group of list) {
    for (const item of group.optionList) item.tprice = countOf(item) * cents(item.price) / 100
    group.num = sum(group.optionList.map(countOf))
    group.optionPrice = sum(group.optionList.map(({ tprice }) => cents(tprice))) / 100
    group.chevronflag = false
  }
  return { totalNumber: sum(list.map(({ num }) => num)), originalPrice: sum(list.map(({ optionPrice }) => cents(optionPrice))) / 100 }
}

/** What was chosen, group by group. */
export const chosen = (list: CartGroup[]) => list.filter(({ num }) => num > 0).map(group => ({ group, items: group.optionList.filter(countOf) }))

const PRICE = /^\d+(\.\d{0,2})?$/
/** A price as people type it: "12." is one, ".5" isn't. */
export const isPrice = (text: string) => PRICE.test(text) && Number(text) > 0
export const NO_PRICE = '金额必须为两位小数以内的正数！'

/** What is wrong with a discount price. */
export function discountFault(text: string, originalPrice: number) {
  if (!isNotBlank(text)) return '折扣金额不能为空'
  if (!(Number(text) > 0)) return '折扣金额必须大于0'
  if (!PRICE.test(text)) return '折扣金额不能超过两位小数'
  return Number(text) > originalPrice ? '折扣金额不能大于原价！' : ''
}
/** The saving, with two decimals; "0" while there is no price to tell it by. */
export const saving = (text: string, originalPrice: number) => isNotBlank(text) && !Number.isNaN(Number(text)) ? ((cents(originalPrice) - cents(text)) / 100).toFixed(2) : '0'
