import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import {
  accDiv, checkPhone, chooseColor, dateformat, floorText, getFormatDate, getFormatDate1, isBlank, isEmptyObject, isNotBlank, isNotData,
} from './tools'

it('blank is what each test calls so', () => {
  const table: [value: unknown, notBlank: boolean, blank: boolean, empty: boolean][] = [
    [undefined, false, true, true],
    [null, false, true, true],
    ['', false, true, true],
    [0, false, false, true],
    [false, false, false, true],
    [[], false, false, true],
    [{}, true, false, true],
    ['0', true, false, false],
    [' ', true, false, false],
    [[0], true, false, false],
    [{ bid: null }, true, false, false],
  ]
  for (const [value, ...expected] of table) {
    expect([isNotBlank(value), isBlank(value), isEmptyObject(value)], JSON.stringify(value)).toEqual(expected)
  }
  expect([isNotData(0), isNotData('0')]).toEqual(['暂无', '0'])
})

describe('dates', () => {
  beforeEach(() => vi.useFakeTimers())
  afterEach(() => vi.useRealTimers())

  it.each([
    ['2024-05-03 08:07:09', ' 08:07'],
    ['2024/05/02 08:07:09', '昨天 08:07'],
    ['2024-05-01 23:00:00', '2024-05-01 23:00'],
    ['2024-05-04 01:00:00', '2024-05-04 01:00'],
    ['2024-04-30 23:59:00', '2024-04-30 23:59'],
    ['2023-05-03 08:07:09', '2023-05-03 08:07'],
    ['2024-05-03', '2024-05-03'],
    ['', ''],
    [undefined, ''],
    [null, ''],
  ])('on 3 May 2024 a list shows %s as "%s"', (text, shown) => {
    vi.setSystemTime(new Date(2024, 4, 3, 0, 30))
    expect(dateformat(text)).toBe(shown)
  })

  it('on the first of a month yesterday keeps its date', () => {
    vi.setSystemTime(new Date(2024, 5, 1, 12))
    expect(dateformat('2024-05-31 08:07:09')).toBe('2024-05-31 08:07')
  })

  it('are written with two digits, and not at all without a date', () => {
    const date = new Date(2024, 0, 3, 4, 5, 6)
    expect([getFormatDate(date), getFormatDate1(date)]).toEqual(['2024-01-03 04:05:06', '2024.01.03 04:05'])
    expect([getFormatDate(new Date('')), getFormatDate1(new Date(''))]).toEqual(['', ''])
  })
})

it.each([
  [1234, 1000, 1.234],
  ['1234', '1000', 1.234],
  [2, 3, 0.667],
  [12.5, 0.25, 50],
  [0.3, 0.1, 3],
  [1.0005, 1, 1.001],
  [4.035, 10, 0.404],
  [-1.0005, 1, -1.001],
  ['0', 10, 0],
  [0, 1000, '0'],
  [0, null, '0'],
  [5, 0, '--'],
  [5, '0', '--'],
  [0, 0, '0'],
  ['', 10, '--'],
  [undefined, 10, '--'],
  [5, null, '--'],
  ['--', 10, '--'],
  [5, 'MPa', '--'],
])('the reading %j by the unit %j is %j', (dividend, divisor, shown) => {
  expect(accDiv(dividend, divisor)).toBe(shown)
})

it('a mobile number has eleven digits and a known beginning', () => {
  expect(['13800138000', '19912345678'].every(checkPhone)).toBe(true)
  expect(['12800138000', '1380013800', '138001380000', ' 13800138000', '13800138000\n', ''].some(checkPhone)).toBe(false)
})

it('a name has its colour, no name has none', () => {
  expect(['Anna', '张', '', undefined, null].map(chooseColor)).toEqual(['#BECED5', '#BEC8EB', undefined, undefined, undefined])
})

it.each([[5, '5F', 'F5'], ['-2', 'B2', 'B2'], [0, 'B0', 'B0'], [null, '', '']])('floor %s reads %s or %s', (floor, text, letterFirst) => {
  expect([floorText(floor), floorText(floor, true)]).toEqual([text, letterFirst])
})
