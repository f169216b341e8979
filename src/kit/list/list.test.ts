import { describe, expect, it } from 'vitest'
import { get, type Reply, type Request } from '../../core/request'
import { byNextPage, byShortPage, usePagedList } from './list'
import type { Call } from '../page/page'

interface Row { id: number }
const endpoint = get<{ page: number }, Row[]>('/rows')
const rowsOf = (...ids: number[]): Row[] => ids.map(id => ({ id }))

/** A list whose requests the test answers one by one, in any order. */
function setUp(limit = 2, options: Partial<Parameters<typeof usePagedList<Row>>[1]> = {}) {
  const asked: { page: number, answer: (reply: Reply<Row[]>) => Promise<void> }[] = []
  const call = ((request: Request<Row[]>) => new Promise<never>((resolve) => {
    asked.push({
      page: (request.pa as { page: number }).page,
      answer: async (reply) => {
        resolve(reply as never)
        await new Promise(done => setTimeout(done))
      },
    })
  })) as Call
  const list = usePagedList(call, { load: page => endpoint({ page }), id: row => row.id, limit, ...options })
  const ids = () => list.rows.value.map(row => row.id)
  return { list, asked, ids }
}
const good = (rows: Row[], nopage: number, pagetotal: number, total?: number): Reply<Row[]> => ({ ok: true, code: 200, msg: '', data: rows, nopage, pagetotal, total })
const bad: Reply<Row[]> = { ok: false, code: 0, msg: '连接超时' }

