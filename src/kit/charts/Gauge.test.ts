import { expect, it } from 'vitest'
import { mounted } from '../../../test/mounted'
import Gauge from './Gauge.vue'

it.each<[limits: { low?: number, high?: number } | undefined, labels: number[], bands: [color: string, end: number][], numbers: string[]]>([
  [{ low: 30, high: 120 }, [30, 120], [['high', 300], ['normal', 120], ['low', 30]], ['0', '300', '30', '120']],
  [{ low: 0, high: 350 }, [350, 110], [['high', 300], ['normal', 300]], ['0', '300']],
  [{}, [], [['high', 300], ['normal', 300]], ['0', '300']],
  [undefined, [], [['off-soft', 300]], ['0', '300']],
])('each band lies over the one before it: %j', (limits, labels, bands, numbers) => {
  const { box, leave } = mounted(Gauge, { value: 130, top: 300, parts: 20, limits, labels })
  const drawn = [...box.querySelectorAll('path[stroke^=var]')].map((path) => {
    const [x] = path.getAttribute('d')!.split(' ').slice(-2).map(Number)
    return [path.getAttribute('stroke')!.slice(6, -1), Math.round(Math.acos(-x! / 142) / Math.PI * 300)]
  })
  expect([drawn, [...box.querySelectorAll('text')].map(text => text.textContent)]).toEqual([bands, numbers])
  leave()
})
