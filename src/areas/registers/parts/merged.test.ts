import { expect, it } from 'vitest'
import { merged } from './merged'

interface Person { id?: number, name: string, phone: string, type: string | number }
const zhang: Person = { id: 1, name: '张三', phone: '1', type: 1 }
const li: Person = { id: 2, name: '李四', phone: '2', type: '3' }
const wang: Person = { name: '王五', phone: '3', type: 3 }
const staff = (...members: Person[]) => ({ code: 'A', members })
const before = staff(zhang, li)

it.each<[what: string, mine: typeof before, now: typeof before, result: typeof before]>([
  ['another text each', { ...before, code: 'B' }, staff(li), { code: 'B', members: [li] }],
  ['the same text: the last one counts', { ...before, code: 'B' }, { ...before, code: 'C' }, { ...before, code: 'B' }],
  ['a member each', staff(zhang, li, wang), staff(zhang, li, { ...wang, name: '赵六' }), staff(zhang, li, wang, { ...wang, name: '赵六' })],
  ['one member, in two ways', staff({ ...zhang, phone: '9' }, li), staff({ ...zhang, type: 2 }, li), staff({ ...zhang, phone: '9', type: 2 }, li)],
  ['one taken out each', staff(li), staff(zhang), staff()],
  ['another name each', staff({ ...zhang, name: '张三丰' }, li), staff(zhang, { ...li, name: '李四光' }), staff({ ...zhang, name: '张三丰' }, { ...li, name: '李四光' })],
  ['the same addition, sent again after a lost answer', staff(zhang, li, wang), staff(zhang, li, { ...wang, id: 3 }), staff(zhang, li, wang)],
])('two people changed %s', (_, mine, now, result) => {
  expect(merged(mine, before, now)).toEqual(result)
})
