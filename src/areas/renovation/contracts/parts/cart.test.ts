import { expect, it } from 'vitest'
import { chosen, discountFault, cartOf, isPrice, recount, saving } from './cart'

const cart = (...prices: (number | string)[]) => cartOf([{ typeName: '报警', optionList: prices.map((price, offerId) => ({ offerId, price })) }])

it.each<[lines: [num: number | string, price: number | string, tprice: number][], count: number, total: number]>([
  [[[3, 12.5, 37.5], [2, 0.1, 0.2]], 5, 37.7],
  [[[3, 0.1, 0.3], [1, 0.2, 0.2]], 4, 0.5],
  [[[3, 1.15, 3.45], [7, '612.35', 4286.45]], 10, 4289.9],
  [[[2, 0, 0]], 2, 0],
  [[['', 5, 0], ['-', 5, 0], [-3, 5, 0], [1, 4.35, 4.35]], 1, 4.35], // while somebody types
])('sums of %j are right to the cent', (lines, totalNumber, originalPrice) => {
  const list = cart(...lines.map(([, price]) => price))
  for (const [i, [num]] of lines.entries()) list[0]!.optionList[i]!.num = num
  expect(recount(list)).toEqual({ totalNumber, originalPrice })
  expect(list[0]).toMatchObject({ num: totalNumber, optionPrice: originalPrice })
  expect(list[0]!.optionList.map(({ tprice }) => tprice)).toEqual(lines.map(([,, tprice]) => tprice))
})

it('what nobody wants is not in the list, and a new count folds its groups', () => {
  const list = [...cart(1, 2), ...cart(3)]
  list[0]!.optionList[1]!.num = 1
  list[0]!.chevronflag = true
  recount(list)
  expect(chosen(list).map(({ group, items }) => [group.chevronflag, items.map(({ price }) => price)])).toEqual([[false, [2]]])
})

it.each([
  ['', '折扣金额不能为空', '0'], ['.', '折扣金额必须大于0', '0'], ['0', '折扣金额必须大于0', '37.70'], ['-1', '折扣金额必须大于0', '38.70'],
  ['.5', '折扣金额不能超过两位小数', '37.20'], ['12.555', '折扣金额不能超过两位小数', expect.any(String)], ['37.71', '折扣金额不能大于原价！', '-0.01'],
  ['37.7', '', '0.00'], ['12.', '', '25.70'], ['12.50', '', '25.20'],
])('a discount price of "%s": %s', (text, fault, saved) => {
  expect(discountFault(text, 37.7)).toBe(fault)
  expect(saving(text, 37.7)).toEqual(saved)
})

it.each([['12', true], ['12.', true], ['12.50', true], ['12.555', false], ['.5', false], ['0', false], ['0.00', false], ['-3', false], ['', false]])('"%s" is a price: %s', (text, is) => {
  expect(isPrice(text)).toBe(is)
})
