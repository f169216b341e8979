import { expect, it, vi } from 'vitest'
import FramePage from './FramePage.vue'
import { mounted } from '../../../test/mounted'

// The test's browser must not fetch what is framed, nor complain about it.
const { settings } = (window as unknown as { happyDOM: { settings: { navigation: object } } }).happyDOM
Object.assign(settings, { enableIframePageLoading: true, navigation: { ...settings.navigation, disableChildFrameNavigation: true } })

const show = (url: string, onMessage = vi.fn()) => mounted(FramePage, { url, title: '资讯', onMessage })

it.each([
  ['https://example.com/a', true],
  ['/discover/#/', true],
  ['', false],
  ['javascript:alert(1)', false],
  ['data:text/html,x', false],
  ['http://', false],
])('"%s" is framed: %s', (url, framed) => {
  const { box, leave } = show(url)
  expect(!!box.querySelector('iframe')).toBe(framed)
  leave()
})

const say = (data: unknown, origin = 'https://example.com') => dispatchEvent(new MessageEvent('message', { data, origin }))

it('only the framed site is heard, and only it gets the answer', () => {
  const heard = vi.fn()
  const { box, leave } = show('https://example.com/a', heard)
  const site = { postMessage: vi.fn() }
  Object.defineProperty(box.querySelector('iframe'), 'contentWindow', { value: site })

  say({ name: 'init' }, 'https://example.org')
  say('init')
  say(null)
  expect(heard).not.toBeCalled()
  say({ name: 'init' })
  expect(heard).toBeCalledTimes(1)
  const [message, answer] = heard.mock.calls[0]!
  expect(message).toEqual({ name: 'init' })
  answer({ id: 1 })
  expect(site.postMessage.mock.calls).toEqual([[{ id: 1 }, 'https://example.com']])

  leave()
  say({ name: 'init' })
  answer({ id: 2 })
  expect(heard).toBeCalledTimes(1)
  expect(site.postMessage).toBeCalledTimes(1)
})
