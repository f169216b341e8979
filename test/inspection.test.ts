// Patrols: from a tag to its record, points, monthly checks and the register's account.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { addCamera, arrive, ask, breath, go, here, logIn, newPhone, refuse, rows, says, sheet, tap, url, useBrowser, watchRequests } from './browser.ts'

useBrowser()

/** A phone whose scanner reads what it is told: `tag(page, '{"id":1502}')`. */
async function patrolPhone(bid = 201) {
  const page = await newPhone()
  await addCamera(page)
  await page.addInitScript(() => {
    window.device = { ...window.device, scanner: { scan: async () => (window as unknown as { tag?: string }).tag } }
  })
  await logIn(page)
  await go(page, `/inspection/inspectiondetail/${bid}/A座`)
  return page
}
async function scan(page: Page, tag: string) {
  await page.evaluate(tag => Object.assign(window, { tag }), tag)
  await tap(page, '开始日常巡检')
  await sheet(page).getByText('扫码').or(sheet(page).filter({ hasText: '扫码' })).first().click()
}
const task = (page: Page, place: string) => here(page).locator('.task', { hasText: place }).first()
const confirm = (page: Page, name: string) => page.locator('.van-dialog:visible').getByRole('button', { name }).click()

it('a round: the tag, the findings, a photo with its time; the record is changed and deleted until it has been passed on', async () => {
  const page = await patrolPhone()
  const before = (await ask(page, '/platform/building/base/card/list?page=1&limit=1'))[0].dayDetail.completionRates
  const saved = watchRequests(page, '/record/day/add/risk')
  await scan(page, '{"id":1502}')
  await arrive(page, 'addDailyinspection')
  await here(page).getByRole('switch').first().click()
  await here(page).getByText('异常').waitFor()
  await here(page).getByLabel('处理情况').fill('压力不足，已更换')
  await here(page).getByLabel('添加照片').click()
  await tap(page, '保存') // waits for the photo on its way
  await says(page, '巡检记录保存成功')
  await arrive(page, 'inspectiondetail')
  expect(saved).toMatchObject([{
    bid: 201, pid: 1502, gather: '0', content: '压力不足，已更换', tagName: '消防设施', partDaystatus: 0, optiondicid: 302, pic: [{ flowNum: expect.any(String) }],
    option: [{ result: '0', optionid: 3020 }, { result: '1', optionid: 3021 }],
  }])
  await task(page, '地下一层车库B区').getByText('异常').waitFor() // without a pull
  expect((await ask(page, '/platform/building/base/card/list?page=1&limit=1'))[0].dayDetail.completionRates).toBeGreaterThan(before)

  await task(page, '地下一层车库B区').click()
  await here(page).getByText('压力不足，已更换').waitFor()
  await tap(page, '操作')
  await sheet(page).filter({ hasText: '编辑' }).click()
  await arrive(page, 'editdailyinspection')
  expect(await here(page).getByLabel('处理情况').inputValue()).toBe('压力不足，已更换')
  await here(page).getByLabel('照片1').click()
  await tap(page, '删除') // from the form only
  await arrive(page, 'editdailyinspection')
  await page.goBack() // unsaved: nothing has changed
  await here(page).getByLabel('照片1').waitFor()
  await breath(page)
  await tap(page, '操作')
  await sheet(page).filter({ hasText: '编辑' }).click()
  await here(page).getByRole('switch').first().click()
  await tap(page, '保存')
  await arrive(page, 'inspectiondetail')
  await task(page, '地下一层车库B区').getByText('正常').waitFor()
  await page.goForward()
  await arrive(page, 'showdailyinspection')
  await breath(page)
  await page.goForward()
  await arrive(page, 'editdailyinspection')
  await expect.poll(() => here(page).getByRole('switch').first().getAttribute('aria-checked')).toBe('true') // as it was saved
  await go(page, '/inspection/inspectiondetail/201/A座')

  await task(page, '地下一层车库B区').click()
  await tap(page, '操作')
  await sheet(page).filter({ hasText: '删除' }).click()
  await confirm(page, '确认')
  await arrive(page, 'inspectiondetail')
  await task(page, '地下一层车库B区').getByText('未巡检').waitFor()
})

it.each([
  ['a point without a task', '{"id":1503}', '任务未生成，无法进行巡检'],
  ['one whose task has expired', '{"id":1504}', '服务器异常'],
  ['one of another building', '{"id":1603}', '该点位属于其他建筑，请核对！'],
  ['a list for an id', '{"id":[1502]}', '非巡检点位！'],
  ['a foreign code', 'https://example.com/menu', '非巡检点位！'],
])('%s says so and leads back', async (_, tag, words) => {
  const page = await patrolPhone()
  await scan(page, tag)
  await page.getByText(words).waitFor()
  await confirm(page, '确认')
  await arrive(page, 'inspectiondetail')
})

