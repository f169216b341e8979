import { expect, it, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import { router } from '../core/navigation'
import { toastTip } from '../core/toast'
import Toast from './Toast.vue'

it('each text stands its own time', async () => {
  vi.useFakeTimers()
  const box = document.createElement('div')
  createApp(Toast).use(router).mount(box)
  const after = async (ms: number) => {
    await vi.advanceTimersByTimeAsync(ms)
    await nextTick()
    return box.querySelector('.toast:not(.toast-leave-active)')?.textContent
  }
  toastTip('一')
  expect(await after(1000)).toBe('一')
  toastTip('二')
  expect(await after(1699)).toBe('二')
  expect(await after(1)).toBeUndefined()
})
