// Cameras: their streams, what they noticed, and the points near them.
import { expect, it, vi } from 'vitest'
import { arrive, cause, go, here, rows, settled, tab, tap, url, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

it('a stream plays on its page and stops with it', async () => {
  const page = await userPhone()
  await go(page, '/video/videolist/201')
  await here(page).getByRole('button', { name: '东门通道' }).first().click()
  await arrive(page, 'videodetail')
  await expect.poll(() => here(page).locator('video').evaluate((video: HTMLVideoElement) => video.currentTime), { timeout: 15000 }).toBeGreaterThan(1)
  await page.goBack()
  await settled(page)
  const later = watchRequests(page, '/demo/media/')
  await page.waitForTimeout(5000)
  expect(later).toEqual([])
})

it('a stream counts its breaks alike in each of its lists: some browsers compare them, and stop', async () => {
  const known = new Map<number, number>()
  for (let n = 0; n < 6; n++) {
    vi.useFakeTimers({ toFake: ['Date'], now: (1000 + n) * 4000 })
    const list = await (await fetch(`${url}/demo/media/live/lane/201-1.m3u8`)).text().finally(() => vi.useRealTimers())
    const [, first, before] = /MEDIA-SEQUENCE:(\d+)\s+#EXT-X-DISCONTINUITY-SEQUENCE:(\d+)/.exec(list)!.map(Number)
    for (const [at, { index }] of [...list.matchAll(/\.m4s/g)].entries()) {
      const breaks = before! + list.slice(0, index).split('#EXT-X-DISCONTINUITY\n').length - 1
      expect(known.get(first! + at) ?? breaks).toBe(breaks)
      known.set(first! + at, breaks)
    }
  }
})

it('after a scroll the topmost whole picture plays alone, also among the rows of a search; a dead stream says so in its place', async () => {
  const page = await userPhone()
  await go(page, '/intelligenceVideo/intelligenceVideoChild/201/A座')
  const players = here(page).locator('.player')
  const scroll = async () => {
    await rows(page).first().dispatchEvent('touchmove', { touches: [{ identifier: 0, clientY: 0 }] })
    await rows(page).first().dispatchEvent('touchend')
  }
  const playing = () => players.evaluateAll(all => all.flatMap((player, n) => player.querySelector('video')!.controls ? n : []))
  await players.nth(1).getByRole('button', { name: '播放' }).click()
  await scroll()
  await expect.poll(playing).toEqual([0])

  await here(page).getByPlaceholder('输入位置描述搜索').fill('地下车库')
  await page.keyboard.press('Enter')
  await expect.poll(() => players.count()).toBe(2)
  await scroll()
  await players.first().getByRole('alert').waitFor()
  expect(await here(page).getByRole('alert').count()).toBe(1)

  await players.last().getByRole('button', { name: '播放' }).click()
  await expect.poll(playing).toEqual([1])
  await tap(page, '报警事件')
  await expect.poll(playing).toEqual([])
})

it('what a camera notices stands in its building and leads from its message to the camera', async () => {
  await cause('camera', { bid: 201, camera: '201-5' })
  const page = await userPhone()
  await go(page, '/intelligenceVideo/intelligenceVideoChild/201/A座')
  await tap(page, '报警事件')
  await here(page).locator('.alarm').first().getByText('消防车道').waitFor()
  await here(page).getByLabel('视频截图').nth(2).click()
  await page.getByText('3/10').waitFor()
})

it('points found by two searches are related in one go, and one is taken away', async () => {
  const page = await userPhone()
  await go(page, '/intelligenceVideo/intelligenceVideoChild/201/A座')
  await rows(page).first().click()
  await tab(page, '关联点位')
  await here(page).locator('.front').nth(2).waitFor()
  await tap(page, '关联新点位')
  const sent = watchRequests(page, '/point/bindings')
  for (const place of ['会议室', '强电间']) {
    await here(page).getByPlaceholder('输入点位号、点位描述搜索').fill(place)
    await page.keyboard.press('Enter')
    await rows(page).filter({ hasText: place }).first().click()
  }
  await tap(page, '完成')
  await expect.poll(() => here(page).locator('.front').count()).toBe(5)
  expect(sent).toMatchObject([{ binds: [{ vid: '201-1' }, { vid: '201-1' }] }])
  const box = (await here(page).locator('.front').first().boundingBox())!
  await page.mouse.move(box.x + 300, box.y + 20)
  await page.mouse.down()
  await page.mouse.move(box.x + 180, box.y + 20, { steps: 5 })
  await page.mouse.up()
  await here(page).getByRole('button', { name: '解绑' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect.poll(() => here(page).locator('.front').count()).toBe(4)
})
