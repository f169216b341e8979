// How pages come and go, and how a call may end, in a real browser.
import type { Page } from 'playwright-core'
import { describe, expect, it } from 'vitest'
import { arrive, breath, chooseTeam, go, heading, here, holdUp, logIn, newPhone, putInto, refuse, rows, settled, sheet, tap, url, useBrowser, userPhone } from './browser.ts'

useBrowser()

const HOME = '/menu/home/homeMain'
/** The teams for which this window asks from now on. */
function teamsAsked(page: Page) {
  const teams = new Set<string | undefined>()
  page.on('request', request => /\/platform\/(?!ws-bus)/.test(request.url()) && teams.add(request.headers().orgcode))
  return teams
}
const toast = (page: Page) => page.getByRole('status')
const spinner = (page: Page) => page.locator('.frame-title .spinner:visible')

describe('pages', () => {
  it('come back as they were left, and after a reload with the same values', async () => {
    const page = await newPhone({ reducedMotion: 'no-preference' })
    await logIn(page)
    await page.getByText('火警', { exact: true }).click()
    await heading(page, '火警')
    const list = page.locator('.pull-list:visible')
    await list.locator('.row').nth(9).waitFor()
    await list.evaluate(box => box.scrollTo(0, 240))
    await page.getByText('新区图书馆').click()
    await expect.poll(() => page.url()).toContain('fireinfo')
    await settled(page)
    const alarm = page.locator('.page:visible .row').first()
    await alarm.waitFor()
    const place = await alarm.innerText()
    await alarm.click()
    await heading(page, '报警详情')
    await page.getByText('新区图书馆').first().waitFor()

    await page.reload()
    await page.getByText('新区图书馆').first().waitFor()
    await heading(page, '报警详情')

    await page.goBack()
    await expect.poll(() => page.locator('.page:visible .row').first().innerText()).toBe(place)
    await page.goBack()
    await settled(page)
    await page.getByText('所有未处理火警').waitFor()
    await page.goBack()
    await page.getByText('我的应用').waitFor()

    await go(page, '/menu/mine/setting')
    await page.getByText('退出登录').click()
    await page.getByRole('button', { name: /确[认定]/ }).click()
    await page.getByPlaceholder('手机号').waitFor()
    expect(await page.evaluate(() => localStorage.getItem('user'))).toBeNull()
  })

  it('keep their scroll offset under a page opened from them', async () => {
    const page = await newPhone({ reducedMotion: 'no-preference' })
    await logIn(page)
    await go(page, '/fire/firelist')
    const list = page.locator('.pull-list:visible')
    await list.locator('.row').nth(9).waitFor()
    await settled(page)
    await list.evaluate(box => box.scrollTo(0, 240))
    const before = await list.evaluate(box => box.scrollTop)
    expect(before).toBeGreaterThan(100)
    await page.locator('.row:visible', { hasText: '新区图书馆' }).click()
    await heading(page, '火警')
    await expect.poll(() => page.url()).toContain('fireinfo')
    await settled(page)
    await page.getByRole('button', { name: '返回' }).dblclick() // a double tap is one tap
    await settled(page)
    expect(page.url()).toContain('firelist')
    await expect.poll(() => page.locator('.pull-list:visible').last().evaluate(box => box.scrollTop)).toBe(before)
  })

  it('end above the bar that a phone lays over its lower edge, with a foot or without one; what fills them passes below it', async () => {
    const page = await newPhone()
    const phone = await page.context().newCDPSession(page)
    await phone.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: 48 } })
    await logIn(page)
    for (const [path, last] of [['/fire/firelist', '.row'], ['/menu/notice/msgSettings', '.van-cell'], ['/fault/faultList/203', '.van-button__content'], ['/menu/buildings/buildListMain', '.row'], [HOME, '.foot-bar button']] as const) {
      await go(page, path)
      await expect.poll(() => page.locator(`${last}:visible`).last().evaluate((part) => {
        for (let box = part.parentElement; box; box = box.parentElement) box.scrollTop = box.scrollHeight
        return Math.round(part.getBoundingClientRect().bottom)
      }), { message: path }).toBeLessThanOrEqual(844 - 48)
    }
    for (const path of ['/fire/firelist', '/menu/buildings/buildListMain', '/menu/home/homemoudle']) {
      await go(page, path)
      await expect.poll(() => page.evaluate(() => document.elementFromPoint(200, 840)!.matches('.content *')), { message: path }).toBe(true)
    }
  })

  it('stay when Back closes what lies over them, and go with it when their work is done; the focus goes along', async () => {
    const page = await userPhone()
    const focused = (role: 'heading' | 'dialog' | 'button', name: string) => page.locator(':focus').and(page.getByRole(role, { name })).waitFor()
    await go(page, '/menu/mine/setting')
    await page.getByText('意见反馈').click()
    await focused('heading', '意见反馈')
    const text = here(page).getByLabel('意见或问题')
    await text.fill('写了一半')
    const openSheet = async () => {
      await here(page).getByLabel('添加照片').click()
      await sheet(page).first().waitFor()
      await focused('dialog', '请选择')
      await breath(page)
    }
    for (const presses of [1, 2]) { // a busy phone gets to both at once
      await openSheet()
      await page.evaluate((presses) => {
        while (presses--) history.back()
      }, presses)
      await sheet(page).first().waitFor({ state: 'hidden' })
      await focused('button', '添加照片')
      expect(await text.inputValue()).toBe('写了一半')
      expect(page.url()).toContain('/feedback')
    }

    const goOn = await holdUp(page, '/feedback/send')
    await tap(page, '发送')
    await openSheet()
    goOn()
    await heading(page, '设置')
    await sheet(page).first().waitFor({ state: 'hidden' })
    await focused('heading', '设置')
    await page.getByText('退出登录').click()
    await focused('dialog', '是否退出账号')
    await page.goForward() // the box goes with its page
    await focused('heading', '意见反馈')
  })

  it('are worked by keys at a desk: arrows lead along tabs and turn pickers, and a held key agrees to nothing', async () => {
    const page = await newPhone({ isMobile: false, hasTouch: false })
    await logIn(page)
    const press = async (...keys: string[]) => {
      for (const key of keys) await page.keyboard.press(key)
    }
    const focused = (name: string) => page.locator(':focus').filter({ hasText: name }).waitFor()
    await go(page, '/inspection/inspectiondetail/201')
    await here(page).getByRole('tab', { name: '消防巡检' }).focus()
    await press('ArrowRight')
    await here(page).getByText('防火检查未巡检').first().waitFor()
    await press('ArrowLeft')
    const start = here(page).getByRole('button', { name: '开始日期' })
    await start.press('Enter')
    await page.locator(':focus').and(page.getByRole('dialog', { name: '开始日期' })).waitFor()
    await press('Tab', 'ArrowUp')
    const year = new Date().getFullYear() - 1
    await focused(`${year} 年`)
    await press('Tab', 'Tab', 'Tab')
    await focused('取消')
    await press('Tab', 'Enter')
    await expect.poll(() => start.innerText()).toContain(`${year}-`)

    await go(page, '/menu/mine/setting')
    await here(page).getByRole('button', { name: '退出登录' }).focus()
    await page.keyboard.down('Enter')
    await page.locator(':focus').and(page.getByRole('dialog')).waitFor()
    await page.keyboard.down('Enter') // the browser repeats a held key
    await page.keyboard.up('Enter')
    await press('Tab')
    await focused('取消')
    await press('Enter')
    await focused('退出登录')

    await go(page, '/fire/fireinfo/201')
    await rows(page).first().press('Enter')
    await here(page).getByRole('button', { name: '立即处理' }).press('Enter')
    await page.locator(':focus').and(page.getByRole('dialog')).waitFor()
    for (let stops = 0; stops < 6; stops++) { // the page below is out of reach
      await press('Tab')
      expect(await page.locator('#app :focus').count()).toBe(0)
    }
    await press('Escape')
    await focused('立即处理')
  })

  it('leave Back to the page above them, also with a box of their own open', async () => {
    const page = await userPhone()
    await go(page, '/menu/mine/setting')
    await page.getByText('修改姓名').click()
    await heading(page, '修改姓名')
    await page.goBack()
    await heading(page, '设置')
    await tap(page, '用户协议')
    await page.getByRole('dialog').waitFor()
    await page.goForward()
    await heading(page, '修改姓名')
    await page.goBack()
    await heading(page, '设置')
  })

  it('belong to the team that was current when they were opened: after Back it is the current one again', async () => {
    const page = await userPhone()
    await go(page, '/fire/fireinfo/201')
    await rows(page).first().waitFor()
    await go(page, '/menu/home/homeMain')
    await chooseTeam(page, '市第三人民医院保卫科')
    await page.goBack()
    const teams = teamsAsked(page)
    await rows(page).first().waitFor()
    await tap(page, '统计')
    await heading(page, '火警统计')
    await page.reload()
    await here(page).getByText(/^忽略火警\d+$/).waitFor()
    expect(teams).toEqual(new Set(['100001']))
    await go(page, '/menu/home/homeMain')
    await heading(page, '滨江园区安全管理部')
  })

  it('of two windows each ask for the team of their own window, after a reload, too', async () => {
    const first = await userPhone()
    await go(first, '/fire/fireinfo/201')
    const second = await first.context().newPage()
    await second.goto(url)
    await chooseTeam(second, '市第三人民医院保卫科')
    const teams = [teamsAsked(first), teamsAsked(second)]
    await tap(second, '火警')
    await rows(second).first().waitFor()
    await tap(first, '统计')
    await here(first).getByText(/^忽略火警\d+$/).waitFor()
    await first.reload()
    await here(first).getByText(/^忽略火警\d+$/).waitFor()
    await tap(second, '返回')
    await heading(second, '市第三人民医院保卫科')
    expect(teams).toEqual([new Set(['100001']), new Set(['100002'])])
  })

  it.each([
    ['with an earlier page before it', [HOME, ...Array(49).fill('/fire')]],
    ['all of it', Array(50).fill('/fire')],
  ])('lead home when the area to leave is longer than the browser remembers, %s', async (_, trail) => {
    const page = await userPhone()
    await go(page, '/fire/fireinfo/201')
    await page.evaluate(trail => history.replaceState({ ...history.state, trail }, ''), trail)
    await page.reload()
    await tap(page, '关闭')
    await page.getByText('我的应用').waitFor()
    await go(page, '/fire/fireinfo/201')
    await page.goBack()
    await page.getByText('我的应用').waitFor()
  })
})

