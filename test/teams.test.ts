// Getting into a team, acting for the right one, and keeping it in order.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { go, heading, holdUp, isFirst, logIn, lose, newPhone, putInto, row, says, settled, stopClock, tap, title, url, useBrowser, userPhone } from './browser.ts'

useBrowser()

const card = (page: Page, team: string) => page.locator('.page:visible .card', { hasText: team })

/** What every request of the next screens says about the team: in its header, and in its query or body. */
function watchTeams(page: Page, path: string) {
  const asked: { call: string, header?: string, orgSign?: string, body: unknown }[] = []
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url())
    if (!pathname.includes(path)) return
    const body = request.postDataJSON()
    asked.push({ call: pathname.split(path)[1]!, header: request.headers().orgcode, orgSign: searchParams.get('orgSign') ?? body?.orgSign, body })
  })
  return asked
}

const loginState = (page: Page) => page.evaluate(() => {
  const [headers, user, organs] = ['headers', 'user', 'organs'].map(key => JSON.parse(localStorage.getItem(key) ?? '{}'))
  return {
    header: headers.orgCode, roles: user.roles, currentOrg: localStorage.getItem('currentOrg'),
    teams: organs.organs?.map(({ base }: { base: { orgName: string } }) => base.orgName),
  }
})

it('switches header, role and team together, and the next request already names the new team', async () => {
  const page = await userPhone()
  await tap(page, '切换团队')
  const chooser = page.locator('#chooseTeamBox')
  await chooser.getByText('滨江园区安全管理部').click() // the current one
  expect(await chooser.isVisible()).toBe(true)
  const asked = watchTeams(page, '/platform/')
  await chooser.getByText('市第三人民医院保卫科').click()
  await chooser.waitFor({ state: 'detached' })
  await heading(page, '市第三人民医院保卫科')
  await go(page, '/menu/team/perlist')
  await row(page, '刘洋').waitFor()
  expect(new Set(asked.map(({ header }) => header))).toEqual(new Set(['100002']))
  expect(await loginState(page)).toMatchObject({ header: '100002', roles: ['GENERAL'], currentOrg: '100002' })

  await page.route('**/my/organs?*', route => route.abort()) // on a dead line the stored list will do
  await tap(page, '切换')
  await page.getByText('未读消息').waitFor()
  expect(await page.locator('.team').allInnerTexts()).toEqual([
    expect.stringMatching(/^滨江园区安全管理部\n(\d\d|\.\.\.)$/), '市第三人民医院保卫科\n...', expect.stringMatching(/^云栖酒店工程部\n(\d\d|\.\.\.)$/), '城东志愿消防队',
  ])
})

it('lets a user without a team create one, invite into it, enter it and dissolve it', async () => {
  const page = await newPhone()
  await page.addInitScript(() => {
    navigator.share = async data => void localStorage.setItem('shared', JSON.stringify(data))
  })
  await logIn(page, '13800000002')
  await page.getByText('我要创建团队').click()
  await page.getByPlaceholder('团队名称').fill('南湖小学保卫处')
  const asked = watchTeams(page, '/org/')
  await tap(page, '确定', 2)
  await page.getByText('创建成功!').waitFor()
  expect(asked.map(({ call }) => call)).toEqual(['create'])

  await tap(page, '现在邀请成员加入')
  await tap(page, '微信好友')
  const card = await page.evaluate(() => JSON.parse(localStorage.getItem('shared')!))
  expect(card).toMatchObject({ title: '邀请', text: '李娜邀请您加入南湖小学保卫处' })
  const orgCode = asked.at(-1)!.header!
  expect(await (await fetch(card.url)).text()).toContain(orgCode)
  await tap(page, '取消')

  await tap(page, '稍后再邀请，先去首页看看')
  await heading(page, '南湖小学保卫处')
  expect(await loginState(page)).toEqual({ header: orgCode, roles: ['MANAGER'], currentOrg: orgCode, teams: ['南湖小学保卫处'] })

  await go(page, '/menu/team/perlist')
  await tap(page, '团队管理')
  await tap(page, '解散团队')
  await tap(page, '确认')
  await page.getByText('我要创建团队').waitFor()
  expect(await loginState(page)).toMatchObject({ header: '-1', roles: [], currentOrg: '-1', teams: [] })
})

