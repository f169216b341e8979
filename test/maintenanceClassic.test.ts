// Classic maintenance: a job from its start to its rating.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import {
  addNotifications, arrive, breath, cameraPhone, go, heading, here, logIn, newPhone, openNotification, refuse, rows, says, settled, sheet, tab, tap,
  url, useBrowser, watchRequests,
} from './browser.ts'

useBrowser()

const card = (page: Page, name: string) => here(page).locator('.maintained', { hasText: name })
async function openList(number?: string) {
  const page = await cameraPhone(number)
  await go(page, '/maintain/maintainMain')
  return page
}
const find = async (page: Page, name: string) => {
  await here(page).getByPlaceholder('搜索').fill(name)
  await page.keyboard.press('Enter')
  await expect.poll(() => here(page).locator('.maintained').count()).toBe(1)
  return card(page, name)
}

/** The next request of this kind waits until it is let go. */
async function hold(page: Page, path: string) {
  let letGo!: () => void
  const free = new Promise<void>(resolve => letGo = resolve)
  await page.route(`**${path}*`, async (route) => {
    await free
    await route.continue()
  }, { times: 1 })
  return letGo
}

it('a job: started, watched by a colleague, ended with a photo, and handed on as a link', async () => {
  const page = await openList()
  await (await find(page, '体育馆')).click()
  await tap(page, '开始维保')
  await arrive(page, 'maintainStart')
  await tap(page, '确定')
  await says(page, '请选择维保目的！')
  await here(page).getByRole('radio', { name: '设备维修' }).click()
  await here(page).getByText('请选择维保系统').click()
  await arrive(page, 'maintainChooseSys')
  await rows(page).filter({ hasText: '灭火器' }).last().click()
  await rows(page).filter({ hasText: '火灾自动报警系统' }).click()
  await tap(page, '确定')
  await arrive(page, 'maintainStart')
  const text = here(page).getByLabel('维保描述')
  expect(await text.inputValue()).toBe('本次服务对【滨江体育馆】进行了【设备维修】       服务涉及到的系统:灭火器、火灾自动报警系统、')
  await text.pressSequentially('\n<b>3层</b>')
  await tap(page, '添加人员')
  await arrive(page, 'maintainChooseMem')
  await rows(page).first().click()
  await rows(page).nth(1).click()
  await tap(page, '确定')
  await arrive(page, 'maintainStart')
  const starts = watchRequests(page, '/sta/start')
  await page.getByRole('button', { name: '确定', exact: true }).last().dblclick()
  await arrive(page, 'maintainMain')
  expect(starts).toMatchObject([{ bid: '210', target: 2, removeAuto: '1', wbSystems: [{ sysCode: 0, sysid: 0 }, { sysCode: 1, sysid: 2 }], wbPeoples: [{ roleCode: 'GENERAL' }, {}] }])
  await card(page, '体育馆').getByText('维保用时0小时1分').waitFor()

  const other = await openList('13800000005')
  await (await find(other, '体育馆')).click()
  await here(other).getByText('维保人员').waitFor()
  expect(await here(other).getByRole('button', { name: '结束维保' }).count()).toBe(0)

  await card(page, '体育馆').click()
  await tap(page, '结束维保')
  await arrive(page, 'maintainEnd')
  await here(page).getByRole('radio', { name: '否' }).first().click()
  await here(page).getByRole('radio', { name: '是' }).last().click()
  await tap(page, '确定')
  await says(page, '请上传维保凭证')
  await tap(page, '添加照片')
  await sheet(page).filter({ hasText: '拍照' }).click()
  const stops = watchRequests(page, '/sta/stop')
  await tap(page, '确定')
  await arrive(page, 'maintainMain')
  expect(stops).toMatchObject([{ hasComplete: '0', hasChanged: '1', attach: [{ path: expect.any(String) }], content: '本次服务未完成,更换以下设备：         未完成原因：' }])
  await card(page, '体育馆').getByText('正常').waitFor()

  await card(page, '体育馆').click()
  await here(page).getByRole('button', { name: '设备维修' }).click()
  await here(page).locator('.job').filter({ visible: true }).first().click()
  await arrive(page, 'maintainReport')
  await here(page).getByText('<b>3层</b>').waitFor()
  const [, bid, planid] = page.url().split('/maintainReport')[1]!.split('/')
  const shared = await (await fetch(`${url}/maintainReport?bid=${bid}&planid=${planid}`)).text()
  expect(shared).toContain('<br>&#60;b&#62;3层')
})

