import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import {
  addNotifications, ask, cause, go, here, holdUp, list, logIn, lose, newPhone, openNotification, pullUp, refuse, says, tapLate, title, useBrowser,
  userPhone,
} from './browser.ts'

useBrowser()

const messages = (page: Page) => here(page).locator('.message')
const kind = (page: Page, name: string) => here(page).locator('.row').filter({ has: page.getByText(name, { exact: true }) }).last()
const button = (page: Page, name: string) => here(page).getByRole('button', { name, exact: true })
const badge = (page: Page) => page.locator('nav .badge')
/** A count of messages, as the tab and as a row show it. */
const inBadge = (count: number) => count > 99 ? '···' : String(count)
const inRow = (count: number) => count > 99 ? '99+' : String(count)

interface Menu { msgMenu: { typeId: number | string, unReadCount: number }[], personOrganMsgCount: number, [count: string]: unknown }
const menu = (page: Page, orgCode = '100001'): Promise<Menu> => ask(page, `/platform/msg/msgClassify?orgCode=${orgCode}&type=0`)
const unread = ({ msgMenu }: Menu, typeId: number) => msgMenu.find(entry => Number(entry.typeId) === typeId)?.unReadCount

interface Message { objId: number, bid: number, pid: number, pointid: number, target: string, title: string, wbstatus?: string }
const first = async (page: Page, path: string, typeId: number) => {
  const data = await ask(page, `/platform/msg/${path}?orgCode=100001&typeId=${typeId}&flowStatus=${typeId === 20 ? 10 : ''}`)
  const all: Message[] = data.untreatedFaultList ?? data
  const place = typeId === 7 ? all.findIndex(({ objId }) => objId) : 0 // an intelligent job only names its module
  return { place, message: all[place]! }
}

it('what is unread, for each class, team and kind of messages', async () => {
  const page = await userPhone()
  await page.getByRole('button', { name: '消息' }).click()
  const before = await menu(page)
  await expect.poll(() => badge(page).innerText()).toBe(inBadge(before.personOrganMsgCount))
  await expect.poll(() => here(page).locator('.row.class').allInnerTexts()).toEqual(
    ['待办事项', '报告', '通知', '报警'].map((name, i) => `${name}\n${inRow(Number(before[`unReadCount${i + 1}`]))}`),
  )
  const fires = unread(before, 4)!
  expect(await kind(page, '火警').locator('.badge').innerText()).toBe(inRow(fires))

  await kind(page, '火警').click()
  await expect.poll(() => messages(page).count()).toBe(10)
  await page.goBack()
  await kind(page, '火警').locator('.badge').waitFor({ state: 'detached' })
  expect(await badge(page).innerText()).toBe(inBadge(before.personOrganMsgCount - fires))

  await kind(page, '报警').click()
  await expect.poll(() => title(page).innerText()).toBe('报警')
  await kind(page, '故障').click()
  await messages(page).first().waitFor()
  await page.goBack()
  await kind(page, '故障').locator('.badge').waitFor({ state: 'detached' })
  await page.goBack()
  await expect.poll(() => badge(page).innerText()).toBe(inBadge(before.personOrganMsgCount - fires - unread(before, 5)!))

  await button(page, '切换团队').click()
  await page.getByText('云栖酒店工程部').click()
  await expect.poll(() => title(page).innerText()).toBe('云栖酒店工程部')
  await expect.poll(() => badge(page).innerText()).toBe(inBadge((await menu(page, '100003')).personOrganMsgCount))

  await page.getByRole('button', { name: '首页' }).click()
  await button(page, '切换团队').click()
  await page.getByText('滨江园区安全管理部').click()
  await expect.poll(() => badge(page).innerText()).toBe(inBadge((await menu(page)).personOrganMsgCount))
})

