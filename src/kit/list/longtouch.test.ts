import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h, ref, withDirectives } from 'vue'
import { vLongtouch } from './longtouch'
import { mounted } from '../../../test/mounted'

const chosen = vi.fn()
const row = ref('a')
let element: HTMLElement
let leave: () => void

beforeEach(() => {
  vi.useFakeTimers()
  chosen.mockClear()
  const page = mounted({
    setup: () => () => {
      const now = row.value
      return withDirectives(h('div'), [[vLongtouch, () => chosen(now)]])
    },
  })
  element = page.box.querySelector('div')!
  leave = page.leave
})
afterEach(() => vi.useRealTimers())

const press = (place: HTMLElement) => place.dispatchEvent(new Event('pointerdown', { bubbles: true }))
const tap = (place: HTMLElement) => place.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }))
function finger(name: string, y = 0) {
  if (name === 'touchstart') press(element)
  element.dispatchEvent(Object.assign(new Event(name), { touches: [{ screenY: y }] }))
}

it.each([
  ['held', () => {}, 1],
  ['lifted too early', () => finger('touchend'), 0],
  ['moved 100 down', () => finger('touchmove', 100), 0],
  ['moved 99 down', () => finger('touchmove', 99), 1],
  ['moved far down and back', () => { finger('touchmove', 300); finger('touchmove', 10) }, 1],
  ['on an element that goes', () => leave(), 0],
  ['touched a second time', () => { finger('touchend'); finger('touchstart') }, 0],
])('%s', (_what, meanwhile, times) => {
  finger('touchstart')
  vi.advanceTimersByTime(700)
  meanwhile()
  vi.advanceTimersByTime(100)
  expect(chosen).toHaveBeenCalledTimes(times)
})

it('ends in a tap on its element or on nothing', () => {
  const button = document.body.appendChild(document.createElement('button'))
  const tapped = vi.fn()
  for (const place of [button, element]) place.addEventListener('click', tapped)
  finger('touchstart')
  vi.advanceTimersByTime(800)
  tap(button)
  expect(tapped).not.toHaveBeenCalled()
  tap(element)
  expect(tapped).toHaveBeenCalledTimes(1)
  press(button)
  tap(button)
  expect(tapped).toHaveBeenCalledTimes(2)
})

it('hands over the row as it is when the time is up, by mouse too', async () => {
  element.dispatchEvent(new MouseEvent('mousedown'))
  row.value = 'b'
  await vi.advanceTimersByTimeAsync(800)
  expect(chosen).toHaveBeenCalledWith('b')
})
