import { expect, test } from 'vitest'
import { merged } from './merged'

const [zhang, li, wang] = [{ id: 1, name: '张三', phone: '1', type: 1 }, { id: 2, name: '李四', phone: '2', type: '3' }, { name: '王五', phone: '3', type: 3 }]
const before = { code: 'A', members: [zhang, li] }

test.each<[what: string, mine: typeof before, now: typeof before, result: object]>([
  ['another text each', { ...before, code: 'B' }, { ...before, members: [li] }, { code: 'B', members: [li] }],
  ['the same text: the last one counts', { ...before, code: 'B' }, { ...before, code: 'C' }, { ...before, code: 'B' }],
  ['a member each', { ...before, members: [zhang, li, wang] as typeof before.members }, { ...before, members: [zhang, li, { ...wang, name: '赵六' }] as typeof before.members }, { code: 'A', members: [zhang, li, wang, { ...wang, name: '赵六' }] }],
  ['one member, in two ways', { ...before, members: [{ ...zhang, phone: '9' }, li] }, { ...before, members: [{ ...zhang, type: 2 }, li] }, { code: 'A', members: [{ ...zhang, phone: '9', type: 2 }, li] }],
  ['one taken out each', { ...before, members: [li] }, { ...before, members: [zhang] }, { code: 'A', members: [] }],
  ['another name each', { ...before, members: [{ ...zhang, name: '张三丰' }, li] }, { ...before, members: [zhang, { ...li, name: '李四光' }] }, { code: 'A', members: [{ ...zhang, name: '张三丰' }, { ...li, name: '李四光' }] }],
  ['the same addition, sent again after a lost answer', { ...before, members: [zhang, li, wang] as typeof before.members }, { ...before, members: [zhang, li, { ...wang, id: 3 }] }, { code: 'A', members: [zhang, li, wang] }],
])('two people changed %s', (_, mine, now, result) => {
  expect(merged(mine, before, now)).toEqual(result)
})