it('every kind of messages has its list, and leads to what it is about', async () => {
  const page = await userPhone()
  const lists: [typeId: number, name: string, title: string, path: string, target: (message: Message) => string | undefined][] = [
    [1, 'noticesystem', '系统消息', 'msgList', () => undefined],
    [2, 'noticeapplyteam', '团队消息', 'msgList', ({ objId }) => `/menu/mine/teammanageinfo/${objId}`],
    [3, 'noticebuilding', '建筑', 'msgList', () => undefined],
    [4, 'noticefire', '火警', 'fireMsgs', ({ objId, bid }) => `/fire/firedetail/${objId}/${bid}/0`],
    [5, 'noticefault', '故障', 'up/faultMsgs', ({ objId, bid }) => `/fault/faultDetail/${bid}/${objId}/0`],
    [6, 'noticemanager', '监管', 'msgList', ({ bid, title }) => `/management/managementdetail/${bid}/${title}`],
    [7, 'noticewb', '维保', 'wbMsgList', ({ bid, objId, wbstatus }) => `${Number(wbstatus) ? '/maintainReport' : '/maintain/maintainLasting'}/${bid}/${objId}`],
    [8, 'noticemonthly', '月报', 'msgList', ({ bid, target }) => `/monthly/monthlydetails/${bid}/${target}`],
    [9, 'noticeextinguisher', '灭火器', 'msgList', ({ objId, bid }) => `/extinguisher/extinguisherdetail/${objId}/${bid}`],
    [10, 'noticeinspection', '巡检', 'msgList', ({ bid, title, pid }) => Number(pid ?? 0) ? `/inspection/positiondetail/${bid}/${pid}/false` : `/inspection/inspectiondetail/${bid}/${title}`],
    [11, 'noticeelectricalsafety', '电气安全', 'msgList', ({ bid, pid, pointid }) => `/electricalsafety/deviceinfo/${bid}/${pid}/${pointid}`],
    [12, 'noticecombustiblegas', '可燃气体探测', 'msgList', ({ bid, title }) => `/combustiblegas/combustiblegasdetail/${bid}/${title}`],
    [13, 'noticewatersystem', '水系统', 'msgList', ({ bid, title }) => `/watersysterm/watersysterminfo/${bid}/${title}`],
    [14, 'noticeproprietor', '业主无忧', 'msgList', ({ target }) => `/proprietor/messagedetail/${target}`],
    [15, 'noticelinkage', '联动', 'msgList', ({ bid, title }) => `/linkage/linkagedetail/${bid}/${title}`],
    [19, 'noticenine', '九小单位', 'msgList', () => '/ninesmallunit/ninesmallBuilding?code=APP_NINESMALL'],
    [20, 'noticedefect', '隐患', 'up/riskMsgs', ({ bid, objId }) => `/defect/defectDetail/${bid}/${objId}`],
    [21, 'noticeguardplan', '守护计划', 'msgList', ({ bid }) => `/menu/buildings/certificationbuilding/${bid}`],
    [22, 'noticeZnwb', '智能维保', 'imMsgList', () => '/maintenance/maintenancelist'],
    [23, 'noticeqitigangping', '气体灭火系统', 'msgList', ({ bid, pid }) => `/gasfire/gasFireCylinder/${bid}/${pid}`],
    [24, 'noticeweiyi', '位移传感器', 'msgList', ({ bid, pointid }) => `/shiftSensor/shiftSensorDetail/${bid}/${pointid}`],
    [25, 'noticevideo', '视频监控', 'videos', () => '/intelligenceVideo/intelligenceVideoDetail?data='],
  ]
  for (const [typeId, name, heading, path, target] of lists) {
    await go(page, `/menu/notice/${name}/${typeId}`)
    await messages(page).first().waitFor()
    expect(await title(page).innerText()).toBe(heading)
    const { place, message } = await first(page, path, typeId)
    const to = target(message)
    const way = messages(page).nth(place).getByRole('button', { name: '查看详情' })
    expect(await way.count() > 0, heading).toBe(!!to)
    if (!to) continue
    await way.click()
    await expect.poll(() => decodeURIComponent(new URL(page.url()).hash), { message: heading }).toContain(`#${to}`)
  }
})

it('fires are decided in place, and paging skips none that waits', async () => {
  const page = await userPhone()
  await go(page, '/menu/notice/noticefire/4')
  const waiting = async (): Promise<string[]> => {
    const fires = await ask(page, '/platform/msg/fireMsgs?typeId=4&flowStatus=1&limit=99')
    return fires.map(({ subTitle, content }: Record<string, string>) => [subTitle, ...content!.split(';')].join('\n\n'))
  }
  const shown = async () => (await messages(page).locator('.texts').allInnerTexts()).map(text => text.split('\n\n待处理')[0])
  await button(page, '状态筛选').click()
  await page.getByRole('dialog').getByText('待处理').click()
  await expect.poll(() => messages(page).count()).toBe(10)
  const before = await waiting()
  const sent: string[] = []
  page.on('request', request => request.method() === 'POST' && sent.push(`${request.url().match(/\w+(?=\?)/)} ${request.postData()}`))

  await refuse(page, '/flow/distort', '服务繁忙', 1)
  await button(page, '误报火警').first().click()
  await says(page, '服务繁忙')
  expect(await messages(page).count()).toBe(10)
  await page.route('**/flow/distort*', async (route) => {
    await page.waitForTimeout(600)
    await route.continue()
  }, { times: 1 })
  const tapped = await tapLate(page, button(page, '误报火警').first())
  await button(page, '误报火警').first().dblclick()
  await tapped()
  await button(page, '确认火灾').nth(1).click()
  await page.getByText('确定是真实火警吗？').waitFor()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await page.getByText('您的火警已确认，是否拨打119？').waitFor()
  await page.getByRole('button', { name: '取消', exact: true }).last().click()
  expect(sent.map(one => one.split(' ')[0])).toEqual(['distort', 'distort', 'processed'])

  const left = before.filter((_, i) => i !== 0 && i !== 2)
  expect(await waiting()).toEqual(left)
  while (await messages(page).count() < left.length) {
    const count = await messages(page).count()
    await pullUp(page)
    await expect.poll(() => messages(page).count()).toBeGreaterThan(count)
  }
  expect(await shown()).toEqual(left)
})