it.each([['the login', 75], ['home', 100]])('the start to %s weighs less than %i kB, and brings nothing of what only the areas share', async (where, limit) => {
  process.env.UNPACKED = '' // as a real host sends it
  const page = await newPhone()
  const paths: string[] = []
  let bytes = 0
  page.on('requestfinished', async (request) => {
    paths.push(new URL(request.url()).pathname)
    const { responseHeadersSize, responseBodySize } = await request.sizes()
    bytes += responseHeadersSize + responseBodySize
  })
  await (where === 'home' ? logIn(page) : page.goto(`${url}/#/login`))
  await page.waitForLoadState('networkidle')
  expect(paths.filter(path => path.startsWith('/assets/common'))).toEqual([]) // else a block belongs into the core: see vite.config.ts
  expect(bytes / 1024).toBeLessThan(limit)
  expect(bytes / 1024).toBeGreaterThan(limit / 2) // all of it was counted
})

it('a start whose scripts do not arrive offers to try again after 20 seconds', async () => {
  const page = await newPhone()
  await page.route('**/assets/core-*.js', route => route.abort(), { times: 1 })
  await page.goto(url)
  const past = (time: number) => page.evaluate(time => document.getAnimations().forEach(one => one.currentTime = time), time)
  await past(10_000)
  const again = page.getByRole('link', { name: '重新加载' })
  expect(await again.evaluate(link => getComputedStyle(link).opacity)).toBe('0')
  await past(21_000)
  await again.click()
  await page.getByText('用户协议与隐私条款').waitFor()
})

