import { afterEach, beforeAll, expect, it, vi } from 'vitest'
import { onBackKeyDown } from './backbutton'
import { alert, confirm } from './box'
import { router } from './navigation'

router.addRoute({ path: '/a', component: {} })
router.addRoute({ path: '/b', component: {} })

const box = () => document.querySelector<HTMLElement>('.van-dialog')
const open = () => !!box() && box()!.style.display !== 'none'
const shown = (text: string) => vi.waitFor(() => expect(open() && box()!.textContent).toContain(text))
const tap = (word: string) => [...document.querySelectorAll<HTMLElement>('.van-dialog button')].find(button => button.textContent === word)!.click()

beforeAll(() => Promise.all([import('vant/es/dialog'), import('vant/es/dialog/style/index')])) // slow the first time
afterEach(() => vi.waitFor(() => expect(open()).toBe(false)))

it('a text is no markup', async () => {
  const read = alert('<b>楼</b>')
  await shown('提示')
  await shown('<b>楼</b>')
  tap('确认')
  await read
})

it('the user agrees or not', async () => {
  const yes = confirm('删除？', { confirmButtonText: '删除' })
  await shown('删除？')
  tap('删除')
  expect(await yes).toBe(true)

  const no = confirm('真的？')
  await shown('真的？')
  tap('取消')
  expect(await no).toBe(false)

  const back = confirm('离开？')
  await shown('离开？')
  onBackKeyDown()
  expect(await back).toBe(false)
})

it('boxes wait for one another; a question goes with its page, a notice stays', async () => {
  await router.push('/a')
  const question = confirm('保存？')
  const notice = alert('已被移除')
  await shown('保存？')
  await router.push('/b')
  expect(await question).toBe(false)
  await shown('已被移除')
  await router.push('/a')
  await shown('已被移除')
  tap('确认')
  await notice
})
