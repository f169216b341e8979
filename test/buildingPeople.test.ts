// Who works on a building, what other teams may use there, and its monitoring points.
import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { arrive, breath, go, here, pullDown, refuse, row, rows, says, settled, sheet, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

const goto = (page: Page, path: string) => go(page, `/menu/buildings/${path}`)

async function tap(page: Page, text: string | RegExp, times = 1) {
  await settled(page)
  await here(page).getByText(text).click({ clickCount: times })
}
async function openPoint(page: Page, text = '') {
  await arrive(page, 'pointList')
  await settled(page)
  await here(page).locator('.card', { hasText: text }).first().click()
  await arrive(page, 'pointDetails')
}
/** Logs in and goes on from a building's home. */
async function openFrom(bid: number, tile: string) {
  const page = await userPhone()
  await goto(page, `certificationbuilding/${bid}`)
  await arrive(page, 'certificationbuilding')
  await tap(page, tile)
  await arrive(page, tile === '团队管理' ? 'buildingAssign' : 'guardPointManager')
  await settled(page)
  return page
}

const fail = (page: Page, path: string, msg: string) => refuse(page, path, msg, 1)

it('whoever is in charge of a building manages the people of the own team there', async () => {
  const page = await openFrom(201, '团队管理')
  const loads = watchRequests(page, '/allOrgs')
  await tap(page, '共4人')
  await row(page, '张伟').click()
  await breath(page)
  expect(await sheet(page).count()).toBe(0) // the user

  const actions = async (name: string) => {
    await breath(page)
    await row(page, name).click()
    await sheet(page).first().waitFor()
    return (await sheet(page).allInnerTexts()).map(text => text.replace(/\s+/g, ' '))
  }
  expect(await actions('陈静')).toEqual(['拨打电话 13800000005', '设置为负责人', '移除该人员', '取消'])
  await fail(page, '/assist/addManage', '暂时无法设置')
  await page.getByText('设置为负责人').click()
  await says(page, '暂时无法设置')
  expect(await row(page, '陈静').innerText()).not.toContain('负责人')
  await actions('陈静')
  await page.getByText('设置为负责人').click()
  await expect.poll(() => row(page, '陈静').innerText()).toContain('负责人')

  expect(await actions('陈静')).toContain('取消负责人权限')
  await page.getByText('取消负责人权限').click()
  await page.getByRole('dialog').getByText('您确定要取消该负责人权限！').waitFor()
  await page.getByRole('button', { name: '确认' }).click()
  await expect.poll(() => row(page, '陈静').innerText()).not.toContain('负责人')

  // Found by a search, it is the same person who goes.
  await here(page).getByPlaceholder('搜索').fill('刘')
  await actions('刘洋')
  await page.getByText('移除该人员').click()
  await page.getByRole('button', { name: '确认' }).click()
  await says(page, '移除成功')
  await here(page).getByPlaceholder('搜索').fill('')
  await here(page).getByText('共3人').waitFor()

  await tap(page, '共2人')
  expect(await actions('方正')).toEqual(['拨打电话 13800000031', '取消']) // of another team
  expect(loads).toHaveLength(4) // one for each answer, and what was open stays open
})

it('others only look people up and call them, after a building of their own too', async () => {
  const page = await openFrom(201, '团队管理')
  await here(page).getByRole('button', { name: '添加' }).waitFor()
  await refuse(page, '/base/info')
  await goto(page, 'certificationbuilding/203')
  await says(page, '服务繁忙')
  await tap(page, '团队管理')
  await tap(page, '共3人')
  expect(await here(page).getByRole('button', { name: '添加' }).count()).toBe(0)
  await row(page, '赵磊').click()
  await expect.poll(() => sheet(page).count()).toBe(2)
})

it('exactly the people with a tick are added', async () => {
  const page = await openFrom(206, '团队管理')
  await tap(page, '添加')
  await expect.poll(() => rows(page).count()).toBe(10)
  const added = watchRequests(page, '/assist/add')
  await tap(page, '确定')
  await says(page, '请选择协作人员!')

  // A person of the last page is found by name, also by a list that is pulled down.
  const asked = watchRequests(page, '/manage/noUsers')
  await here(page).getByPlaceholder('搜索').fill('宋')
  await tap(page, '全选')
  expect(await rows(page).count()).toBe(1)
  await expect.poll(() => asked.map(({ page }) => page)).toEqual(['2', '3'])
  await pullDown(page)
  await expect.poll(() => asked.map(({ page }) => page)).toEqual(['2', '3', '1', '2', '3'])
  await settled(page)
  expect(await row(page, '宋').count()).toBe(1)
  await here(page).getByPlaceholder('搜索').fill('')
  await expect.poll(() => rows(page).count()).toBe(25)
  expect(await here(page).locator('.pick-mark .icon').count()).toBe(0)

  // The list comes back in another order: nobody stays chosen.
  await row(page, '王强').click()
  await page.route('**/manage/noUsers*', async (route) => {
    const reply = await route.fetch()
    const body = await reply.json()
    await route.fulfill({ response: reply, json: { ...body, data: body.data.toReversed() } })
  }, { times: 1 })
  await pullDown(page)
  await expect.poll(() => rows(page).count()).toBe(10)
  expect(await here(page).locator('.pick-mark .icon').count()).toBe(0)

  await row(page, '刘洋').click()
  await row(page, '陈静').click()
  await row(page, '刘洋').click()
  await row(page, '王强').click()
  await tap(page, '确定', 2)
  await arrive(page, 'buildingAssign')
  expect(added).toEqual([{ bid: '206', userids: [105, 103] }])
  await tap(page, '共3人')
  expect(await rows(page).allInnerTexts()).toEqual(['张伟', '陈静', '王强'].map(name => expect.stringContaining(name)))
})

it('a team found by its number is granted its apps, however often', async () => {
  const page = await openFrom(201, '团队管理')
  const grants = watchRequests(page, '/authorized/addApp')
  await goto(page, 'addTeam/201')
  await arrive(page, 'addTeam')
  await page.route('**/org/organ?*', route => route.fulfill({ json: { code: 200, data: null } }), { times: 1 })
  await settled(page)
  await here(page).getByPlaceholder('团队编号').fill('100004')
  await tap(page, '确定')
  await says(page, '未找到该团队')
  await page.route('**/org/organ?*', route => route.fulfill({ json: { code: 200, data: { orgCode: '100004', orgName: '城东志愿消防队', manager: null } } }), { times: 1 })
  await tap(page, '确定')
  await here(page).getByText('团队管理员').waitFor()
  await page.goBack()
  await arrive(page, 'addTeam/201')
  await settled(page)
  await tap(page, '确定')
  await here(page).getByText('张伟 13800000001').waitFor()
  await page.reload()
  await here(page).getByText('城东志愿消防队').waitFor()

  // What is sent replaces all rights: without the present ones nothing is.
  await fail(page, '/authorized/apps', '服务繁忙')
  await tap(page, '下一步')
  await here(page).getByText('服务繁忙').waitFor()
  await tap(page, '确认授权')
  await tap(page, '火警')
  await tap(page, '智能烟感')
  expect(grants).toEqual([])
  await breath(page)
  await tap(page, '确认授权', 2)
  await arrive(page, 'buildingAssign')
  await here(page).getByText('城东志愿消防队').waitFor()
  expect(grants).toEqual([{ bid: 201, targetOrgCode: '100004', appid: [40, 76] }])

  // The second grant shows, too, and the first one is where it starts from.
  await goto(page, 'addTeam/201')
  await arrive(page, 'addTeam')
  await settled(page)
  await here(page).getByPlaceholder('团队编号').fill('100004')
  await tap(page, '确定')
  await tap(page, '下一步')
  await expect.poll(() => here(page).locator('[aria-pressed=true]').allInnerTexts()).toEqual(['火警', '智能烟感'])
  await tap(page, '火警')
  await tap(page, '智能烟感')
  await tap(page, '确认授权')
  await arrive(page, 'buildingAssign')
  expect(grants[1]).toMatchObject({ appid: [] })
  await expect.poll(() => here(page).getByText('城东志愿消防队').count()).toBe(0)
})

it('what didn\'t come is asked for again', async () => {
  const page = await userPhone()
  await refuse(page, '/base/appstatus', '服务繁忙', 1)
  await goto(page, 'certificationbuilding/201')
  await tap(page, '点位管理')
  await tap(page, '重新加载')
  await expect.poll(() => here(page).locator('.ring-chart p').innerText()).toMatch(/\d/)
  await page.goBack()

  await refuse(page, '/base/info')
  await goto(page, 'certificationbuilding/206')
  await says(page, '服务繁忙')
  await tap(page, '团队管理')
  await tap(page, /共\d人/)
  expect(await here(page).getByRole('button', { name: '添加' }).count()).toBe(0)
  await page.unroute('**/base/info*')
  await pullDown(page)
  await here(page).getByRole('button', { name: '添加' }).waitFor()
})

it('a point is corrected, and the overview knows at once', async () => {
  const page = await openFrom(201, '点位管理')
  const figures = async () => (await here(page).locator('dl').innerText()).split(/\s+/).filter(word => /^\d+$/.test(word)).map(Number)
  await expect.poll(figures).toEqual([33, 7, 17, 3])
  await tap(page, '查看详情')
  await expect.poll(() => here(page).locator('.card').count()).toBe(7)
  await openPoint(page)

  const saved = watchRequests(page, '/editApp')
  await tap(page, '编辑', 2)
  await tap(page, '所属消防系统')
  await page.getByText('消防联动控制系统').click()
  await page.getByRole('button', { name: '确认' }).click()
  await here(page).getByText('输入输出模块').waitFor() // the first type of the new system
  const zone = here(page).getByLabel('防火分区')
  await zone.fill('')
  await tap(page, '保存')
  await says(page, '必填项不完整！')
  await zone.fill('第9防火分区')
  await tap(page, '楼层')
  await page.locator('.van-picker-column__item', { hasText: /^12$/ }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await tap(page, '保存', 2)
  await arrive(page, 'guardPointManager')
  expect(saved).toEqual([{
    bid: '201', id: 201005, pid: '201-6', comment: '通用点位106', zone: '第9防火分区', floor: 12, sysid: 2, sysName: '消防联动控制系统', devType: 410, devtypeName: '输入输出模块',
  }])
  await expect.poll(figures).toEqual([34, 6, 17, 3])
  await expect.poll(() => here(page).locator('.chart text').allTextContents()).toEqual(expect.arrayContaining(['34', '6']))
  await tap(page, '本月修改点位')
  await here(page).getByText('02-106').waitFor()
})

it('a point keeps its own data when there is nothing to choose from', async () => {
  const page = await openFrom(201, '点位管理')
  await here(page).getByRole('button', { name: '搜索' }).click()
  await arrive(page, 'pointList')
  const lists = watchRequests(page, '/listSpecial')
  const search = here(page).getByPlaceholder('根据点位号')
  await search.fill('01-109')
  await search.press('Enter')
  await refuse(page, '/develop/listApp')
  await openPoint(page, '01-109')
  await says(page, '服务繁忙')
  const saved = watchRequests(page, '/editApp')
  await tap(page, '编辑')
  await here(page).getByLabel('点位描述').fill('会议室门口')
  await fail(page, '/editApp', '暂时无法保存')
  await tap(page, '保存')
  await says(page, '暂时无法保存')
  await tap(page, '保存')
  await arrive(page, 'guardPointManager')
  expect(saved[1]).toEqual(saved[0])
  expect(saved[1]).toMatchObject({ comment: '会议室门口', zone: '第3防火分区', sysid: 1, sysName: '火灾自动报警系统', devtypeName: '手动火灾报警按钮' })
  expect(lists).toEqual([])
})

it('a point\'s record is the saved one, however its page is reached again', async () => {
  const page = await userPhone()
  await goto(page, 'pointManagement/202')
  await here(page).getByText('正常点位').waitFor()
  await arrive(page, 'guardPointManager?bid=202')
  await expect.poll(() => here(page).locator('.ring-chart p').innerText()).toMatch(/\d/)
  await tap(page, '本季度新增点位')
  await refuse(page, '/develop/listApp', '服务繁忙', 1)
  await openPoint(page)
  await says(page, '服务繁忙')
  await tap(page, '编辑')
  await tap(page, '设备类型') // asks for its choices again
  await page.getByText('手动火灾报警按钮').click()
  await page.getByRole('button', { name: '确认' }).click()
  await here(page).getByLabel('防火分区').fill('第8防火分区')
  await tap(page, '保存')
  for (const screen of ['guardPointManager', 'pointList', 'pointDetails']) {
    await arrive(page, screen)
    await settled(page)
    await page.goForward()
  }
  for (const again of [false, true]) {
    if (again) await page.reload()
    await here(page).getByText('第8防火分区').waitFor()
    await here(page).getByText('手动火灾报警按钮').waitFor()
  }

  for (const path of ['guardPointManager', 'pointDetails/202']) {
    await page.evaluate(path => { location.hash = `/menu/buildings/${path}` }, path) // of no building, of no point
    await arrive(page, 'buildingMain')
  }
})
