import { expect, it, vi } from 'vitest'
import { defineComponent, h, KeepAlive, nextTick, ref } from 'vue'
import { get, post, UNSENT, type Reply } from '../../core/request'
import { mounted, settled } from '../../../test/mounted'
import { useRecord } from './record'
import { usePagedList } from '../list/list'
import { usePage, type Page } from './page'

vi.mock('vue-router', async original => ({ ...await original<object>(), useRoute: () => ({ fullPath: '/', meta: {} }) }))
let reply: Reply<unknown>
let secondPage: Reply<unknown>
const asked: string[] = []
vi.mock('../../core/resource', () => ({
  resourceUnit: async ({ path, pa }: { path: string, pa?: { page: number } }) => {
    asked.push(path + (pa?.page ?? ''))
    if (pa) return pa.page === 2 ? secondPage : { ...good, data: [1], nopage: 1, pagetotal: 2 }
    return path === '/write' ? reply : { ok: true, code: 200, msg: '', data: path }
  },
}))

const read = get<object, string>('/read')
const other = get<object, string>('/other')
const write = post<object>('/write', { changes: () => [read] })
const fail = (code: number) => ({ ok: false, code, msg: '' }) as const
const good = { ok: true, code: 200, msg: '' } as const

/** A page that shows two records, and a form over it. */
function open(onEachReturn = false) {
  const at = ref('list')
  let form!: Page
  const pages = {
    list: defineComponent(() => {
      const page = usePage()
      const shown = [useRecord(page.call, () => read()), useRecord(page.call, () => other())]
      for (const record of shown) record.ask()
      if (onEachReturn) page.onReturn(shown[0]!.ask)
      return () => h('p')
    }),
    form: defineComponent(() => {
      form = usePage()
      return () => h('p')
    }),
  }
  const { leave } = mounted(() => h(KeepAlive, () => h(pages[at.value as 'list'])))
  return { leave, send: () => form.call(write(), { quiet: true }), async show(page: string) {
    asked.length = 0
    at.value = page
    await nextTick()
  } }
}

it.each([
  ['done', good, false, ['/read']],
  ['lost, it may have been done', fail(0), false, ['/read']],
  ['refused, the page is old', fail(500), false, ['/read']],
  ['never sent, nothing has changed', fail(UNSENT), false, []],
  ['a page that loads on each return does so once', good, true, ['/read']],
])('what a write changes is loaded when the user is back: %s', async (_, answer, onEachReturn, loaded) => {
  reply = answer
  const { leave, show, send } = open(onEachReturn)
  await show('form')
  await send()
  await settled()
  expect(asked).toEqual(['/write'])
  await show('list')
  await settled()
  const back = [...asked]
  leave()
  expect(back).toEqual(loaded)
})
it('an answer that comes when the user is back already loads it at once', async () => {
  reply = good
  const { leave, show, send } = open()
  await show('form')
  const sent = send()
  await show('list')
  await sent
  await settled()
  expect(asked).toEqual(['/read'])
  leave()
})
it('a list of which only the beginning could be loaded again is still old', async () => {
  const list = get<{ page: number }, number[]>('/list')
  const at = ref('list')
  let form!: Page
  let shown!: ReturnType<typeof usePagedList<number>>
  const pages = {
    list: defineComponent(() => {
      shown = usePagedList(usePage().call, { load: page => list({ page }), limit: 1 })
      return () => h('p')
    }),
    form: defineComponent(() => (form = usePage(), () => h('p'))),
  }
  const { leave } = mounted(() => h(KeepAlive, () => h(pages[at.value as 'list'])))
  const show = async (page: string) => {
    asked.length = 0
    at.value = page
    await settled()
  }
  secondPage = { ...good, data: [2], nopage: 2, pagetotal: 2 }
  await shown.ask()
  await shown.more()
  await show('form')
  reply = good
  await form.call(post<object>('/write', { changes: () => [list] })(), { quiet: true })
  await settled()
  secondPage = fail(0)
  for (const _ of 'ab') {
    await show('list')
    expect(asked).toEqual(['/list1', '/list2'])
    await show('form')
  }
  leave()
})
