import { expect, it, vi } from 'vitest'
import { useAction } from './action'

it('takes a double tap for one, even when the first is refused at once, and a later tap again', async () => {
  vi.useFakeTimers()
  const { once } = useAction()
  const send = vi.fn(async () => {})
  const tap = once(send)
  await tap()
  vi.advanceTimersByTime(300)
  await tap()
  expect(send).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(200)
  await tap()
  expect(send).toHaveBeenCalledTimes(2)
  vi.useRealTimers()
})

it('lets no action start while one that excludes it runs, and frees both after a fault', async () => {
  const { once, busy } = useAction()
  let fail!: () => void
  const approve = once(() => new Promise((_, reject) => fail = () => reject(new Error('broken'))))
  const refuse = vi.fn(async () => {})
  const approving = approve()
  await once(refuse)()
  expect(refuse).not.toHaveBeenCalled()
  fail()
  await expect(approving).rejects.toThrow('broken')
  expect(busy.value).toBe(false)
  await once(refuse)()
  expect(refuse).toHaveBeenCalledOnce()
})
