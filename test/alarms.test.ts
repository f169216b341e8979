import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { ask, breath, cause, go, here, hold, holdUp, list, pullDown, pullUp, refuse, rows, says, settled, tapLate, title, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).locator('visible=true').last()
const untreated = async (page: Page, bid = -1): Promise<string[]> =>
  (await ask(page, `/platform/fire/list/untreated?bid=${bid}&page=1&limit=99`)).map((alarm: { bid: number, id: number }) => `${alarm.bid}/${alarm.id}`)

it('from the app to the alarms of one building and of all', async () => {
  const page = await userPhone()
  await page.getByText('火警', { exact: true }).first().click()
  await expect.poll(() => rows(page).count()).toBe(11)
  const total = String((await untreated(page)).length)
  expect(await rows(page).first().innerText()).toMatch(new RegExp(`所有未处理火警\\s+${total}$`))

  const lists = watchRequests(page, '/app/list')
  const totals = watchRequests(page, '/untreatedNumber')
  await pullUp(page)
  await expect.poll(() => rows(page).count()).toBe(13)
  const search = here(page).getByPlaceholder('搜索')
  await search.fill('星河')
  await search.press('Enter')
  await expect.poll(() => rows(page).count()).toBe(2)
  await here(page).getByText('取消').click()
  await expect.poll(() => rows(page).count()).toBe(11)
  expect(lists).toMatchObject([{ page: '2', search: '', appCode: 'APP_FIRE' }, { page: '1', search: '星河' }, { page: '1', search: '' }])
  expect(totals).toEqual([])

  await rows(page).nth(3).click()
  await expect.poll(() => rows(page).allInnerTexts()).toHaveLength((await untreated(page, 203)).length)
  await page.goBack()
  await rows(page).first().click()
  await expect.poll(() => rows(page).count()).toBe(10)
})

it('a handled alarm without its verdict is no false alarm', async () => {
  const page = await userPhone()
  const alarms = [null, 4, 3].map((flowStatus, id) => ({ bid: 201, id, flowStatus }))
  await page.route('**/fire/list/processed*', route => route.fulfill({ json: { code: 200, data: alarms } }))
  await go(page, '/fire/fireinfo/201')
  await page.getByRole('tab', { name: '已处理' }).click()
  await expect.poll(() => here(page).locator('.row .tag').allInnerTexts()).toEqual(['--', '误报', '火警'])
})

it('a confirmed fire is handled everywhere, and only then comes the way to 119', async () => {
  const page = await userPhone()
  await go(page, '/fire/fireinfo/201')
  const [first, second] = await untreated(page, 201)
  const sent = watchRequests(page, '/flow/processed')

  // Another alarm was looked at before: it is not the one that is decided.
  await rows(page).nth(1).click()
  await button(page, '立即处理').waitFor()
  await page.goBack()
  await rows(page).first().click()
  await button(page, '立即处理').dblclick()
  await button(page, '确认火灾').dblclick()
  await page.getByText('确定是真实火警吗？').waitFor()
  expect(sent).toEqual([])
  await button(page, '确认').click()
  await page.getByText('您的火警已确认，是否拨打119？').waitFor()
  expect(sent.map(({ bid, id }) => `${bid}/${id}`)).toEqual([first])
  expect(await page.getByRole('link', { name: '确认' }).getAttribute('href')).toBe('tel:119')
  await button(page, '取消').click()
  await here(page).getByText('已处理火警').waitFor()
  expect(await here(page).getByText('立即处理').count()).toBe(0)
  await here(page).getByText('确认为真实火警').waitFor()

  await page.goBack()
  expect((await untreated(page, 201))[0]).toBe(second)
  await expect.poll(() => rows(page).count()).toBe(9)
  await page.getByRole('tab', { name: '已处理' }).click()
  await expect.poll(() => rows(page).first().innerText()).toContain('火警')
})

