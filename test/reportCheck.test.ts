import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { arrive, ask, cause, go, heading, here, newPhone, rows, says, tap, url, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

const score = async (page: Page, bid: number) => (await ask(page, `/platform/building/base/list?page=1&limit=99`)).find((building: { bid: number }) => building.bid === bid).safetyScore
const result = (page: Page) => here(page).locator('.summary').waitFor({ timeout: 30_000 })

it('a check runs to its result, and is better once something has been dealt with; the cross leads to the list', async () => {
  const page = await userPhone()
  const asked = watchRequests(page, '/score/getS')
  await page.getByRole('button', { name: '智能体检' }).last().click()
  await here(page).getByText('选择一个建筑物开始智能体检').waitFor()
  await rows(page).filter({ hasText: '星河购物广场' }).click()
  await here(page).getByText('星河购物广场 智能体检中…').waitFor()

  await page.getByRole('button', { name: '体检标准' }).click()
  await here(page).getByText('《火灾自动报警系统设计规范》GB 50116').waitFor()
  await page.goBack()
  await result(page)
  await heading(page, '一键通知')
  const before = await score(page, 203)
  expect(await here(page).locator('.summary').innerText()).toContain(`${before}分`)
  const fires = here(page).getByText(/等8处的火警未处理/)
  await fires.click()
  await page.getByRole('dialog').getByText('《消防控制室通用技术要求》').waitFor()
  await tap(page, '确认')

  const open = await ask(page, '/platform/fire/list/untreated?bid=203&page=1&limit=99')
  const headers = { 'content-type': 'application/json', ...await page.evaluate(() => JSON.parse(localStorage.headers)) }
  await fetch(`${url}/platform/fire/flow/batchDistort`, { method: 'POST', headers, body: JSON.stringify({ bidAndId: open.map(({ bid, id }: { bid: number, id: number }) => ({ bid, id })) }) })
  await page.getByRole('button', { name: '体检标准' }).click()
  await page.getByRole('button', { name: '关闭' }).last().click()
  await arrive(page, 'buildListMain')
  expect(asked).toHaveLength(1)
  await rows(page).filter({ hasText: '星河购物广场' }).click()
  await result(page)
  expect(await score(page, 203)).toBe(before + 2)
})

it('from a building\'s home: a notice reaches the person tapped, its link opens for anybody, and the guarantees follow the score', async () => {
  const page = await userPhone()
  await go(page, '/menu/buildings/certificationbuilding/205')
  const guarantee = here(page).locator('.guarantee', { hasText: '火灾意外保障' })
  await guarantee.getByText('未保障').waitFor()
  await tap(page, '立即体检')
  await result(page)
  await tap(page, '一键通知处理')
  await tap(page, '完成')
  await says(page, '请选择人员')
  await here(page).locator('.row', { hasText: '王强' }).first().click()
  await tap(page, '完成')
  await says(page, '已通知王强')
  await heading(page, '一键通知')
  await page.goBack()
  await guarantee.getByText('保障中').waitFor()

  const { text } = await cause('code', { phone: '13800000003' })
  const report = await newPhone()
  await report.goto(text.slice(text.indexOf('http')))
  expect(await report.locator('body').innerText()).toContain('城东中学教学楼')
})

it('a refused check says why and leaves; one refused under another page starts anew', async () => {
  const page = await userPhone()
  await go(page, '/menu/buildings/buildListMain')
  await rows(page).filter({ hasText: '长乐社区' }).click()
  await says(page, '该建筑未认证，无法体检！')
  await arrive(page, 'buildListMain')

  for (const away of [1000, 0]) {
    let answer!: () => void
    const covered = new Promise<void>(resolve => answer = resolve)
    await page.route('**/score/getS*', route => covered.then(() => route.fulfill({ json: { code: 500, msg: '服务繁忙' } })), { times: 1 })
    await rows(page).filter({ hasText: '新区图书馆' }).click()
    await page.getByRole('button', { name: '体检标准' }).click()
    await here(page).getByText('相关规范').waitFor()
    answer()
    await says(page, '服务繁忙')
    await page.waitForTimeout(away)
    await page.goBack()
    await here(page).locator('li').first().waitFor()
    await page.waitForTimeout(900)
    await arrive(page, 'buildingcheck')
    await page.goBack()
    await arrive(page, 'buildListMain')
  }
})
