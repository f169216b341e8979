import { expect, it } from 'vitest'
import { mounted } from '../../../../../test/mounted'
import DeviceRow from './DeviceRow.vue'

it.each([
  ['codes that are texts', { isonline: '0', value: '1.2', tag: '0', temp: '0', press: '1', move: '0' }, ['1.2Mpa', '温度正常', '压力泄放', '未移动']],
  ['a sensor that has told nothing yet', { isonline: 0, value: null, temp: null }, ['--Mpa', '--', '--', '--']],
  ['one that is offline', { isonline: '1', value: 1.2, temp: 0 }, ['离线']],
])('%s', (_, gIotExtinguisherState, words) => {
  const { box, leave } = mounted(DeviceRow, { device: { id: 1, devKind: 1, gIotExtinguisherState }, word: [], judged: true })
  expect([...box.querySelectorAll('.value, .limit, .signs b')].map(part => part.textContent)).toEqual(words)
  leave()
})