describe('a paged list', () => {
  it('shows the answer to its latest question only', async () => {
    const { list, asked, ids } = setUp()
    list.ask()
    list.ask()
    await asked[1]!.answer(good(rowsOf(3, 4), 1, 1))
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 1))
    expect(ids()).toEqual([3, 4])
  })

  it('shows rows without an id one by one, and those with the same one once', async () => {
    const { list, asked, ids } = setUp(9, { id: ({ id }) => id || '' })
    list.ask()
    await asked[0]!.answer(good(rowsOf(0, 1, 0, 1), 1, 1))
    expect(ids()).toEqual([0, 1, 0])
  })

  it('drops a page-up that a new question has overtaken', async () => {
    const { list, asked, ids } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 3))
    list.more()
    list.ask()
    await asked[2]!.answer(good(rowsOf(7, 8), 1, 2))
    await asked[1]!.answer(good(rowsOf(3, 4), 2, 3))
    expect(ids()).toEqual([7, 8])
    list.more()
    expect(asked[3]!.page).toBe(2)
  })

  it('asks for the same page again after a failed page-up, one at a time', async () => {
    const { list, asked, ids } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 3))
    list.more()
    list.more()
    expect(asked).toHaveLength(2)
    await asked[1]!.answer(bad)
    expect(ids()).toEqual([1, 2])
    list.more()
    expect(asked.map(request => request.page)).toEqual([1, 2, 2])
  })

  it.each([
    ['a failed pull-down keeps the rows', 'refresh', [1, 2], ''],
    ['a failed new question empties the list and says why', 'ask', [], '连接超时'],
  ] as const)('%s', async (_, question, left, words) => {
    const { list, asked, ids } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 1))
    list[question]()
    await asked[1]!.answer(bad)
    expect(ids()).toEqual(left)
    expect(list.failed.value).toBe(words)
  })

  it('keeps no rows of an older question when the pull-down after it fails', async () => {
    const { list, asked, ids } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 1))
    list.ask()
    list.refresh()
    await asked[2]!.answer(bad)
    expect(ids()).toEqual([])
  })

  it('skips no row after rows have left, and shows none twice', async () => {
    const { list, asked, ids } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 3))
    list.more()
    await asked[1]!.answer(good(rowsOf(3, 4), 2, 3))
    list.remove(row => row.id === 1)
    // The server now has 2 3 | 4 5 | 6; three rows are left, one whole page.
    list.more()
    expect(asked[2]!.page).toBe(2)
    await asked[2]!.answer(good(rowsOf(4, 5), 2, 3))
    expect(ids()).toEqual([2, 3, 4, 5])
  })

  it('drops a page that was on its way when rows left, and asks for what follows now', async () => {
    const { list, asked, ids } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 3))
    list.more()
    list.remove(row => row.id === 2)
    await asked[1]!.answer(good(rowsOf(2, 3), 2, 3)) // a new row had moved 2 down
    expect(ids()).toEqual([1])
    list.more()
    expect(asked.map(request => request.page)).toEqual([1, 2, 1])
    await asked[2]!.answer(good(rowsOf(9, 1), 1, 2))
    expect(ids()).toEqual([1, 9])
  })

  it('asks once more for the rows that moved up because somebody else handled some', async () => {
    const { list, asked, ids } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 3, 6))
    // Row 1 is handled elsewhere: the server now has 2 3 | 4 5 | 6.
    list.more()
    await asked[1]!.answer(good(rowsOf(4, 5), 2, 3, 5))
    list.more()
    expect(asked[2]!.page).toBe(1)
    await asked[2]!.answer(good(rowsOf(2, 3), 1, 3, 5))
    expect(ids()).toEqual([1, 2, 4, 5, 3])
  })

  it('does not bring a removed row back with an answer from before', async () => {
    const { list, asked, ids } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 1))
    list.refresh()
    list.remove(row => row.id === 1)
    await asked[1]!.answer(good(rowsOf(1, 2), 1, 1))
    await asked[2]!.answer(good(rowsOf(2), 1, 1))
    expect(ids()).toEqual([2])
  })

  it('loads its first page when the last row has left and the server has more', async () => {
    const { list, asked } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 2))
    list.remove(() => true)
    expect(asked.map(request => request.page)).toEqual([1, 1])
    expect(list.loaded.value).toBe(false) // not "nothing" while they are on their way
    await asked[1]!.answer(bad)
    expect(list.failed.value).toBe('连接超时')
  })

  it.each([
    ['a page that is not full', byShortPage(2), {}],
    ['a word of its own', byNextPage, { hasNextPage: false }],
  ])('ends by %s', async (_, last, end) => {
    const { list, asked, ids } = setUp(2, { last })
    list.ask()
    await asked[0]!.answer({ ok: true, code: 200, msg: '', data: rowsOf(1, 2), hasNextPage: true })
    expect(list.complete.value).toBe(false)
    list.more()
    await asked[1]!.answer({ ok: true, code: 200, msg: '', data: rowsOf(3), ...end })
    expect([ids(), list.complete.value]).toEqual([[1, 2, 3], true])
  })

  it('comes back with as many rows as it had, all at once', async () => {
    const { list, asked, ids } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 3))
    list.more()
    await asked[1]!.answer(good(rowsOf(3, 4), 2, 3))
    list.renew()
    await asked[2]!.answer(good(rowsOf(9, 1), 1, 3))
    expect(ids()).toEqual([1, 2, 3, 4])
    await asked[3]!.answer(good(rowsOf(2, 3), 2, 3))
    expect(ids()).toEqual([9, 1, 2, 3])
    list.more()
    expect(asked[4]!.page).toBe(3)
  })

  it('comes back as long as it was, also when a row leaves on the way', async () => {
    const { list, asked, ids } = setUp()
    list.ask()
    await asked[0]!.answer(good(rowsOf(1, 2), 1, 3))
    list.more()
    await asked[1]!.answer(good(rowsOf(3, 4), 2, 3))
    list.renew()
    list.remove(row => row.id === 1)
    await asked[3]!.answer(good(rowsOf(2, 3), 1, 2))
    await asked[4]!.answer(good(rowsOf(4, 5), 2, 2))
    expect(ids()).toEqual([2, 3, 4, 5])
  })

  it.each([undefined, '', {}])('takes a good reply with the data %o for an empty list', async (data) => {
    const { list, asked } = setUp()
    list.ask()
    await asked[0]!.answer({ ok: true, code: 200, msg: '', data: data as Row[] })
    expect([list.rows.value, list.loaded.value, list.failed.value]).toEqual([[], true, ''])
  })
})
