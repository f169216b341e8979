import { expect, it } from 'vitest'
import { settled } from '../../../test/mounted'
import { pick } from './picker'

const tap = (text: string) => [...document.querySelectorAll<HTMLElement>('button, .van-picker-column__item')].findLast(item => item.textContent === text)!.click()

it('gives the entries on show, fixed texts aside, and tells those apart that read alike', async () => {
  const chosen = pick<string | { text: string, id: number }>('选择', { values: ['2022', '2023'] }, '-', { values: [{ text: '泵房', id: 1 }, { text: '泵房', id: 2 }], defaultIndex: 1 })
  await settled()
  tap('2023')
  await settled()
  tap('确认')
  expect(await chosen).toEqual(['2023', { text: '泵房', id: 2 }])
})

it('gives nothing when it is closed otherwise', async () => {
  const chosen = pick('使用性质', { values: ['办公'] })
  await settled()
  tap('取消')
  expect(await chosen).toBeUndefined()
})
