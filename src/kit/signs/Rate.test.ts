import { expect, it, vi } from 'vitest'
import { mounted } from '../../../test/mounted'
import Rate from './Rate.vue'

it.each([
  [0, false, '-----'],
  [2, false, '**---'],
  [3.5, false, '****-'],
  [3.5, true, '***½-'],
  [3, true, '***--'],
  [4.5, true, '****½'],
])('shows %s stars, read-only: %s', (modelValue, disabled, stars) => {
  const { box } = mounted(Rate, { modelValue, disabled })
  const shown = [...box.querySelector('.rate')!.children].map(star => !star.classList.contains('lit') ? '-' : star.innerHTML.includes('halfstar') ? '½' : '*')
  expect(shown.join('')).toBe(stars)
})

it('is set by a tap, unless it is read-only', () => {
  const rated = vi.fn()
  for (const disabled of [true, false]) {
    const { box } = mounted(Rate, { modelValue: 0, disabled, 'onUpdate:modelValue': rated })
    ;(box.querySelector('.rate')!.children[3] as HTMLElement).click()
  }
  expect(rated.mock.calls).toEqual([[4]])
})
