// The way in, and the user's own pages.
import type { Page } from 'playwright-core'
import { describe, expect, it } from 'vitest'
import { feedbacks } from '../platform/areas/account.ts'
import { breath, go, heading, here, isFirst, logIn, lose, newPhone, refuse, row, rows, says, settled, url, useBrowser, userPhone } from './browser.ts'

useBrowser()

async function arrived(page: Page, title: string) {
  await heading(page, title)
  await settled(page)
}
const stored = (page: Page, key: string) => page.evaluate(key => JSON.parse(localStorage.getItem(key) ?? 'null'), key)
const post = async (path: string, body: object) =>
  (await fetch(url + path, { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) })).json()
const sentTo = (phone: string): Promise<{ code: string, captcha: string }> => post('/demo/code', { phone })

/** Counts the requests to an address from now on. */
function count(page: Page, path: string) {
  const bodies: unknown[] = []
  page.on('request', request => request.url().includes(path) && bodies.push(request.postDataJSON()))
  return bodies
}

async function fillLogin(page: Page, phone: string, password: string) {
  await page.getByPlaceholder('密码', { exact: true }).waitFor()
  await settled(page)
  await page.getByPlaceholder('手机号').fill(phone)
  await page.getByPlaceholder('密码').fill(password)
  await page.getByRole('checkbox').check()
}

async function logInByHand(page: Page, phone: string, password = 'demo1234') {
  await fillLogin(page, phone, password)
  await page.getByRole('button', { name: '登录' }).click()
  await page.waitForURL(/homeMain/)
}

async function logOut(page: Page) {
  await go(page, '/menu/mine/setting')
  await page.getByText('退出登录').click()
  await page.getByRole('button', { name: '确认' }).click()
  await page.getByPlaceholder('手机号').waitFor()
}

describe('the way in', () => {
  it('lets people in whose phone shows everything in very large letters', async () => {
    const page = await newPhone({ viewport: { width: 320, height: 568 } })
    await page.goto(url)
    await page.addStyleTag({ content: 'html { text-size-adjust: 180% }' })
    const { y, height } = (await page.getByText('同意', { exact: true }).boundingBox())!
    expect(y + height).toBeLessThan(568)
    await page.touchscreen.tap(220, y + height / 2)
    await page.getByPlaceholder('手机号').waitFor()
  })

  it('asks for consent once, then for the login, and stays logged in', async () => {
    const page = await newPhone()
    await page.goto(url)
    await page.getByText('不同意').click()
    await says(page, '同意之后才能使用~')
    await page.getByText('《用户协议》').click()
    await page.frameLocator('iframe').getByText('账号与登录').waitFor()
    await page.getByText('确认').click()
    await page.getByText('同意', { exact: true }).click()

    const logins = count(page, 'authorized/login')
    await page.getByRole('button', { name: '登录' }).click()
    await says(page, '请阅读并同意隐私条款')
    await fillLogin(page, '12800000001', 'demo1234')
    await page.getByRole('button', { name: '登录' }).click()
    await says(page, '请输入正确手机号')
    expect(logins).toEqual([])

    await fillLogin(page, '13800000001', 'demo1234')
    await page.getByRole('button', { name: '登录' }).dblclick()
    await page.getByText('滨江园区安全管理部').first().waitFor()
    expect(logins).toEqual([{ phone: '13800000001', password: 'demo1234', pushid: '', companyCode: 'Q4RM' }])
    expect(await stored(page, 'headers')).toMatchObject({ Dev: 'app', orgCode: '100001' })
    expect(await stored(page, 'user')).toMatchObject({ user: { userName: '张伟' }, roles: ['MANAGER'] })

    await page.goto(`${url}/?again`)
    await page.getByText('滨江园区安全管理部').first().waitFor()
  })

  it('leaves nobody logged in when the teams do not come', async () => {
    const page = await newPhone()
    await refuse(page, '/my/organs?', '团队查询失败')
    await page.goto(url)
    await page.getByText('同意', { exact: true }).click()
    await fillLogin(page, '13800000001', 'demo1234')
    await page.getByRole('button', { name: '登录' }).click()
    await says(page, '团队查询失败')
    expect(await page.evaluate(() => Object.keys(localStorage))).toEqual(['firstLaunch'])
  })

  it('opens on the stored teams when the server is out of reach, and on the guide without a team', async () => {
    const page = await userPhone()
    await page.route('**/my/organs?*', route => route.abort())
    await page.goto(`${url}/?again`)
    await page.getByText('滨江园区安全管理部').first().waitFor()

    const other = await userPhone('13800000002')
    expect(other.url()).toContain('guideRoot/guide')
    expect(await stored(other, 'organs')).toBeNull()
  })

  it('ends an earlier login of the same user', async () => {
    const first = await userPhone('13800000009')
    await logIn(await newPhone(), '13800000009')
    const second = await first.context().newPage()
    for (const page of [first, second]) {
      await page.goto(`${url}/?again`)
      await page.getByText('您的账号已在其他设备登录').waitFor()
    }
    await first.getByRole('button', { name: '确认' }).click()
    await logInByHand(first, '13800000009')
    await second.getByRole('button', { name: '确认' }).click()
    await second.waitForURL(/homeMain/) // and the new login goes on
    expect(await stored(first, 'user')).toMatchObject({ user: { userid: 109 } })
  })
})

