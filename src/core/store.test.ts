import { expect, test } from 'vitest'
import { clearInit } from './session'
import { defineModule } from './store'

test('a value kept for one record is never another one\'s, and logout takes it away', () => {
  const { state, set, kept } = defineModule(() => ({ photos: [] as string[], rows: [] as number[], seen: 0 }), ['seen'])
  set({ name: 'photos', pa: ['1.jpeg'], of: 7 })
  expect([kept('photos', '7'), kept('photos', 8)]).toEqual([['1.jpeg'], undefined])
  state.rows.push(1)
  state.seen = 3
  clearInit()
  expect(state).toEqual({ photos: [], rows: [], seen: 3 })
  expect(kept('photos', 7)).toBeUndefined()
})
