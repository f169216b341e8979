import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { arrive, ask, cause, go, heading, here, newPhone, rows, tap, title, url, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

const part = (page: Page, name: string) => here(page).locator('.card', { hasText: name })
const now = new Date()
const running = `${now.getFullYear()}-${String(now.getMonth() + 1).padStart(2, '0')}`

it('from the app to a building, a year and a report, each sentence with its charts and tables', async () => {
  const page = await userPhone()
  await go(page, '/monthly/monthlylist')
  await rows(page).first().click()
  await arrive(page, 'monthlyinfo')
  const lists = watchRequests(page, '/monthly/list')
  const year = now.getFullYear() - Number(now.getMonth() < 1) // in January they are all of the last year
  await here(page).getByRole('button', { name: /^时间/ }).click()
  await page.locator('.van-picker-column__item', { hasText: String(year) }).click()
  await tap(page, '确定')
  await expect.poll(() => lists.at(-1)).toMatchObject({ bid: '201', years: String(year), orgCode: '100001' })
  const asked: string[] = []
  page.on('request', request => request.url().includes('/open/api/') && asked.push(request.url().split('/').at(-1)!.split('?')[0]!))
  await here(page).locator('.report').first().click()
  await heading(page, '滨江商务中心A座')
  for (const name of ['1.消防安全评分', '2.故障', '3.火警', '4.水系统', '5.维保统计', '6.人员工作统计', '7.服务统计']) await part(page, name).waitFor()
  expect(asked).toEqual(['basisInfo', 'facilityInfo', 'faultInfo', 'fireInfo', 'waterInfo', 'maintainInfo', 'workInfo', 'serviceInfo'].map(name => `${name}.json`))
  await expect.poll(() => here(page).locator('.chart svg').count()).toBe(6)
  expect(await here(page).locator('table').count()).toBe(5)
})

it('a finger on a chart\'s slider chooses other days, also in a browser that hides that it takes fingers', async () => {
  const page = await userPhone()
  expect(await page.evaluate(() => delete (window as Partial<Window>).ontouchstart && 'ontouchstart' in window)).toBe(false)
  const last = new Date(now.getFullYear(), now.getMonth(), 0)
  await go(page, `/monthly/monthlydetails/203/${last.getFullYear()}-${String(last.getMonth() + 1).padStart(2, '0')}`)
  const chart = part(page, '1.消防安全评分').locator('.drawing svg')
  const days = await chart.textContent()
  const { x, y, width, height } = (await chart.boundingBox())!
  const finger = await page.context().newCDPSession(page)
  const touch = (type: string, ...at: number[]) => finger.send('Input.dispatchTouchEvent', { type: type as 'touchMove', touchPoints: at.map(part => ({ x: x + part * width, y: y + height - 20 })) })
  await touch('touchStart', 0.5)
  for (const part of [0.6, 0.7, 0.8]) await touch('touchMove', part)
  await touch('touchEnd')
  await expect.poll(() => chart.textContent()).not.toBe(days)
})

it('a fire confirmed today stands in the report of the running month, and the shared link shows it to anybody', async () => {
  const page = await userPhone()
  const file = `/open/api/monthly/report/${running.replace('-', '/')}/203/fireInfo.json`
  const { basisData: before } = await ask(page, file)
  const { id } = await cause('alarm', { bid: 203 })
  const headers = { 'content-type': 'application/json', ...await page.evaluate(() => JSON.parse(localStorage.headers)) }
  await fetch(`${url}/platform/fire/flow/processed`, { method: 'POST', headers, body: JSON.stringify({ bid: 203, id }) })
  await go(page, `/monthly/monthlydetails/203/${running}`)
  await part(page, '3.火警').getByText(`上报火警${before.currentReport + 1}起，确认${before.currentFinish + 1}起。人工处理${before.currentPerson + 1}起`).waitFor()

  const reader = await newPhone()
  await reader.goto(`${url}/monthlydetails?shareDate=${running.replace('-', '/')}&Bid=203`)
  expect(await reader.locator('body').innerText()).toContain(`确认${before.currentFinish + 1}起`)
})

it('a file that fails leaves the rest whole, states no figures, and loads on a tap', async () => {
  const page = await userPhone()
  await page.route('**/faultInfo.json*', route => route.fulfill({ status: 500 }), { times: 1 })
  await page.route('**/facilityInfo.json*', route => route.fulfill({ json: { code: 500, msg: '文件不存在' } }))
  await go(page, `/monthly/monthlydetails/203/${running}-01 00:00:00`)
  await page.getByRole('status').getByText('故障信息操作异常，请稍后再试！').waitFor()
  await part(page, '3.火警').getByText(/上报火警\d+起/).waitFor()
  expect(await part(page, '发布时间').innerText()).toContain('平均消防设施完好率--%')
  const faults = part(page, '2.故障')
  expect(await faults.innerText()).not.toContain('共发现')
  expect(await faults.getByText('暂无数据(点击刷新)').count()).toBe(3)
  await faults.getByText('暂无数据(点击刷新)').first().click()
  await faults.getByText(/共发现故障\d+起/).waitFor()
  await faults.locator('svg').first().waitFor()

  await go(page, '/monthly/monthlydetails/203/soon')
  await arrive(page, 'monthlylist')
  expect(await title(page).innerText()).toBe('月报')
})