it('a login that the platform renews goes on under its new token', async () => {
  const page = await userPhone('13800000015')
  const { Authorization } = await stored(page, 'headers')
  await expect.poll(async () => (await post('/demo/token', { userid: 115 })).phones).toBe(1) // once the phone listens
  await expect.poll(async () => (await stored(page, 'headers')).Authorization).not.toBe(Authorization)
  const asked = page.waitForRequest(/org\/users\/all/)
  await page.goto(`${url}/#/menu/team/perlist`)
  expect((await asked).headers().authorization).toBe((await stored(page, 'headers')).Authorization)
  await page.locator('.row', { hasText: '张伟' }).first().waitFor()
  expect(await stored(page, 'user')).toMatchObject({ user: { userid: 115 }, roles: ['GENERAL'] })
})

describe('after a change of user', () => {
  it('the browser\'s other windows show and send nothing of the one before', async () => {
    const first = await userPhone('13800000016')
    await go(first, '/fire/fireinfo/201')
    await rows(first).first().waitFor()
    const second = await first.context().newPage()
    await second.goto(`${url}/#/login`)
    const gone = first.evaluate(() => new Promise(resolve => addEventListener('storage', ({ key, newValue }) => key === 'user' && resolve(!newValue))))
    await logInByHand(second, '13800000016')
    expect(await gone).toBe(false) // the same one goes on here, too
    await logOut(second)
    await first.getByPlaceholder('手机号').waitFor()
    await logInByHand(second, '13800000017')
    await fillLogin(first, '13800000016', 'wrong')
    await first.getByRole('button', { name: '登录' }).click()
    await says(first, '手机号或密码错误！')
    expect(await stored(second, 'user')).toMatchObject({ user: { userid: 117 } })

    // A window that slept meanwhile hears of both at once.
    const third = await first.context().newPage()
    await third.goto(`${url}/#/menu/mine/setting`)
    await heading(third, '设置')
    await second.evaluate(() => localStorage.setItem('user', localStorage.user.replace('117', '118')))
    await third.waitForURL(/homeMain/)
  })

  it('Forward leads to the pages of the one before as their addresses alone would', async () => {
    const page = await userPhone()
    await go(page, '/menu/team/perlist')
    await row(page, '徐丽').click()
    await here(page).getByText('编辑').waitFor()
    await logOut(page)
    await logInByHand(page, '13800000017')
    await page.evaluate(() => history.go(2))
    for (const again of [() => page.reload(), () => page.goBack()]) {
      await heading(page, '人员详情')
      await here(page).getByText('徐丽').waitFor()
      expect(await here(page).getByText('编辑').count()).toBe(0)
      await again()
    }
    await row(page, '徐丽').waitFor()
    await page.goBack()
    await page.getByText('我的应用').waitFor()

    await logOut(page)
    await page.goForward() // to the login once more
    await page.waitForFunction(() => history.state.trail?.length === 2)
    await logInByHand(page, '13800000017')
    await isFirst(page)
  })
})

