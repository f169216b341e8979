// Where each day starts: the tabs, the apps of the job at hand, the news and the offers.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { breath, heading, here, holdUp, logIn, newPhone, refuse, says, settled, tap, useBrowser, userPhone } from './browser.ts'

useBrowser()

async function goBack(page: Page) {
  await settled(page)
  await page.goBack()
}
/** The apps' own "更多", not that of the news. */
async function openModules(page: Page) {
  await settled(page)
  await here(page).getByRole('button', { name: '更多' }).first().click()
}
const homeApps = (page: Page) => page.locator('.apps:visible button').allInnerTexts()
async function tapTab(page: Page, name: string) {
  await settled(page)
  await page.locator('.tab-bar button', { hasText: name }).click()
}
const isSelected = (page: Page, tab: string) => expect.poll(() => page.locator('.tab-bar:visible [aria-current]').innerText()).toMatch(tab)

it('highlights the tab of the main page that is shown, however one came back to it', async () => {
  const page = await userPhone()
  await heading(page, '滨江园区安全管理部')

  await page.route('**/assets/screens-*.js', route => route.abort())
  await tapTab(page, '消息')
  await page.getByText('服务连接出错').waitFor()
  await page.unroute('**/assets/screens-*.js')
  await isSelected(page, '首页')

  await tapTab(page, '智能体检')
  await page.waitForURL(/buildings\/buildListMain/)
  await page.locator('.tab-bar').waitFor({ state: 'detached' })
  await goBack(page)
  await isSelected(page, '首页')

  for (const [tab, path] of [['消息', 'noticegroup'], ['我的', 'myproject']] as const) {
    await tapTab(page, tab)
    await page.waitForURL(new RegExp(path))
    await isSelected(page, tab)
  }
  await goBack(page)
  await page.waitForURL(/noticegroup/)
  await isSelected(page, '消息')
  await tapTab(page, '首页')
  await tap(page, '火警')
  await page.waitForURL(/fire\/firelist\?code=APP_FIRE/)
  await tap(page, '返回')
  await page.waitForURL(/homeMain/)
  await isSelected(page, '首页')
})

it.each([[0, ''], [99, '99'], [100, '···']])('shows %i unread messages as "%s"', async (personOrganMsgCount, words) => {
  const page = await newPhone()
  await page.route('**/msgClassify*', route => route.fulfill({ json: { code: 200, data: { personOrganMsgCount } } }))
  const counted = page.waitForResponse('**/msgClassify*')
  await logIn(page)
  await counted
  await expect.poll(() => page.locator('.tab-bar .badge').allInnerTexts()).toEqual(words ? [words] : [])
})

it('keeps the apps as the user has chosen and ordered them', async () => {
  const page = await userPhone()
  await expect.poll(() => homeApps(page)).toHaveLength(8)
  const before = await homeApps(page)
  await openModules(page)
  await tap(page, '编辑')
  await tap(page, '出库') // a ninth one
  await says(page, '只能添加8个应用!')
  await tap(page, '移除故障')
  await tap(page, '出库')
  await settled(page)

  const cell = (name: string) => page.locator('.cell', { hasText: name })
  const [from, to] = [await cell('出库').boundingBox(), await cell('火警').boundingBox()]
  await page.mouse.move(from!.x + 40, from!.y + 30)
  await page.mouse.down()
  await page.mouse.move(to!.x + 45, to!.y + 35, { steps: 8 })
  await page.mouse.up()

  await refuse(page, '/user/modify/app')
  await tap(page, '完成')
  await says(page, '服务繁忙')
  await page.unroute('**/user/modify/app*')
  await breath(page)
  const saved = page.waitForRequest('**/user/modify/app*')
  const goOn = await holdUp(page, '/user/modify/app')
  await tap(page, '完成')
  await goBack(page)
  goOn() // the answer comes later
  const { applist } = (await saved).postDataJSON()
  expect(applist[0]).toMatchObject({ appname: '出库', appcode: 'APP_OUTSTOCK', positionIcon: [6, 1], sort: 0 })
  expect(applist.map(({ sort }: { sort: number }) => sort)).toEqual([0, 1, 2, 3, 4, 5, 6, 7])

  const after = ['出库', ...before.filter(name => name !== '故障')]
  await expect.poll(() => homeApps(page)).toEqual(after)
  await openModules(page)
  await tap(page, '编辑')
  await tap(page, '移除火警')
  await tap(page, '取消')
  await tap(page, '返回')
  await page.reload()
  await expect.poll(() => homeApps(page)).toEqual(after)
})

it('never edits a list that has not come', async () => {
  const page = await newPhone()
  await refuse(page, '/user/applist')
  await logIn(page)
  await page.getByText('重新加载').waitFor()
  await openModules(page)
  await tap(page, '编辑')
  await page.getByText('服务繁忙').locator('visible=true').first().waitFor()
  expect(await page.getByRole('button', { name: '完成' }).count()).toBe(0)
  await page.unroute('**/user/applist*')
  await tap(page, '编辑')
  await page.locator('.cell').nth(7).waitFor()
  await tap(page, '取消')
  await tap(page, '返回')
  await page.getByText('重新加载').click()
  await expect.poll(() => homeApps(page)).toHaveLength(8)
})

it('answers the news site, shares for it and goes back for it', async () => {
  const page = await newPhone({ permissions: ['clipboard-read', 'clipboard-write'] })
  await logIn(page)
  await page.locator('.news').click()
  const site = page.frameLocator('#framewin')
  await site.getByRole('heading', { name: '高层建筑疏散通道检查要点' }).waitFor()
  expect(await page.locator('#framewin').getAttribute('src')).toMatch(/detail\?url=%2Fdiscover%2Farticle%3Fid%3D1%26from%3Dapp&randomnumber=\d+$/)
  await site.locator('body[data-user=张伟]').waitFor()
  await site.getByRole('button', { name: '分享' }).click()
  await tap(page, '微信好友')
  await page.getByText('已成功复制链接').waitFor()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/\/discover\/article\?id=1&from=app$/)
  await site.getByRole('button', { name: '返回' }).click({ clickCount: 2 })
  await page.waitForURL(/homeMain/)
  await heading(page, '滨江园区安全管理部')
})

it('opens both offers and the knowledge site', async () => {
  const page = await userPhone()
  for (const [offer, call] of [['消防安全解决方案', '立即拨打热线'], ['消防守护计划', '拨打守护热线']] as const) {
    await tap(page, offer)
    expect(await page.getByRole('link', { name: call }).getAttribute('href')).toMatch(/^tel:\/\/[\d-]+$/)
    await expect.poll(() => page.locator('.page:visible .content img').first().evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
    await tap(page, '返回')
  }
  await tap(page, '知识库')
  await page.frameLocator('#framewin').getByText('发现火情怎么办').waitFor()
  expect(page.url()).toContain('/knowledgebase/knowledgebasebox?code=KNOWLEDGE_BASE')
})