it('leaves nothing of a finished flow behind: Back leads to where it began, and the new team is there', async () => {
  const page = await userPhone('13800000031')
  await putInto('100004', 131, 'GENERAL')
  await page.locator('nav').getByText('我的').click()
  await tap(page, '创建团队')
  await page.getByPlaceholder('团队名称').fill('江岸仓库安全组')
  await tap(page, '确定')
  await page.getByText('创建成功!').waitFor()
  await page.goBack()
  await card(page, '江岸仓库安全组').waitFor()

  await tap(page, '创建团队')
  await page.getByPlaceholder('团队名称').fill('江岸码头安全组')
  await tap(page, '确定')
  await tap(page, '稍后再邀请，先去首页看看')
  await heading(page, '江岸码头安全组')
  await settled(page)
  await page.goBack()
  await card(page, '江岸码头安全组').getByText('团队管理').waitFor()

  await tap(page, '加入团队')
  await page.getByPlaceholder('团队编号').fill('100002')
  await page.keyboard.press('Enter')
  await tap(page, '我要加入')
  await page.getByText('请等待管理员审核').waitFor()
  await tap(page, '完成')
  await expect.poll(() => page.url()).toContain('noticegroup')
  await settled(page)
  await page.goBack()
  await heading(page, '我的')
})

it('makes one team when the answer got lost, and has it wherever the user is when an answer comes late', async () => {
  const page = await userPhone()
  await go(page, '/menu/mine/myproject')
  await tap(page, '创建团队')
  await page.getByPlaceholder('团队名称').fill('江岸码头组')
  const asked = watchTeams(page, '/org/create')
  await lose(page, '/org/create')
  await tap(page, '确定')
  await says(page, '服务连接出错')
  await tap(page, '确定')
  await page.getByText('创建成功!').waitFor()
  expect(asked).toHaveLength(1)
  await page.goBack()
  await card(page, '江岸码头组').waitFor()

  await tap(page, '创建团队')
  await page.getByPlaceholder('团队名称').fill('江岸仓库组')
  const create = await holdUp(page, '/org/create')
  await tap(page, '确定')
  await page.goBack()
  await heading(page, '我的')
  create()
  await card(page, '江岸仓库组').waitFor()
})

it('leads from the guide home once there is a team, and out of the last one for good', async () => {
  const page = await userPhone('13800000028')
  await page.getByText('我要加入团队').waitFor()
  await putInto('100004', 128, 'GENERAL')
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange'))) // back from another application
  await heading(page, '城东志愿消防队')
  await go(page, '/menu/team/perlist')
  await go(page, '/menu/mine/setting')
  await expect.poll(async () => { // until the phone listens
    await putInto('100004', 128)
    return page.getByText('您已被移除该团队!').isVisible()
  }).toBe(true)
  await tap(page, '确认')
  const without = { header: '-1', roles: [], currentOrg: '-1', teams: [] }
  await page.getByText('我要加入团队').waitFor()
  expect(await loginState(page)).toEqual(without)
  await isFirst(page)

  await putInto('100004', 128, 'GENERAL')
  await page.goto(url)
  await heading(page, '城东志愿消防队')
  await page.goto('about:blank')
  await putInto('100004', 128) // while the application is closed
  await page.goto(url)
  await page.getByText('我要加入团队').waitFor()
  expect(await loginState(page)).toEqual(without)
  await page.goto(`${url}/?again#/guideRoot/joinTeam`)
  await tap(page, '返回') // without an earlier page
  await page.getByText('我要加入团队').waitFor()
})

