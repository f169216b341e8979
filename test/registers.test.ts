import { expect, test } from 'vitest'
import { go, heading, here, logIn, newPhone, pullUp, refuse, row, rows, tap, useBrowser, watchRequests } from './browser'

useBrowser()

test('small units are listed to their end, found, shown and deleted', async () => {
  const page = await newPhone()
  await logIn(page)
  await go(page, '/ninesmallunit/ninesmallBuilding')
  await expect.poll(() => rows(page).count()).toBe(20)
  await pullUp(page)
  await expect.poll(() => rows(page).count()).toBe(25)
  const search = here(page).getByPlaceholder('搜索')
  await search.fill('好味')
  await search.press('Enter')
  await expect.poll(() => rows(page).count()).toBe(1)
  await rows(page).click()
  await heading(page, '单位详情')
  await expect.poll(() => here(page).innerText()).toMatch(/类型\s+小餐馆[\s\S]+消防安全管理人/)

  const sent = watchRequests(page, '/deleteUnit')
  await refuse(page, '/deleteUnit', '服务繁忙', 1)
  for (const outcome of ['单位详情', '九小单位']) {
    await tap(page, '删除')
    await tap(page, '确认')
    await heading(page, outcome)
    await page.waitForTimeout(500)
  }
  expect(sent).toHaveLength(2)
  await expect.poll(() => here(page).innerText()).toContain('暂无数据')
  await search.fill('')
  await expect.poll(() => rows(page).count()).toBe(20)
  expect(await row(page, '好味小吃').count()).toBe(0)
})