describe('a code by SMS', () => {
  it('lets a forgotten password be reset; after three codes a captcha comes first', async () => {
    const phone = '13800000010'
    for (let i = 0; i < 3; i++) await post('/platform/authorized/pwd/verify', { phone, imgCode: '' })
    const page = await newPhone()
    await page.goto(`${url}/#/login`)
    await page.getByText('忘记密码').click()
    await arrived(page, '忘记密码')
    await page.getByPlaceholder('手机号').fill('13800')
    await page.getByText('获取').click()
    await says(page, '手机号码有误')
    await page.getByPlaceholder('手机号').fill(phone)
    await page.getByText('获取').click()

    const picture = page.getByRole('img', { name: '图形验证码' })
    await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(100)
    await page.getByRole('textbox', { name: '图形验证码' }).fill('no')
    await page.getByText('确认').click()
    await says(page, '图形验证码错误！')
    await page.getByText('获取').click()
    await expect.poll(async () => (await sentTo(phone)).captcha).toBeTruthy()
    await picture.waitFor()
    await page.getByRole('textbox', { name: '图形验证码' }).fill((await sentTo(phone)).captcha)
    await page.keyboard.press('Enter')
    await picture.waitFor()
    await page.getByText('取消').click()

    await page.getByPlaceholder('验证码').fill('000000')
    await page.getByText('下一步').click()
    await says(page, '验证码错误！')
    await page.getByPlaceholder('验证码').fill((await sentTo(phone)).code)
    await page.getByText('下一步').click()
    await arrived(page, '设置密码')
    await page.getByPlaceholder('新密码', { exact: true }).fill('fresh-1')
    await page.getByPlaceholder('再次输入新密码').fill('fresh-2')
    await page.getByText('完成').click()
    await says(page, '两次密码输入不一致')
    await page.getByPlaceholder('再次输入新密码').fill('fresh-1')
    await page.getByText('完成').click()
    await says(page, '设置成功')

    await logInByHand(page, phone, 'fresh-1')
    await isFirst(page)
  })

  it('is what the server wants to see before it changes anything, once for each change', async () => {
    const phone = '13800000011'
    const edit = { phone, password: 'stolen-1' }
    expect(await post('/platform/authorized/pwd/edit', edit)).toMatchObject({ code: 500, msg: '请先验证手机号！' })
    expect(await post('/platform/center/reg/complete', { ...edit, phone: '13900000000', userName: '谁' })).toMatchObject({ code: 500 })
    await post('/platform/authorized/pwd/verify', { phone, imgCode: '' })
    await post('/platform/authorized/pwd/next', { phone, vertifyCode: (await sentTo(phone)).code })
    expect(await post('/platform/authorized/pwd/edit', edit)).toMatchObject({ code: 200 })
    expect(await post('/platform/authorized/pwd/edit', edit)).toMatchObject({ code: 500 })
  })

  it('opens a new account, which has no team yet', async () => {
    const phone = '13900000001'
    const page = await newPhone()
    await page.goto(`${url}/#/register`)
    await page.getByPlaceholder('手机号').fill(phone)
    const sends = count(page, 'reg/verification')
    await page.getByText('获取').dblclick()
    await page.getByText(/重新获取\(\d+\)/).waitFor()
    expect(sends).toEqual([{ phone, imgCode: '' }])
    await page.getByPlaceholder('验证码').fill((await sentTo(phone)).code)
    await page.getByText('下一步').click()
    await page.getByText('完成注册').click()
    await says(page, '姓名不能为空')
    await page.getByPlaceholder('姓名').fill('新同事')
    await page.getByPlaceholder('设置密码').fill('welcome1')
    await page.getByText('完成注册').click()
    await says(page, '注册完成')
    await fillLogin(page, phone, 'welcome1')
    await page.getByRole('button', { name: '登录' }).click()
    await page.waitForURL(/guideRoot/)
    expect(await stored(page, 'user')).toMatchObject({ user: { userName: '新同事' }, roles: [] })
    await isFirst(page)
  })

  it('changes the password of a logged-in user, who logs in again with the new one', async () => {
    const phone = '13800000012'
    const page = await userPhone(phone)
    await go(page, '/menu/mine/setting')
    await page.getByText('修改密码').click()
    await page.getByText('获取').click()
    await page.getByText('重新获取(30)').waitFor()
    await page.getByPlaceholder('验证码').fill((await sentTo(phone)).code)
    await page.getByText('下一步').click()
    const fields = [page.getByPlaceholder('新密码', { exact: true }), page.getByPlaceholder('再次输入新密码')]
    await fields[0]!.fill('changed1')
    await page.getByText('完成').click()
    await says(page, '密码输入不能为空')
    expect(await fields[0]!.inputValue()).toBe('')
    for (const field of fields) await field.fill('changed1')
    await page.getByText('完成').click()
    await page.getByRole('checkbox').waitFor()
    expect(await stored(page, 'user')).toBeNull()
    await logInByHand(page, phone, 'changed1')
    await isFirst(page)
  })
})