it('takes an applicant into a team with buildings, once', async () => {
  const applicant = await userPhone('13800000030')
  const asked = watchTeams(applicant, '/org/join')
  async function apply(code: string, team: string) {
    await applicant.getByText('我要加入团队').click()
    await applicant.getByPlaceholder('团队编号').fill('999')
    await tap(applicant, '确定')
    await says(applicant, '没有找到该团队')
    await applicant.getByPlaceholder('团队编号').fill(code)
    await tap(applicant, '确定')
    await tap(applicant, '我要加入', 2)
    await applicant.getByText(`您已申请加入${team}团队`).waitFor()
  }
  await apply('100004', '城东志愿消防队')
  await tap(applicant, '完成') // nobody has decided yet
  await apply(' 100001', '滨江园区安全管理部')
  expect(asked.map(({ body }) => body)).toEqual([{ applyCode: '100004' }, { applyCode: '100001' }])

  const page = await userPhone()
  await go(page, '/menu/mine/myproject')
  await card(page, '滨江园区安全管理部').getByText('团队管理').click()
  await tap(page, '团队申请管理')
  await row(page, '13800000030').first().waitFor()
  await page.locator('.row', { hasText: '萧山' }).filter({ hasText: '待审批' }).click()
  await tap(page, '通过')
  await tap(page, '是，去设置')
  await heading(page, '相关建筑')
  await settled(page)
  await row(page, '星河购物广场').click()
  await page.getByPlaceholder('搜索').locator('visible=true').fill('图书馆')
  await page.keyboard.press('Enter')
  await expect.poll(() => page.locator('.page:visible .row').count()).toBe(1)
  await row(page, '新区图书馆').click()
  const added = watchTeams(page, '/building/')
  await tap(page, '完成')
  await heading(page, '申请详情')
  expect(added).toMatchObject([{ call: 'addAssist', orgSign: '100001', body: { userid: 130, bids: [203, 204] } }])
  await page.locator('.page:visible').getByText('已同意').waitFor()
  expect(await page.getByText('通过', { exact: true }).isVisible()).toBe(false)
  await tap(page, '返回')
  await heading(page, '团队申请管理')
  expect(await page.locator('.row', { hasText: '萧山' }).first().innerText()).toContain('已同意')

  await tap(applicant, '完成')
  await expect.poll(() => applicant.url()).toContain('noticegroup')
  expect(await loginState(applicant)).toEqual({ header: '100001', roles: ['GENERAL'], currentOrg: '100001', teams: ['滨江园区安全管理部'] })
})

it('manages a team that is not the current one, and the lists show it on return', async () => {
  const page = await userPhone()
  await go(page, '/menu/mine/myproject')
  const asked = watchTeams(page, '/orgsign/')
  await card(page, '云栖酒店工程部').getByText('团队成员').click()
  await settled(page)
  await row(page, '黄敏').click()
  await page.getByText('13800000008').waitFor()

  await tap(page, '更多')
  await tap(page, '设置为管理员')
  await says(page, '设置成功')
  await tap(page, '返回')
  await row(page, '黄敏').getByText('管理员').waitFor()
  await row(page, '黄敏').click()
  await page.getByText('13800000008').waitFor()
  await tap(page, '更多')
  await tap(page, '取消管理员权限')
  await tap(page, '确认')
  await says(page, '取消成功')
  expect(asked.filter(({ call }) => call.endsWith('Manager')).map(({ body }) => body)).toEqual([
    { targetUserId: '108', orgSign: '100003' }, { targetUserId: 108, orgSign: '100003' },
  ])

  await tap(page, '编辑')
  await tap(page, '新增')
  await row(page, '云栖酒店').click()
  await tap(page, '完成')
  await row(page, '云栖酒店').getByLabel('移除').click()
  await tap(page, '确认')
  await page.getByText('暂无数据').locator('visible=true').waitFor()
  await tap(page, '返回')

  await tap(page, '更多')
  await tap(page, '移除该人员')
  await page.route('**/orgsign/users/all?*', route => route.abort()) // the list doesn't need to load for it
  await tap(page, '确认')
  await heading(page, '团队人员')
  await expect.poll(() => row(page, '黄敏').count()).toBe(0)
  expect(new Set(asked.map(({ header, orgSign }) => `${header} ${orgSign}`))).toEqual(new Set(['100001 100003']))
})

it('hands the administration over, after which its controls are gone', async () => {
  const page = await userPhone('13800000004')
  await go(page, '/menu/mine/myproject')
  const own = card(page, '市第三人民医院保卫科')
  await own.getByText('团队管理').click()
  await tap(page, '解散团队')
  await page.getByText('请将团队负责已认证建筑移交其他团队').waitFor()
  await tap(page, '确认')

  await go(page, '/menu/team/perlist')
  await tap(page, '切换')
  await page.getByText('市第三人民医院保卫科').locator('visible=true').last().click()
  await tap(page, '团队管理')
  await tap(page, '移交管理权限')
  await page.getByPlaceholder('搜索').locator('visible=true').fill('陈')
  await row(page, '陈静').click()
  await tap(page, '移交')
  await page.getByText('您确定要将团队管理权限移交给陈静吗?').waitFor()
  await tap(page, '确认')
  await row(page, '陈静').getByText('管理员').waitFor()
  expect(await page.getByLabel('团队管理', { exact: true }).isVisible()).toBe(false)
  expect(await loginState(page)).toMatchObject({ header: '100002', roles: ['GENERAL'] })
})

