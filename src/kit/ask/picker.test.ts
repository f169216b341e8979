import { expect, it } from 'vitest'
import { settled } from '../../../test/mounted'
import { bottomChoose, noDayPicker } from './picker'

const tap = (text: string) => [...document.querySelectorAll<HTMLElement>('button, .van-picker-column__item')].findLast(item => item.textContent === text)!.click()

it('gives the year and the month on show', async () => {
  const months = Array.from({ length: 12 }, (_, month) => String(month + 1))
  const chosen = noDayPicker.showCustomSelection({ pickerArr: [{ values: ['2022', '2023'] }, {}, { values: months }] })
  await settled()
  tap('2023')
  await settled()
  tap('确认')
  expect(await chosen).toEqual(['2023', '4'])
})

const open = () => bottomChoose.showCustomSelection({ pickerArr: [{ values: ['办公'] }] }).catch((reason: unknown) => reason)

it('fails with "cancel" when it is closed otherwise, or when the next one opens', async () => {
  bottomChoose.close()
  const first = open()
  const second = open()
  expect(await first).toBe('cancel')
  await settled()
  tap('取消')
  expect(await second).toBe('cancel')
})