it('back from an alarm handled there, its message says so', async () => {
  const page = await userPhone()
  await go(page, '/menu/notice/noticefire/4')
  const states = () => messages(page).locator('.texts b').allInnerTexts()
  await messages(page).first().waitFor()
  await pullUp(page)
  await expect.poll(() => messages(page).count()).toBe(20)
  const place = (await states()).indexOf('待处理', 10) // on the second page
  const message = messages(page).nth(place)
  await message.getByText('查看详情').scrollIntoViewIfNeeded()
  const top = () => list(page).evaluate(box => Math.round(box.scrollTop))
  const before = await top()
  await message.getByText('查看详情').click()
  await button(page, '立即处理').click()
  await page.getByRole('button', { name: '误报火警' }).last().click()
  await here(page).getByText('已处理火警').waitFor()
  await page.goBack()
  await expect.poll(async () => (await states())[place]).toBe('已忽略')
  expect(await message.getByRole('button').allInnerTexts()).toEqual(['查看详情'])
  expect([await messages(page).count(), await top()]).toEqual([20, before])
})

it('with large letters a message of another day still names its building', async () => {
  const page = await newPhone({ viewport: { width: 360, height: 640 } })
  await logIn(page)
  await page.addStyleTag({ content: 'html { text-size-adjust: 130% }' })
  await go(page, '/menu/notice/noticeextinguisher/9')
  const name = messages(page).getByRole('heading', { name: '高新区人才公寓2号楼' }).first()
  await name.waitFor()
  expect(await name.evaluate(name => name.scrollWidth - name.clientWidth)).toBe(0)
})

it('a message about an old event leads to its days', async () => {
  const page = await userPhone()
  const old: { createTime: string, title: string } = (await ask(page, '/platform/msg/msgList?typeId=6&orgCode=100001&limit=99')).at(-1)
  await page.route('**/msgList*', route => route.fulfill({ json: { code: 200, data: [old] } }))
  await go(page, '/menu/notice/noticemanager/6')
  await messages(page).first().click()
  await expect.poll(() => title(page).innerText()).toBe(old.title)
  await button(page, `开始日期 ${old.createTime.slice(0, 10)}`).waitFor()
  await here(page).getByPlaceholder('根据点位号').fill('03-220')
  await page.keyboard.press('Enter')
  await expect.poll(() => here(page).locator('article time').allInnerTexts()).toEqual([old.createTime])
})

it('an opened notification leads to the fires of its team', async () => {
  const page = await newPhone()
  await addNotifications(page)
  await logIn(page)
  await go(page, '/menu/notice/noticefire/4') // another team's are on the screen already
  await messages(page).first().waitFor()
  const open = () => openNotification(page, 4, '100002')
  await page.route('**/my/organs*', route => route.abort(), { times: 1 })
  await open()
  await page.getByText('服务连接出错').waitFor()
  await cause('alarm', { bid: 214, zone: '5层护士站' })
  await open()
  await here(page).getByText('市第三人民医院保卫科').waitFor()
  await expect.poll(() => messages(page).first().innerText()).toContain('5层护士站')
  expect(await messages(page).locator('h2').allInnerTexts()).not.toContain('滨江商务中心A座')

  await page.goBack() // the first team's fires are still decided for the first team
  await here(page).getByText('滨江园区安全管理部').waitFor()
  const decision = page.waitForRequest(/flow\/distort/)
  await button(page, '误报火警').first().click()
  expect((await decision).headers().orgcode).toBe('100001')
})