it('shows an ordinary member no controls, and the platform refuses the calls', async () => {
  const page = await userPhone('13800000006')
  await go(page, '/menu/mine/myproject')
  await card(page, '滨江园区安全管理部').waitFor()
  expect(await page.getByText('团队管理').count()).toBe(0)
  await card(page, '滨江园区安全管理部').getByText('团队成员').click()
  await settled(page)
  await row(page, '张伟').click()
  await page.getByText('13800000001').waitFor()
  await page.getByText('滨江商务中心A座').waitFor()
  expect(await page.getByLabel('更多').count() + await page.getByText('编辑').count()).toBe(0)

  const headers = await page.evaluate(() => JSON.parse(localStorage.getItem('headers')!))
  const call = async (path: string, body: object) => {
    const reply = await fetch(`${url}/platform/center/${path}`, { method: 'POST', headers: { ...headers, 'Content-Type': 'application/json' }, body: JSON.stringify(body) })
    return (await reply.json()).msg
  }
  for (const [path, body] of Object.entries({
    'orgsign/setManager': { orgSign: '100001', targetUserId: '106' }, 'orgsign/remove': { orgSign: '100001', userid: '101' },
    'orgsign/check': { orgSign: '100001', applyid: 712, result: 1 }, 'orgsign/building/addAssist': { orgSign: '100001', userid: 106, bids: [201] },
    'orgsign/dissolve': { orgSign: '100001' }, 'org/dissolve': {}, 'org/transfer': { userid: 106 },
  })) expect(await call(path, body), path).toBe('您不是该团队的管理员！')
  expect(await call('orgsign/remove', { orgSign: '100003', userid: 107 })).toBe('您不在该团队中')
})

it('opens the team that somebody was taken into while the application was closed', async () => {
  const page = await userPhone('13800000029')
  await page.getByText('我要加入团队').waitFor()
  await putInto('100003', 129, 'GENERAL')
  await page.goto(`${url}/?again`)
  await heading(page, '云栖酒店工程部')
  expect(await loginState(page)).toMatchObject({ header: '100003', roles: ['GENERAL'], currentOrg: '100003' })
})

it('tells somebody at once who is taken out of the current team', async () => {
  const page = await userPhone('13800000007')
  await heading(page, '滨江园区安全管理部')
  await expect.poll(async () => { // until the phone listens
    await putInto('100001', 107)
    return page.getByText('您已被移除该团队!').isVisible()
  }).toBe(true)
  await tap(page, '确认')
  await expect.poll(() => page.url()).toContain('noticegroup')
  expect(await loginState(page)).toMatchObject({ header: '100003', teams: ['云栖酒店工程部', '安盾消防维保有限公司'] })
})

it('shares no link without a code, and goes back only from the page that a vanished application was on', async () => {
  const page = await userPhone()
  await page.route('**/org/send/invite?*', route => route.fulfill({ json: { code: 200, msg: '', data: null } }))
  await go(page, '/menu/mine/myproject')
  await tap(page, '邀请成员')
  await says(page, '获取失败！')
  expect(await page.getByText('微信好友').isVisible()).toBe(false)

  await card(page, '滨江园区安全管理部').getByText('团队管理').click()
  await tap(page, '团队申请管理')
  const gone = { json: { code: 400, msg: '该申请不存在！' } }
  const answers: (() => void)[] = []
  await page.route('**/apply/info?*', async (route) => {
    await new Promise<void>(answer => answers.push(answer))
    await route.fulfill(gone)
  })
  /** Opens the application and stops the clock before it is found to be gone. */
  const open = async () => {
    await row(page, '于洋').click()
    await heading(page, '申请详情')
    await settled(page)
    await stopClock(page)
    answers.pop()!()
    await says(page, '该申请不存在！')
    await page.clock.runFor(500) // the toast comes in
  }
  await page.clock.install()
  await open()
  await tap(page, '返回')
  await page.clock.runFor(3200)
  await page.clock.resume()
  await heading(page, '团队申请管理')
  await settled(page)
  await open()
  await page.clock.runFor(2300)
  expect(await title(page).innerText()).toBe('申请详情')
  await page.clock.resume()
  await heading(page, '团队申请管理')
})