/** A phone with the application's own scanner open; as a rule it has no camera. */
async function scanning(phone?: Page) {
  const page = phone ?? await newPhone()
  await logIn(page)
  await go(page, '/inspection/inspectiondetail/201/A座')
  await tap(page, '开始日常巡检')
  await sheet(page).filter({ hasText: '扫码' }).click()
  await page.getByRole('dialog', { name: '扫码' }).waitFor()
  return page
}

it('without a camera a picture of the tag will do; on a line too bad for the reader the scanner says so', async () => {
  const [, code = ''] = /base64,([^"]+)/.exec(await (await fetch(`${url}/demo/tags`)).text()) ?? []
  const picture = { name: 'tag.png', mimeType: 'image/png', buffer: Buffer.from(code, 'base64') }
  const page = await scanning()
  await page.locator('.viewfinder input').setInputFiles(picture)
  await arrive(page, 'addDailyinspection')

  await page.context().route(/\.wasm$/, route => route.abort())
  await page.goBack()
  await tap(page, '重新扫描')
  await page.locator('.viewfinder input').setInputFiles(picture)
  await page.getByText('服务连接出错，请稍后再试！').waitFor()
  await confirm(page, '确认')
  await arrive(page, 'inspectiondetail')
})

it('the scanner lights a dark shaft and changes the camera, where there is a light and another camera', async () => {
  const page = await newPhone()
  await page.addInitScript(() => {
    const cameras = ['back', 'front']
    const canvas = document.createElement('canvas')
    const context = canvas.getContext('2d')!
    setInterval(() => context.fillRect(0, 0, 9, 9), 50)
    async function getUserMedia({ video: { deviceId } }: { video: { deviceId?: { exact: string } } }) {
      const id = deviceId?.exact ?? 'back'
      const stream = canvas.captureStream()
      Object.assign(stream.getVideoTracks()[0]!, {
        getCapabilities: () => ({ torch: id === 'back' }), getSettings: () => ({ deviceId: id }),
        applyConstraints: async ({ advanced: [{ torch }] }: { advanced: [{ torch: boolean }] }) => document.title = torch ? 'light' : 'dark',
      })
      return stream
    }
    Object.defineProperty(navigator, 'mediaDevices', { value: { getUserMedia, enumerateDevices: async () => cameras.map(deviceId => ({ kind: 'videoinput', deviceId })) } })
  })
  await scanning(page)
  const light = page.getByRole('button', { name: '照明' })
  for (const [pressed, title] of [['true', 'light'], ['false', 'dark'], ['true', 'light']] as const) {
    await light.click()
    await expect.poll(() => light.getAttribute('aria-pressed')).toBe(pressed)
    expect(await page.title()).toBe(title)
  }
  await tap(page, '换镜头')
  await light.waitFor({ state: 'hidden' })
  await tap(page, '换镜头')
  await light.waitFor()
  expect(await light.getAttribute('aria-pressed')).toBe('false')
})

it('Back closes the camera and the page that opened it, and no other', async () => {
  const page = await scanning()
  await page.goBack()
  await page.getByRole('dialog', { name: '扫码' }).waitFor({ state: 'detached' })
  await breath(page)
  expect(page.url()).toContain('inspectiondetail')
})

it('the scanner goes with its page when another one opens', async () => {
  const page = await scanning()
  await go(page, '/fire/firelist')
  await page.getByRole('dialog', { name: '扫码' }).waitFor({ state: 'detached' })
  await breath(page)
  expect(page.url()).toContain('firelist')
  await page.goBack()
  await page.getByRole('button', { name: '重新扫描' }).waitFor()
})

it('NFC reads one tag at a time, and the next one however the one before ended', async () => {
  const page = await newPhone()
  await page.addInitScript(() => {
    const nfc = { unavailable: async () => undefined, openSettings: async () => false, listen: async (read: unknown) => {
      Object.assign(window, { touch: read })
      return () => Object.assign(window, { touch: () => {} })
    } }
    window.device = { ...window.device, nfc }
  })
  const touch = (tag?: string) => page.evaluate(tag => void (window as unknown as { touch(tag?: string): void }).touch(tag), tag)
  await logIn(page)
  await go(page, '/inspection/inspectiondetail/201/A座')
  await tap(page, '开始日常巡检')
  await sheet(page).filter({ hasText: 'NFC' }).click()
  await arrive(page, 'nfcread')
  await page.waitForFunction(() => 'touch' in window)
  for (const [tag, words, answer] of [[undefined, '非巡检点位！', '确认'], ['{"id":1603}', '该点位属于其他建筑，请核对！', '确认'], ['{"id":9901}', '发现新的巡检点位，是否新增点位？', '取消']] as const) {
    await touch(tag)
    await page.getByText(words).waitFor()
    await touch('{"id":1502}') // too early
    await confirm(page, answer)
    await page.getByText(words).waitFor({ state: 'hidden' })
    expect(page.url()).toContain('nfcread')
  }
  await touch('{"id":1502}')
  await arrive(page, 'addDailyinspection')
  await page.goBack()
  await arrive(page, 'nfcread')
  await breath(page)
  await touch('{"id":1507}') // it listens again
  await arrive(page, 'addDailyinspection')
})

it('a tag that nobody has registered becomes a point, whose own code starts a patrol; a correction of the place changes only the place', async () => {
  const page = await patrolPhone()
  const bound = watchRequests(page, '/point/bind')
  await scan(page, '{"id":9902}')
  await confirm(page, '确认')
  await arrive(page, 'positiondetail')
  await tap(page, '保存')
  await says(page, '必填项不完整！')
  for (const [field, choice] of [['巡查项目', '安全疏散'], ['巡查部位', '安全出口'], ['巡检频次', '每日一次']] as const) {
    await here(page).getByText(field, { exact: true }).click()
    await page.locator('.van-picker-column__item', { hasText: choice }).click()
    await page.waitForTimeout(300)
    await page.getByRole('button', { name: '确认' }).locator('visible=true').last().click()
    await breath(page)
  }
  await here(page).getByPlaceholder('请输入具体位置').fill('5层东侧')
  await tap(page, '保存')
  await says(page, '保存成功！')
  expect(bound).toMatchObject([{ pid: 9902, name: '安全疏散', optionval: '安全出口', cycle: 0, tagid: 2, optiondicid: 305, place: '5层东侧' }])

  await tap(page, '编辑')
  await here(page).getByPlaceholder('请输入具体位置').fill('5层西侧')
  await tap(page, '保存')
  await says(page, '保存成功！')
  expect(bound[1]).toEqual({ ...bound[0], place: '5层西侧' })

  await go(page, '/inspection/inspectiondetail/201/A座')
  await scan(page, '{"id":9902}')
  await arrive(page, 'addDailyinspection')
  await here(page).getByText('5层西侧').waitFor()
})

it('a monthly check is saved with its people, and an edit of one text changes only that', async () => {
  const page = await patrolPhone()
  await here(page).getByText('防火检查', { exact: true }).click()
  await here(page).getByText('未巡检').last().click()
  await arrive(page, 'addmonthlyinspection')
  await here(page).getByLabel('巡检部位（部门）').fill('地下车库')
  await tap(page, '保存')
  await says(page, '请输入检查实施部门')
  await here(page).getByLabel('检查实施部门').fill('安全管理部')
  await here(page).getByLabel('添加人员').click()
  await arrive(page, 'inspectionChooseMem')
  await rows(page).filter({ hasText: '王强' }).first().click()
  await rows(page).filter({ hasText: '张伟' }).first().click()
  await tap(page, '完成')
  await arrive(page, 'addmonthlyinspection')
  const added = watchRequests(page, '/month/add')
  await tap(page, '保存')
  await arrive(page, 'inspectiondetail')
  expect(added).toMatchObject([{ checkPart: '地下车库', attend: [{ attend: '王强', attendId: 103 }, { attend: '张伟', attendId: 101 }] }])

  await here(page).locator('.check').first().getByText('已巡检').waitFor()
  await here(page).locator('.check').first().click()
  await tap(page, '操作')
  await sheet(page).filter({ hasText: '编辑' }).click()
  const edited = watchRequests(page, '/month/edit')
  await here(page).getByText('巡检时间').click()
  await tap(page, '确认') // as it stands
  await here(page).getByLabel('发现的问题').fill('灯不亮')
  await tap(page, '保存')
  await arrive(page, 'inspectiondetail')
  const { endTime: _, ...rest } = added[0] as unknown as Record<string, unknown>
  expect(edited).toEqual([{ ...rest, monthId: expect.anything(), question: '灯不亮' }])
})

it('an account of the register is bound and released; a wrong password keeps what was typed', async () => {
  const page = await patrolPhone()
  await tap(page, '设置')
  await here(page).getByText('未绑定').click()
  await here(page).getByPlaceholder('户籍化帐号').fill('binjiang-a')
  await here(page).getByPlaceholder('密码').fill('wrong')
  await tap(page, '绑定')
  await says(page, '户籍化账号或密码错误！')
  expect(await here(page).getByPlaceholder('密码').inputValue()).toBe('wrong')
  await here(page).getByPlaceholder('密码').fill('demo1234')
  await tap(page, '绑定')
  await arrive(page, 'settings')
  await here(page).getByText('binjiang-a').click()
  await arrive(page, 'censusregister')
  await tap(page, '更换户籍化帐号')
  await here(page).getByPlaceholder('户籍化帐号').fill('binjiang-b')
  await here(page).getByPlaceholder('密码').fill('demo1234')
  await tap(page, '绑定')
  await arrive(page, 'censusregister')
  await here(page).getByText('binjiang-b').waitFor()
  await page.reload()
  await here(page).getByText('binjiang-b').waitFor()
  await tap(page, '解绑户籍化账号')
  await here(page).getByText('未绑定').waitFor()

  await refuse(page, '/build/account')
  await page.reload()
  await here(page).getByText('--').waitFor() // nobody knows
})