describe('the user\'s own settings', () => {
  it('keep the name and the quiet hours beyond the login', async () => {
    const page = await userPhone('13800000013')
    await go(page, '/menu/mine/setting')
    await page.getByText('修改姓名').click()
    await page.getByRole('textbox', { name: '姓名' }).fill('马小超')
    await page.getByText('完成').dblclick()
    await arrived(page, '设置')

    const changes = count(page, 'user/setting')
    await lose(page, '/user/setting') // so it is sent again: the platform may have it
    await page.getByRole('switch').click()
    await page.getByRole('button', { name: '确认' }).click()
    await page.getByText('00:00-01:59').click()
    await page.getByText('05:59').click()
    await page.getByRole('button', { name: '确定' }).click()
    await page.getByText('00:00-05:59').waitFor()
    const on = { isDisturbStatus: 1, disturbTimeStart: '00:00:01', disturbTimeEnd: '01:59:59' }
    expect(changes).toEqual([on, on, { ...on, disturbTimeEnd: '05:59:59' }])
    await page.route('**/user/setting?*', route => route.abort())
    await page.getByRole('switch').click()
    await says(page, '设置失败')
    // Nobody knows whether it is silent now, and when.
    expect(await page.getByRole('switch').getAttribute('aria-checked')).toBe('true')
    await page.getByText('勿扰时段--').waitFor()

    await logOut(page)
    await page.unroute('**/user/setting?*')
    await logInByHand(page, '13800000013')
    expect(await stored(page, 'user')).toMatchObject({ user: { userName: '马小超' } })
    await go(page, '/menu/mine/setting')
    await page.getByText('00:00-05:59').waitFor()
  })

  it('send a feedback with its pictures, also those still on their way', async () => {
    const page = await userPhone('13800000014')
    await go(page, '/menu/mine/feedback')
    await page.getByText('发送').click()
    await says(page, '请填写意见反馈！')
    await page.getByRole('textbox').fill('巡查页面的字可以再大一些')
    let arrive!: () => void
    const sent = new Promise<void>(resolve => arrive = resolve)
    await page.route('**/upload/image?*', route => sent.then(() => route.continue()))
    for (let i = 0; i < 2; i++) {
      await page.getByRole('button', { name: '添加照片' }).click()
      const chooser = page.waitForEvent('filechooser')
      await page.getByText('从相册添加').last().click()
      await (await chooser).setFiles('static/img/404.png')
      await expect.poll(() => page.locator('.strip img').count()).toBe(i + 1)
    }
    await page.getByRole('button', { name: '添加照片' }).click()
    await page.getByText('最多上传两张!').waitFor()
    await page.getByRole('button', { name: '确认' }).click()
    await page.getByText('发送').click()
    await breath(page)
    expect(feedbacks).toEqual([])
    arrive()
    await says(page, '发送成功！')
    const { content, files } = feedbacks.at(-1)!
    expect(content).toBe('巡查页面的字可以再大一些')
    expect(files).toHaveLength(2)
    for (const { path } of files) expect((await fetch(path!)).headers.get('content-type')).toBe('image/jpeg')
  })
})
