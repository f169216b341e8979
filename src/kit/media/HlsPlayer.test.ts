import { expect, it } from 'vitest'
import HlsPlayer from './HlsPlayer.vue'
import { mounted, settled } from '../../../test/mounted'

it.each(['javascript:alert(1)', 'file:///etc/passwd', '', null])('plays no such address: %s', async (src) => {
  const { box, leave } = mounted(HlsPlayer, { src, start: 0 })
  await settled()
  await settled()
  expect(box.querySelector('[role=alert]')?.textContent).toBe('此视频暂无法播放，请稍后再试')
  expect(box.querySelector('video')!.getAttribute('src')).toBe(null)
  leave()
})
