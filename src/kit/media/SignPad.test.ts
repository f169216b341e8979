import { expect, it, vi } from 'vitest'
import { popupinfo } from '../../core/toast'
import { mounted, settled } from '../../../test/mounted'
import SignPad from './SignPad.vue'

const lock = vi.hoisted(() => {
  const lock = vi.fn()
  window.device = { orientation: { lock } }
  return lock
})

it('takes no empty signature, and leaves the screen upright', async () => {
  const signed = vi.fn()
  const closed = vi.fn()
  const { box, leave } = mounted(SignPad, { show: true, onGetSginBase64: signed, 'onUpdate:show': closed })
  await settled()
  box.querySelector<HTMLElement>('.finish')!.click()
  expect(popupinfo.value.popupvalue).toBe('请先签名')
  expect(signed).not.toHaveBeenCalled()
  expect(closed).not.toHaveBeenCalled()
  leave()
  expect(lock).toHaveBeenLastCalledWith('portrait')
})