it('a photo that arrives while another one is deleted is kept, and a form leaves when its answer came under another page', async () => {
  const page = await openList()
  await (await find(page, 'B座')).click()
  await tap(page, '结束维保')
  await arrive(page, 'maintainEnd')
  await here(page).getByRole('radio', { name: '是' }).first().click()
  await here(page).getByRole('radio', { name: '是' }).last().click()
  const photos = here(page).getByRole('button', { name: /^照片/ })
  const addPhoto = async () => {
    await tap(page, '添加照片')
    await sheet(page).filter({ hasText: '拍照' }).click()
  }
  await addPhoto()
  await photos.waitFor()
  const letUpload = await hold(page, '/upload/image')
  await addPhoto()
  await photos.click()
  await heading(page, '1/1')
  letUpload()
  await heading(page, '1/2')
  await tap(page, '删除')
  await heading(page, '1/1')
  await page.goBack()
  await arrive(page, 'maintainEnd')
  await photos.waitFor()

  const letStop = await hold(page, '/sta/stop')
  const stopped = page.waitForResponse(/sta.stop/)
  await tap(page, '确定')
  await go(page, '/maintain/maintainNormal/204')
  letStop()
  await stopped
  await page.goBack()
  await arrive(page, 'maintainMain')
  await card(page, 'B座').getByText('正常').waitFor()
})

it('a rating is given once and changed from what it was; report and records follow', async () => {
  const page = await openList()
  await go(page, '/maintainList/211')
  await here(page).locator('.job').filter({ visible: true }).first().click()
  await arrive(page, 'maintainReport')
  await tab(page, '评价')
  await tap(page, '立即评价')
  await tap(page, '确定')
  await says(page, '请对本次维保评价！')
  await here(page).getByRole('button', { name: '4星' }).click()
  await here(page).getByRole('checkbox', { name: '匿名' }).click()
  await tap(page, '确定')
  await arrive(page, 'maintainReport')
  await here(page).getByText('张伟').waitFor()
  await refuse(page, '/evaluate/info', '没有信号', 1)
  await tap(page, '修改评价')
  await says(page, '没有信号')
  const changes = watchRequests(page, '/evaluate/alter')
  await tap(page, '确定') // loads what was given before, and sends nothing
  await here(page).getByRole('group', { name: '4星' }).waitFor()
  await settled(page)
  expect(changes).toEqual([])
  await here(page).getByRole('button', { name: '2星' }).click()
  await breath(page)
  await tap(page, '确定')
  await arrive(page, 'maintainReport')
  expect(changes).toMatchObject([{ bid: 211, starLevel: 2, hasAnonym: 0, id: expect.any(Number) }])
  await page.goBack()
  await here(page).locator('.job').filter({ visible: true }).first().getByRole('img', { name: '2星' }).waitFor()
})

it('a state that isn\'t known is none: neither a green tick nor a form without the building\'s name', async () => {
  const page = await openList()
  await refuse(page, '/report/normal/plan', '没有信号', 1)
  await go(page, '/maintain/maintainNormal/206')
  await says(page, '没有信号')
  expect(await here(page).getByText('正常状态').count()).toBe(0)
  await tap(page, '开始维保')
  await arrive(page, 'maintainStart')
  await here(page).getByRole('radio', { name: '维护保养' }).click()
  expect(await here(page).getByLabel('维保描述').inputValue()).toContain('长乐社区养老服务中心')
})

it('a notification of another team leaves a form with its own', async () => {
  const page = await newPhone()
  await addNotifications(page)
  await logIn(page)
  await go(page, '/maintain/maintainNormal/206')
  await tap(page, '开始维保')
  await arrive(page, 'maintainStart')
  await openNotification(page, 99, '100002')
  const asked = page.waitForRequest(/orgPersonList/)
  await tap(page, '添加人员')
  expect((await asked).headers().orgcode).toBe('100001')
  expect(await page.evaluate(() => localStorage.currentOrg)).toContain('100001')
})