it('switches are saved at once, a refused one turns back, and the hub follows', async () => {
  const page = await userPhone('13800000003')
  await go(page, '/menu/notice/noticegroup')
  const { personOrganMsgCount } = await menu(page)
  await button(page, '设置勿扰').click()
  const rules: Record<string, string>[] = []
  page.on('request', request => request.url().includes('/receive/rule') && rules.push(request.postDataJSON()))
  const toggle = (name: string) => here(page).getByRole('switch', { name, exact: true })
  const isOn = (name: string) => toggle(name).getAttribute('aria-checked')

  await refuse(page, '/receive/rule', '服务繁忙', 1)
  await toggle('故障').click()
  await says(page, '服务繁忙')
  await expect.poll(() => isOn('故障')).toBe('false')

  expect(await toggle('二级火警').count()).toBe(0)
  await toggle('火警').click()
  await toggle('二级火警').click()
  await toggle('一级火警').click({ force: true })
  await expect.poll(() => rules).toMatchObject([
    { msgCode: 'FAULT_MSG', msgCodeId: '5', disturb: '1', stick: '0' },
    { msgCode: 'FIRE_MSG', msgCodeId: '4', disturb: '1', level1disturb: '0', level2disturb: '0', level3disturb: '0' },
    { msgCode: 'FIRE_MSG', msgCodeId: '4', disturb: '1', level1disturb: '0', level2disturb: '1', level3disturb: '0' },
  ])

  await button(page, '关闭').click()
  await kind(page, '火警').locator('.icon + .unread').waitFor()
  expect(await badge(page).innerText()).toBe(inBadge(personOrganMsgCount - unread(await menu(page), 4)!))
  await button(page, '设置勿扰').click()
  await expect.poll(() => isOn('二级火警')).toBe('true')

  // The answer gets lost, and nobody can say what is held: no switch claims that fires will ring.
  await refuse(page, '/receive/get', '服务繁忙', 1)
  await lose(page, '/receive/rule')
  const answered = await holdUp(page, '/receive/rule')
  await toggle('火警').click()
  await toggle('故障').click()
  answered()
  await here(page).getByText('重新加载').click()
  await expect.poll(() => isOn('火警')).toBe('false')
  expect([rules.length, await isOn('故障')]).toEqual([4, 'false'])
})

it('a class that isn\'t named leads to the hub', async () => {
  const page = await userPhone()
  await page.evaluate(() => { location.hash = '/menu/notice/noticegroupClass' })
  await page.waitForURL(/noticegroup$/)
  await kind(page, '火警').waitFor()
})

it('odd answers break nothing', async () => {
  const page = await userPhone()
  let answer: object = {
    code: 200, data: {
      personOrganMsgCount: '120', unReadCount4: 120, allUnReadCount2: '1',
      msgMenu: [{ typeId: 77, unReadCount: 3 }, { typeId: '4', disturb: '0', unReadCount: '100', last: { content: '', createTime: null } }, { typeId: 5, disturb: 1, unReadCount: 0, last: null }],
    },
  }
  await page.route('**/msgClassify*', route => route.fulfill({ json: answer }))
  await go(page, '/menu/notice/noticegroup')
  await expect.poll(() => here(page).locator('.row').allInnerTexts()).toEqual(
    ['待办事项\n0', '报告\n0', '通知\n0', '报警\n99+', '消息\n暂无\n3', '火警\n暂无\n99+', '故障\n暂无'],
  )
  expect([await badge(page).innerText(), await here(page).locator('.row.class .unread').count()]).toEqual(['···', 1])
  await kind(page, '消息').click()
  await page.waitForTimeout(300)
  expect(await title(page).innerText()).toBe('滨江园区安全管理部')

  await page.route('**/fireMsgs*', route => route.fulfill({ json: { code: 200, data: [{ flowStatus: 1 }, { flowStatus: 9, title: '<b>楼</b>' }] } }))
  await kind(page, '火警').click()
  await expect.poll(() => messages(page).count()).toBe(2)
  expect(await messages(page).nth(1).locator('h2').innerText()).toBe('<b>楼</b>')
  await button(page, '查看详情').first().click()
  await page.getByText('信息有误!').waitFor()

  answer = { code: 500, msg: '服务繁忙' }
  await page.goBack()
  await says(page, '服务繁忙')
  expect([await badge(page).count(), await here(page).locator('.row').count()]).toEqual([0, 7])

  answer = { code: 200, msg: '' }
  await go(page, '/menu/notice/msgSettings')
  await page.goBack()
  await here(page).getByText('暂无数据').waitFor()
  expect(await here(page).locator('.row').allInnerTexts()).toEqual(['待办事项\n0', '报告\n0', '通知\n0', '报警\n0'])
})