it('a false alarm asks nothing and offers no call; refused, it can be tried again', async () => {
  const page = await userPhone()
  await go(page, '/fire/fireinfo/202')
  await rows(page).first().click()
  await button(page, '立即处理').click()
  await refuse(page, '/flow/distort', '服务繁忙', 1)
  await button(page, '误报火警').click()
  await says(page, '服务繁忙')
  await here(page).getByText('未处理火警').waitFor()
  await page.route('**/detail/process*', route => route.abort())
  const sent = watchRequests(page, '/flow/distort')
  await button(page, '误报火警').click({ clickCount: 2, delay: 40 })
  await page.getByText('服务连接出错').waitFor()
  await here(page).getByText('已处理火警').waitFor() // whatever the reload brings
  expect(await page.getByText('119').count()).toBe(0)
  expect(sent).toHaveLength(1)

  // It stays a handled one, loaded anew and back from another area.
  await page.unroute('**/detail/process*')
  await page.reload()
  await here(page).getByText('确认为误报').waitFor()
  await go(page, '/linkage/linkagelist')
  await page.goBack()
  await here(page).getByText('确认为误报').waitFor()
  await here(page).getByText('已处理火警').waitFor()
})

it('batch decisions lose and skip no untreated alarm', async () => {
  const page = await userPhone()
  await go(page, '/fire/fireinfo/-1')
  await expect.poll(() => rows(page).count()).toBe(10)
  await page.getByText('长按可批量处理').waitFor()
  const before = await untreated(page)
  const batches = watchRequests(page, '/flow/batchDistort')

  // "确认误报" comes up under the finger that is held: lifting it decides nothing.
  await settled(page)
  const finger = await page.context().newCDPSession(page)
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 290, y: 775 }] })
  await button(page, '确认误报').waitFor()
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await page.waitForTimeout(600)
  expect(batches).toEqual([])
  await button(page, '取消').click()

  await hold(page, 1)
  await rows(page).nth(1).click()
  await button(page, '确认误报').click()
  await says(page, '请选择火警')
  expect(batches).toEqual([])

  await rows(page).nth(0).click()
  await rows(page).nth(4).click()
  await button(page, '确认误报').click({ clickCount: 2, delay: 60 })
  await says(page, '火警已误报')
  expect(await page.getByText('请选择火警').count()).toBe(0)
  await expect.poll(() => rows(page).count()).toBe(8)
  const expected = before.filter((_, i) => i !== 0 && i !== 4)
  expect(batches).toHaveLength(1)
  expect(await untreated(page)).toEqual(expected)

  // A colleague handles one, a new one comes in: paging still shows every alarm that waits.
  await button(page, '取消').click()
  const [bid, id] = expected[2]!.split('/')
  await ask(page, '/platform/fire/flow/distort', { bid, id })
  const waiting = expected.filter((_, i) => i !== 2)
  const shown = async () => (await rows(page).allInnerTexts()).length
  for (let pull = 0; pull < 8 && await shown() <= waiting.length; pull++) {
    await pullUp(page)
    await page.waitForTimeout(250)
  }
  expect(await shown()).toBe(waiting.length + 1) // with the colleague's, which a pull-down takes away

  // Refused because of the colleague's: that one leaves, and the others stay chosen.
  await hold(page, 2)
  await rows(page).nth(1).click()
  await rows(page).nth(waiting.length).click()
  await button(page, '确认误报').click()
  await page.getByText('部分火警已被处理').waitFor()
  await page.getByText('已选 2 条').waitFor()
  expect(await shown()).toBe(waiting.length)
  expect(await untreated(page)).toEqual(waiting)

  // While rows are being chosen the list can't be pulled.
  await list(page).evaluate(box => box.scrollTop = 0)
  await page.mouse.move(200, 200)
  await page.mouse.down()
  await page.mouse.move(200, 420, { steps: 4 })
  expect(await page.getByText('松开刷新').count()).toBe(0)
  await page.mouse.up()

  // The platform takes the decision, and its answer gets lost.
  await page.route('**/flow/batchDistort*', async (route) => {
    await route.fetch()
    await route.abort()
  }, { times: 1 })
  await breath(page)
  const tapped = await tapLate(page, rows(page).nth(1))
  await button(page, '确认误报').click()
  await tapped()
  await page.getByText('已选 0 条').waitFor()
  expect(await untreated(page)).toEqual(waiting.filter((_, i) => i !== 1 && i !== waiting.length - 1))
  expect(await shown()).toBe(waiting.length - 2)
})

it('rows that go up with the sign of a pull take no tap yet', async () => {
  const page = await userPhone()
  await go(page, '/fire/fireinfo/201')
  await rows(page).first().waitFor()
  const letGo = await holdUp(page, '/list/untreated')
  await pullDown(page)
  await page.getByText('松开刷新').waitFor()
  const still = page.waitForFunction(() => document.querySelector('.pull-list:not(:has(.pull-sign)) [data-moved]'))
  letGo()
  await still
})

