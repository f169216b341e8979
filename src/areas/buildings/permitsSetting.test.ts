import { expect, it, vi } from 'vitest'
import { mounted, settled } from '../../../test/mounted'
import type { Request } from '../../core/request'
import { useAction } from '../../kit/page/action'
import { setBuildings } from './parts/store'
import permitsSetting from './permitsSetting.vue'

const { call, back } = vi.hoisted(() => ({ call: vi.fn(), back: vi.fn() }))
vi.mock(import('../../kit/page/page'), async original => ({
  ...await original(),
  usePage: () => ({ values: { bid: '7', orgCode: 'b' }, ...useAction(), call, back, shown: () => true }) as never,
}))

it('shows what a team may use, and changes it after "编辑"', async () => {
  const rights = [{ appCode: 'APP_FIRE', appid: 41, selected: '1' }, { appCode: 'APP_WB', appid: '43', selected: 0 }, { appCode: 'APP_VIDEO', appid: 45, selected: 1 }]
  call.mockImplementation(async ({ method }: Request<unknown>) => ({ ok: true, data: method === 'get' ? rights : null }))
  setBuildings({ name: 'permitssettingstatus', pa: '1' })
  const { box, leave } = mounted(permitsSetting)
  await settled()

  const tiles = (which = '') => [...box.querySelectorAll(`.apps button${which}`)].map(tile => tile.textContent.trim())
  async function tap(text: string) {
    [...box.querySelectorAll('button')].find(button => button.textContent.trim() === text)!.click()
    await settled()
  }
  await tap('火警')
  expect(tiles()).toEqual(['火警', '视频'])
  await tap('编辑')
  expect([tiles().length, tiles('[aria-pressed=true]')]).toEqual([13, ['火警', '视频']])
  for (const app of ['火警', '维保', '月报']) await tap(app) // the platform has no number for the last one
  await new Promise(resolve => setTimeout(resolve, 400)) // longer than a double tap
  await tap('保存')
  expect(call.mock.lastCall![0]).toMatchObject({ path: expect.stringMatching(/editApp$/), body: { appid: [43, 45], bid: 7, targetOrgCode: 'b' } })
  expect(back).toHaveBeenCalledExactlyOnceWith(1)
  leave()
})
