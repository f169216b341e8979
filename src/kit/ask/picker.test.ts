import { afterEach, expect, it } from 'vitest'
import { ref } from 'vue'
import { settled } from '../../../test/mounted'
import { offered, pick, pickDay, pickMoment } from './picker'

const tap = (text: string) => [...document.querySelectorAll<HTMLElement>('button, .van-picker-column__item')].findLast(item => item.textContent === text)!.click()
/** A closed picker slides out before it ends. */
afterEach(() => expect.poll(() => document.body.childElementCount).toBe(0))

it('gives the entries on show, fixed texts aside, and tells those apart that read alike', async () => {
  const chosen = pick<string | { text: string, id: number }>('选择', { values: ['2022', '2023'] }, '-', { values: [{ text: '泵房', id: 1 }, { text: '泵房', id: 2 }], defaultIndex: 1 })
  await settled()
  tap('2023')
  await settled()
  tap('确认')
  expect(await chosen).toEqual(['2023', { text: '泵房', id: 2 }])
})

it('turns by wheel, an entry a notch, and by arrow keys', async () => {
  const chosen = pick('选择', { values: ['2022', '2023', '2024', '2025'] })
  await settled()
  const turns = [100, 15, 15, 15, 100, -100].map(deltaY => new WheelEvent('wheel', { deltaY, bubbles: true }))
  for (const turn of [...turns, new KeyboardEvent('keydown', { key: 'ArrowUp', bubbles: true })]) {
    document.querySelector('.van-picker-column__item')!.dispatchEvent(turn)
    await settled()
  }
  tap('确认')
  expect(await chosen).toEqual(['2023'])
})

it('gives nothing when it is closed otherwise', async () => {
  const chosen = pick('使用性质', { values: ['办公'] })
  await settled()
  tap('取消')
  expect(await chosen).toBeUndefined()
})

it.each(['2024-05-03', '2024/05/03', '2024-05-03 08:07:09'])('begins with the day of %s, however the platform spells it', async (day) => {
  const chosen = pickDay('出厂日期', day, new Date(2020, 0, 1))
  await settled()
  tap('确认')
  expect(await chosen).toBe('2024-05-03')
})

it('leaves a moment as it was, to the second, when no other minute is chosen', async () => {
  const value = new Date(2026, 4, 3, 8, 7, 9)
  const chosen = pickMoment('结束时间', value, value, new Date(2026, 11, 31))
  await settled()
  tap('确认')
  expect(await chosen).toBe(value)
})

it('offers no moment before the first one', async () => {
  const first = new Date(2026, 4, 3, 8, 7, 9)
  const chosen = pickMoment('结束时间', first, first, new Date(2026, 11, 31))
  for (const item of ['04日', '03', '03日', '确认']) { // 08:03 is there on the next day only
    await settled()
    tap(item)
  }
  expect(await chosen).toBe(first)
})

it('offers what comes when it is asked for once more, and nothing on a page that was left meanwhile', async () => {
  for (const [comes, stays, rows] of [[true, true, ['泵房']], [false, true, []], [true, false, []]] as const) {
    const loaded = ref(false)
    const source = { loaded, ask: async () => loaded.value = comes }
    expect(await offered(() => stays, source, () => ['泵房'])).toEqual(rows)
  }
})