it('the first page after the login waits until the keyboard has gone', async () => {
  const page = await newPhone()
  await page.goto(`${url}/#/login`)
  await page.getByLabel('手机号').fill('13800000001')
  await page.getByLabel('密码').fill('demo1234')
  await page.getByRole('checkbox').check()
  await page.setViewportSize({ width: 390, height: 500 })
  await page.getByRole('button', { name: '登录' }).click()
  await page.waitForTimeout(600)
  expect(page.url()).toContain('/login')
  await page.setViewportSize({ width: 390, height: 844 })
  await page.waitForURL(/menu\/home/)
})

describe('a call', () => {
  const failures: [string, (page: Page) => Promise<unknown>, string][] = [
    ['offline', page => page.evaluate(() => Object.assign(window, { cut: true })), '没有网络连接，请稍后再试！'],
    ['with a broken line', page => page.route('**/user/setting*', route => route.abort()), '服务连接出错，请稍后再试！'],
    ['with a server fault', page => page.route('**/user/setting*', route => route.fulfill({ status: 502, body: 'bad gateway' })), '操作异常，请稍后再试！'],
    ['refused', page => refuse(page, '/user/setting', '姓名重复'), '姓名重复'],
  ]
  it.each(failures)('%s says why, once, and the page stays with what was typed', async (_, fault, words) => {
    const page = await newPhone()
    // Online until it is cut off, whatever network this machine has.
    await page.addInitScript(() => Object.defineProperty(Navigator.prototype, 'onLine', { get: () => !('cut' in window) }))
    await logIn(page)
    await go(page, '/menu/mine/modifyname')
    await page.getByLabel('姓名').fill('张伟伟')
    await fault(page)
    await page.getByRole('button', { name: '完成' }).click()
    await expect.poll(() => toast(page).innerText()).toBe(words)
    expect(await spinner(page).count()).toBe(0)
    expect(await page.getByLabel('姓名').inputValue()).toBe('张伟伟')
  })

  it('that gets no answer ends after its time-out', async () => {
    const page = await newPhone()
    await page.clock.install()
    await logIn(page)
    await go(page, '/menu/mine/modifyname')
    await page.route('**/user/setting*', () => {})
    await page.getByLabel('姓名').fill('张伟伟')
    await page.getByRole('button', { name: '完成' }).click()
    await spinner(page).waitFor()
    await page.clock.runFor(20_000)
    await expect.poll(() => toast(page).innerText()).toBe('服务连接出错，请稍后再试！')
    expect(await spinner(page).count()).toBe(0)
  })

  it('from a login that has ended elsewhere logs the user out, with the reason', async () => {
    const page = await userPhone('13800000005')
    await go(page, '/menu/mine/modifyname')
    await page.waitForLoadState('networkidle') // nothing but the tap shall notice
    await logIn(await newPhone(), '13800000005')
    await page.getByRole('button', { name: '完成' }).click()
    await page.getByText('您的账号已在其他设备登录，请重新登录！').waitFor()
    expect(await spinner(page).count()).toBe(0)
    await page.getByRole('button', { name: /确[认定]/ }).click()
    await page.getByPlaceholder('手机号').waitFor()
  })

  it('for an area that does not arrive leaves the user in place, and the next tap gets it', async () => {
    const page = await userPhone()
    let fail!: () => void
    const broken = new Promise<void>(resolve => fail = resolve)
    await page.route('**/assets/screens-*.js', route => broken.then(() => route.abort()))
    await page.getByText('火警', { exact: true }).click()
    await spinner(page).waitFor()
    fail()
    await expect.poll(() => toast(page).innerText()).toBe('服务连接出错，请重试或刷新页面！')
    expect(page.url()).toContain('homeMain')
    await page.unroute('**/assets/screens-*.js')
    await page.getByText('火警', { exact: true }).click()
    await page.getByText('所有未处理火警').waitFor()
  })

  it('answered without data shows an empty list', async () => {
    const page = await userPhone()
    await page.route('**/msg/msgList*', route => route.fulfill({ json: { code: 200, msg: '' } }))
    await go(page, '/menu/notice/noticesystem/1')
    await page.getByText('暂无数据').waitFor()
    expect(await spinner(page).count()).toBe(0)
  })
})

