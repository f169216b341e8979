import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import { clearInit } from './session'
import { defineModule } from './store'

it('a value kept for one record is never another one\'s, and logout takes it away', () => {
  const { state, set, kept } = defineModule(() => ({ photos: [] as string[], rows: [] as number[] }))
  set({ name: 'photos', pa: ['1.jpeg'], of: 7 })
  expect([kept('photos', '7'), kept('photos', 8)]).toEqual([['1.jpeg'], undefined])
  state.rows.push(1)
  clearInit()
  expect(state).toEqual({ photos: [], rows: [] })
  expect(kept('photos', 7)).toBeUndefined()
})

it('what comes to a form while another page has its part is there for both', async () => {
  const { set, kept, useHanded } = defineModule(() => ({ photos: [] as string[] }))
  const { value, hand } = useHanded('photos', 7, ['1.jpeg'])
  value.value = ['1.jpeg', '2.jpeg']
  await nextTick()
  expect(kept('photos', 7)).toBeUndefined() // not handed yet
  hand()
  value.value = [...value.value, '3.jpeg']
  await nextTick()
  set({ name: 'photos', pa: kept('photos', 7)!.slice(1), of: 7 })
  await nextTick()
  expect([value.value, kept('photos', 7)]).toEqual([['2.jpeg', '3.jpeg'], ['2.jpeg', '3.jpeg']])
})
