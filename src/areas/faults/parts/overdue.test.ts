import { expect, it } from 'vitest'
import { isOverdue } from './overdue'

const ago = (minutes: number) => Date.now() - minutes * 60_000

it.each([
  ['at the limit', ago(30), 30, true],
  ['a minute before it', ago(29), '30', false],
  ['its time as a text', String(ago(31)), '30', true],
  ['no rule', ago(9999), 0, false],
  ['an empty rule', ago(9999), '', false],
  ['a missing rule', ago(9999), undefined, false],
  ['no time', null, 30, false],
])('a fault is overdue: %s', (_, createTimeU, ruleTime, overdue) => {
  expect(isOverdue(createTimeU, ruleTime)).toBe(overdue)
})