describe('from outside', () => {
  it('a prepared link shows and sends nothing foreign', async () => {
    const page = await userPhone()
    const foreign = 'https://example.com/a'
    const asked: string[] = []
    page.on('request', request => request.url().includes('example.com') && asked.push(request.url()))
    for (const [link, first] of [
      [`/deviceInstall/devShowpdf?pdfurl=${foreign}&pcid=1`, 'deviceProjectSearch'],
      [`/deviceInstall/devinsMethod?pdfurl=${foreign}`, 'deviceProjectSearch'],
      [`/video/videodetail/1/${encodeURIComponent(foreign)}`, 'videobuildinglist'],
      [`/intelligenceVideo/intelligenceVideoDetail?data=${encodeURIComponent(JSON.stringify({ id: 1, bid: 201, path: foreign }))}`, 'intelligenceVideoBuildList'],
      [`/menu/buildings/buildingcheckNotices/201?reportURL=${foreign}`, 'buildingMain'],
      [`/menu/discover/discoverhome?code=${foreign}`, 'discoverhome'],
    ] as const) {
      await page.evaluate((link) => { location.hash = link }, link)
      await page.waitForURL(address => address.hash.endsWith(`/${first}`))
      await settled(page)
    }
    await page.goto(`${url}/?again#/deviceInstall/devShowpdf?pdfurl=${foreign}&pcid=1`)
    await arrive(page, 'deviceProjectSearch')
    expect(asked).toEqual([])

    await go(page, '/deviceInstall/devinsMethod?pdfurl=./static/1.pdf')
    await heading(page, '安装方法') // a document of the application's own
  })

  it('an opened notification leads to the fire messages of its team', async () => {
    const page = await newPhone()
    await page.addInitScript(() => {
      window.device = {
        push: {
          init() {},
          registrationID: async () => 'phone-1',
          onOpened: (open: (text: string) => void) => Object.assign(window, { openNotification: open }),
          clear() {},
        },
      }
    })
    await logIn(page)
    await page.waitForFunction(() => 'openNotification' in window)
    await page.evaluate(() => (window as unknown as { openNotification(text: string): void }).openNotification('{"type":4,"orgCode":"100002"}'))
    await expect.poll(() => page.url()).toContain('/menu/notice/noticefire/4')
    expect(await page.evaluate(() => localStorage.getItem('currentOrg'))).toBe('100002')
  })

  it('a new team and a new role are there at once, and the page stays', async () => {
    const page = await userPhone('13800000009')
    await page.reload()
    const stored = () => page.evaluate(() => localStorage.getItem('organs')! + localStorage.getItem('user'))
    await expect.poll(async () => { // until the phone listens
      await putInto('100002', 109, 'GENERAL')
      return stored()
    }).toContain('市第三人民医院保卫科')
    await putInto('100001', 109, 'MANAGER')
    await expect.poll(stored).toContain('"roles":["MANAGER"]')
    expect(page.url()).toContain('homeMain')
  })

  it('the platform may lie elsewhere than the application', async () => {
    const page = await newPhone()
    await page.goto(url.replace('localhost', '127.0.0.1'))
    const reply = await page.evaluate(async platform => (await fetch(`${platform}/platform/x`, { headers: { Dev: 'app' } })).json(), url)
    expect(reply.code).toBe(404)
  })

  it('no script runs but the application, and no form leaves it', async () => {
    const page = await newPhone()
    await page.goto(url)
    expect(await page.evaluate(() => {
      document.body.append(Object.assign(document.createElement('script'), { textContent: 'foreign = 1' }))
      return 'foreign' in window
    })).toBe(false)
    expect(await page.evaluate(() => new Promise((resolve) => {
      document.addEventListener('securitypolicyviolation', event => event.effectiveDirective === 'form-action' && resolve('refused'))
      const form = Object.assign(document.createElement('form'), { action: 'https://example.com' })
      document.body.append(form)
      form.submit()
    }))).toBe('refused')
  })
})
