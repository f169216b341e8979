import { expect, it } from 'vitest'
import { fetchRequestParmValue, overall, serviceWord, standing } from './states'

it.each([
  ['life before filling', { lifeCycleState: 3, fillingState: 2, checkState: 2 }, '已超期'],
  ['filling before check', { lifeCycleState: 0, fillingState: 2, checkState: 1 }, '充剂超期'],
  ['codes that are texts', { lifeCycleState: '0', fillingState: '0', checkState: '1' }, '待检查'],
  ['all well', { lifeCycleState: 0, fillingState: 0, checkState: 0 }, '正常'],
  ['an unknown code', { lifeCycleState: 7, fillingState: 2 }, undefined],
])('the word of a device: %s', (_, state, word) => expect(overall(state)[0]).toBe(word))

it.each([
  [0, 1, { lifeCycleState: 1, lifeCycleDay: 5 }, ['将过期,剩余5天', '#f49f41']],
  [0, 0, { lifeCycleState: 3, lifeCycleDay: -12 }, ['已超期，已超期12天', '#ff5044']],
  [0, 0, { lifeCycleState: 0 }, ['正常', undefined]],
  [1, 1, { fillingState: 0 }, ['正常', '#63b30c']],
  [0, 1, { lifeCycleState: 2 }, ['报废', undefined]],
  [2, 0, { deviceState: 1 }, ['待维护', '#ff5044']],
])('under service %i, of kind %i: %j', (service, devKind, gIotExtinguisherState, word) =>
  expect(serviceWord(service, { id: 1, devKind, gIotExtinguisherState })).toEqual(word))

it.each([
  ['https://example.com/l?a=1&lableCode=X1&lableCode=X2', 'X1'],
  ['https://example.com/l?lableCode=A%2F7', 'A%2F7'],
  ['https://example.com/l?lableCode=', ''],
  ['lableCode=X1', ''],
  ['https://example.com/l?lableCodes=X1', ''],
])('the code of the label %s', (text, code) => expect(fetchRequestParmValue(text, 'lableCode')).toBe(code))

it('what the platform leaves empty is no day 0', () => {
  expect(standing('filling', { fillingState: 1, fillingDay: null }).days).toBe('--')
})
