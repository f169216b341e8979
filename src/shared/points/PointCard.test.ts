import { expect, it } from 'vitest'
import { mounted } from '../../../test/mounted'
import PointCard from './PointCard.vue'

it.each([[0, '0Mpa', 'red'], [null, '--Mpa', ''], ['', '--Mpa', '']])('the reading %j', (value, words, color) => {
  const { box, leave } = mounted(PointCard, { place: '大堂', reading: { value, unit: 'Mpa', color: 'red' } })
  const reading = box.querySelector<HTMLElement>('.point-reading')!
  expect([reading.textContent, reading.style.color]).toEqual([words, color])
  leave()
})
