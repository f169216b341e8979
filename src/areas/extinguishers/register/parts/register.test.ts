import { expect, it } from 'vitest'
import { statusOf } from './register'

it.each([
  [0, 0, '正常'], ['0', '1', '异常'], [1, 1, '待月检'], [2, 0, '将到期'], ['3', 1, '已到期'], [0, 2, '暂无'], [undefined, 0, '暂无'], [4, 0, '暂无'], [null, 0, '暂无'], [0, null, '暂无'],
])('due %s and state %s: %s', (cutoffStatus, useStatus, word) => expect(statusOf({ cutoffStatus, useStatus })[0]).toBe(word))
