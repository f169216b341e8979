import { expect, it } from 'vitest'
import { mounted } from '../../../../test/mounted'
import type { BuildingRow } from '../../../shared/api'
import BuildingScore from './BuildingScore.vue'
import { eventTiles, showscore } from './tiles'

it.each<[Omit<BuildingRow, 'bid'>, words: string, color?: string]>([
  [{ approve: '1', safetyScore: 80, isGrard: true }, '80 分保障中', '#7AD44B'],
  [{ approve: 1, safetyScore: '79.5' }, '79.5 分', '#FFC463'],
  [{ approve: '1', safetyScore: 60 }, '60 分', '#FFC463'],
  [{ approve: '1', safetyScore: 0 }, '0 分', '#FF6E65'],
  [{ approve: '1', safetyScore: '-1' }, ''],
  [{ approve: '1', safetyScore: null }, ''],
  [{ approve: 0, safetyScore: 95 }, ''],
])('a row with %o', (building, words, color) => {
  const { box, leave } = mounted(BuildingScore, { building: { bid: 1, ...building } })
  expect(box.textContent).toBe(words)
  expect(box.querySelector('b')?.style.color).toBe(color)
  leave()
})

it('a card: no score is red at -1 and green when missing', () => {
  expect([85.7, '79.9', 60, 59, -1, null, '', 0].map(showscore)).toEqual(
    ['#54cf59', '#FF9B00', '#FF9B00', '#F84040', '#F84040', '#54cf59', '#54cf59', '#54cf59'],
  )
})

it('bars are measured against the largest total of the card', () => {
  const tiles = eventTiles({
    bid: 1, fireDetail: { processedNum: '2', untreatedNum: 0 }, faultDetail: { processedNum: 1, doingNum: '1', untreatedNum: 2 }, riskDetail: null,
  })
  expect(tiles.map(({ total, parts }) => [total, ...parts.map(({ width }) => width)])).toEqual([[2, 50, 0], [4, 25, 25, 50], [0, 0, 0, 0]])
  expect(eventTiles({ bid: 1 }).flatMap(({ parts }) => parts.map(({ width }) => width))).toEqual(Array(8).fill(0))
})