it('a list that nearly fits loads nothing when it bounces at its top, as on an iPhone', async () => {
  const page = await userPhone()
  const asked = watchRequests(page, '/list/untreated')
  await go(page, '/fire/fireinfo/-1')
  await expect.poll(() => rows(page).count()).toBe(10)
  await list(page).evaluate((box) => {
    Object.assign(box.style, { flex: 'none', height: `${box.scrollHeight - 30}px` })
    for (const scrollTop of [-20, -40, -10, 0]) {
      Object.defineProperty(box, 'scrollTop', { configurable: true, value: scrollTop })
      box.dispatchEvent(new Event('scroll'))
    }
  })
  await breath(page)
  expect(asked).toHaveLength(1)
})

it('a recorded clip plays, and stops when it is closed', async () => {
  const page = await userPhone()
  await cause('alarm', { bid: 204, zone: '顶层书库', points: 5 })
  await go(page, '/fire/fireinfo/204')
  await rows(page).getByText('顶层书库').click()
  await page.getByRole('button', { name: '播放录像' }).first().click()
  const video = page.locator('video')
  await expect.poll(() => video.evaluate((video: HTMLVideoElement) => video.currentTime), { timeout: 10_000 }).toBeGreaterThan(0.3)
  const playing = await video.elementHandle()
  await page.touchscreen.tap(200, 80)
  await expect.poll(() => playing!.evaluate(video => (video as HTMLVideoElement).paused)).toBe(true)
})

it('events by date and search, in both areas', async () => {
  const page = await userPhone()
  for (const [path, building, endpoint] of [['/linkage/linkagelist', '新区图书馆', '/point/list'], ['/management/managementlist', '星河购物广场', '/supervise/list']] as const) {
    await go(page, path)
    const asked = watchRequests(page, endpoint)
    await here(page).getByText(building).click()
    await expect.poll(() => title(page).innerText()).toBe(building)
    await expect.poll(() => list(page).locator('article').count()).toBe(10)
    const search = here(page).getByPlaceholder('根据点位号、点位描述搜索设备')
    await search.fill('03-201')
    await search.press('Enter')
    await expect.poll(() => list(page).locator('article').count()).toBe(1)

    // The start is moved to today: no end lies before it.
    const [start, end] = [here(page).getByRole('button', { name: '开始日期' }), here(page).getByRole('button', { name: '结束日期' })]
    await end.click()
    await button(page, '取消').click()
    await refuse(page, endpoint, '服务繁忙', 1)
    await start.click()
    await button(page, '确认').click()
    await here(page).locator('.failed').getByText('服务繁忙').waitFor()
    expect(asked.at(-1)).toMatchObject({ page: '1', search: '03-201', startDay: await start.innerText(), endDay: await end.innerText() })
    expect(asked.at(-1)).not.toHaveProperty('from')
  }
})

it('the charts show the numbers of the platform', async () => {
  const page = await userPhone()
  const asked = watchRequests(page, '/fire/appeared')
  await refuse(page, '/fire/process?', '服务繁忙', 1)
  await page.route('**/assets/echarts-*.js', route => route.abort(), { times: 1 })
  await go(page, '/fire/firestatisticsdetail/-1')
  const again = here(page).getByText('重新加载')
  await expect.poll(() => again.count()).toBe(2) // one chart lacks its library, the other one its numbers
  await again.first().click()
  await again.click()
  await here(page).getByText(/^忽略火警\d+$/).waitFor()
  for (const [tab, period] of [['最近7天', 7], ['最近30天', 30], ['最近7天', 7]] as const) {
    await page.getByRole('tab', { name: tab }).click()
    const days: { atFireLevel1Total: number }[] = await ask(page, `/platform/statistics/fire/appeared?bid=-1&period=${period}`)
    const sum = days.reduce((sum, day) => sum + day.atFireLevel1Total, 0)
    await here(page).getByText(`一级火警${sum}`).waitFor()
    expect((await here(page).locator('svg path[stroke="#2FC25B"]').first().boundingBox())!.width).toBeGreaterThan(200)
  }
  await here(page).locator('.chart').first().click({ position: { x: 200, y: 60 } })
  await page.getByText(/^二级火警：\d+$/).waitFor()
  expect(asked.filter(({ randomtime }) => randomtime).map(({ period }) => period)).toEqual(['7', '30'])
})
