import { beforeEach, expect, it, vi } from 'vitest'

const exit = vi.hoisted(() => {
  const exit = vi.fn()
  window.device = { app: { exit } }
  return exit
})
import { takeBack } from '../device/over'
import { onBackKeyDown } from './backbutton'
import { router } from './navigation'
import { popupinfo } from './toast'

for (const name of ['homeMain', 'homemoudle', 'firelist']) router.addRoute({ path: `/${name}`, name, component: {} })
router.addRoute({ path: '/default', component: {} })

let now = 0
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: now += 60_000 })
  exit.mockClear()
  popupinfo.value = { popupvisible: false, popupvalue: '' }
})

it.each(['/default', '/homeMain', '/homemoudle'])('on %s a second press within a second quits', async (path) => {
  await router.push(path)
  onBackKeyDown()
  expect(popupinfo.value).toEqual({ popupvisible: true, popupvalue: '再按一次退出应用' })
  vi.setSystemTime(now += 1200)
  onBackKeyDown()
  expect(exit).not.toBeCalled()
  vi.setSystemTime(now += 600)
  onBackKeyDown()
  expect(exit).toBeCalledTimes(1)
})

it('what lies over the page takes the press, and it does not count', async () => {
  await router.push('/homeMain')
  const close = vi.fn(() => release())
  const release = takeBack(close)
  onBackKeyDown()
  expect(close).toBeCalledTimes(1)
  expect(popupinfo.value.popupvisible).toBe(false)
  onBackKeyDown()
  expect(exit).not.toBeCalled()
  expect(popupinfo.value.popupvisible).toBe(true)
})

const escape = (isComposing: boolean) => document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', isComposing, bubbles: true }))
it('Escape closes what lies over the page, one at a time, but not while a word is being composed', () => {
  const [below, above] = [vi.fn(), vi.fn(() => release())]
  const releaseBelow = takeBack(below)
  const release = takeBack(above)
  escape(true)
  expect(above).not.toBeCalled()
  escape(false)
  expect([above, below].map(close => close.mock.calls.length)).toEqual([1, 0])
  releaseBelow()
})

it('what stands beside the application covers it while it is the newest, in whichever order all of it goes', () => {
  const app = document.body.appendChild(Object.assign(document.createElement('div'), { id: 'app' }))
  for (const order of [[0, 1, 2], [0, 2, 1], [1, 0, 2], [1, 2, 0], [2, 0, 1], [2, 1, 0]]) {
    const beside = [true, false, true]
    const releases = beside.map(beside => takeBack(() => {}, beside))
    const left = [0, 1, 2]
    for (const gone of order) {
      expect(app.hasAttribute('inert')).toBe(beside[left.at(-1)!])
      releases[gone]!()
      releases[gone]!()
      left.splice(left.indexOf(gone), 1)
    }
    expect(app.hasAttribute('inert')).toBe(false)
  }
})

const make = (tag: string) => document.body.appendChild(document.createElement(tag))
const openedBy = (opener: HTMLElement) => {
  opener.focus()
  return takeBack(() => {})
}
it('the focus goes back to the button that opened, but never into a text, nor away from what has come since', () => {
  const [opener, newer, field] = [make('button'), make('button'), make('input')]
  const release = openedBy(opener)
  const releaseNewer = openedBy(newer)
  release()
  expect(document.activeElement).toBe(newer)
  newer.blur()
  releaseNewer()
  expect(document.activeElement).toBe(newer)
  const releaseWritten = openedBy(field)
  field.blur()
  releaseWritten()
  expect(document.activeElement).toBe(document.body)
})

it('on any other page it goes back', async () => {
  await router.push('/homeMain')
  await router.push('/firelist')
  onBackKeyDown()
  await vi.waitFor(() => expect(router.currentRoute.value.name).toBe('homeMain'))
  expect(popupinfo.value.popupvisible).toBe(false)
})
