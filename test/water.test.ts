import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { arrive, ask, breath, cameraPhone, cause, go, heading, here, logIn, lose, newPhone, pullUp, refuse, says, settled, tab, tap, useBrowser, watchRequests } from './browser.ts'

useBrowser()

async function phone({ guided = true } = {}) {
  const page = await newPhone()
  if (guided) await page.addInitScript(() => Object.assign(localStorage, { isFirstImg: 'no', isFirstImgCock: 'no', isFirstList: 'no', isFirstListCock: 'no' }))
  await logIn(page)
  return page
}
const cards = (page: Page) => here(page).locator('.point-card').locator('visible=true')
const reads = (page: Page, text: string | RegExp) => here(page).getByText(text).locator('visible=true').first().waitFor()
const change = (pid: string, value: number) => cause('water', { bid: 201, pid, value })
/** The platform answers this call with these data. */
const answer = (page: Page, path: string, data: unknown) => page.route(`**${path}*`, route => route.fulfill({ json: { code: 200, msg: '', data } }))

it('the points of a building in five lists, found again as they were left', async () => {
  const page = await phone()
  const sent: string[] = []
  page.on('request', request => request.url().includes('/platform/water/') && sent.push(new URL(request.url()).pathname.split('/').slice(3).join('/')))
  await page.getByText('自动喷水灭火').click()
  await here(page).getByText('滨江商务中心A座').click()
  await tap(page, '列表')
  await expect.poll(() => cards(page).count()).toBe(10)
  const first = ['press/timelys', 'stream/timelys', 'pump/timelys', 'base/list', 'temperature/timelys', 'build/device/list']
  expect(sent).toEqual(first)

  await tab(page, '压力')
  await pullUp(page)
  await expect.poll(() => cards(page).count()).toBe(15)
  await here(page).getByPlaceholder('根据点位号').locator('visible=true').fill('末端')
  await page.keyboard.press('Enter')
  await expect.poll(() => cards(page).count()).toBe(10)
  await pullUp(page)
  await expect.poll(() => cards(page).count()).toBe(12)
  const before = sent.length
  await cards(page).filter({ hasText: '离线' }).first().click()
  await arrive(page, 'pressDetail')
  await reads(page, '离线')
  await page.goBack()
  await expect.poll(() => cards(page).count()).toBe(12)
  expect(sent.slice(before).filter(path => first.includes(path))).toEqual([])

  await tab(page, '水温')
  await cards(page).first().click()
  await heading(page, '温度记录')
  await reads(page, '温度(℃)')
})

it('the phone\'s own signs are light on the drawing and dark on the list, also after a way back', async () => {
  const page = await phone()
  await page.addInitScript(() => {
    window.device = { ...window.device, statusbar: { set: (_: string, signs: string) => { document.body.dataset.signs = signs } } }
  })
  await page.reload()
  const signs = (kind: string) => expect.poll(() => page.evaluate(() => document.body.dataset.signs)).toBe(kind)
  await go(page, '/watersysterm/watersysterminfo/201/A座')
  await signs('light')
  await tap(page, '列表')
  await signs('dark')
  await tap(page, '图像')
  await go(page, '/hydrant/hydrantMap')
  await signs('dark')
  await page.goBack()
  await signs('light')
})

it('a message leads to the gauges; opened by address, all kinds of records stand there', async () => {
  const page = await phone()
  await go(page, '/menu/notice/noticewatersystem/13')
  await tap(page, /^查看详情/)
  await tap(page, '列表')
  await reads(page, 'MPa')

  const kinds: [type: number, pid: string, title: string, head: RegExp][] = [
    [1, '201-2-01', '操作记录', /状态\s*电流\s*时间/], [2, '201-2-13', '压力值记录', /压力值\(MPa\)\s*时间/], [3, '201-2-29', '流量值记录', /流量值\(m³\/h\)\s*时间/],
    [4, '201-2-27', '液位记录', /液位\(m\)\s*时间/], [5, '201-2-30', '温度记录', /温度\(℃\)\s*时间/],
  ]
  for (const [type, pid, title, head] of kinds) {
    await go(page, `/fireCockSystem/fireCockHandler/201/${type}?pid=${pid}`)
    await heading(page, title)
    await expect.poll(() => here(page).locator('.record').count()).toBe(11)
    expect(await here(page).locator('.record').first().innerText()).toMatch(head)
  }
  await go(page, '/fireCockSystem/fireCockHandler/201/2')
  await heading(page, '消火栓系统')
})

it('drawing, lists and page of a point agree, also when it reads something else', async () => {
  const page = await phone()
  await change('201-2-25', 1.55)
  await go(page, '/fireCockSystem/fireCockSystemInfo/201/A')
  await tap(page, /消火栓主管网压力\s*1.55MPa/)
  await page.locator('.device').filter({ hasText: '1.55' }).click()
  await arrive(page, 'fireCockPressDetail')
  await reads(page, '1.55')
  await reads(page, '过高')
  await page.goBack()
  await expect.poll(() => page.locator('.device:visible').count()).toBe(0)
  await tap(page, '列表')
  await tab(page, '压力')
  await pullUp(page)
  await cards(page).filter({ hasText: '201-2-25' }).filter({ hasText: '1.55' }).filter({ hasText: '过高' }).waitFor()
})

it('the drawing says nothing before its answer, and the devices of one kind never stand for another', async () => {
  const page = await phone()
  const devices = page.locator('.device:visible')
  await refuse(page, '/build/device/list', '服务繁忙', 1)
  await go(page, '/watersysterm/watersysterminfo/202/B')
  await says(page, '服务繁忙')
  expect(await here(page).getByText('无设备').count()).toBe(0)
  await tap(page, /喷淋末端压力\s*--/)
  await tap(page, /喷淋末端压力\s*[\d.]+MPa/)
  await devices.first().waitFor()
  await breath(page)
  await page.mouse.click(200, 60)
  await settled(page)
  await page.route('**/press/timelys*', () => {}) // the answer stays away
  await breath(page)
  await tap(page, /喷淋主管网压力\s*[\d.]+MPa/)
  await page.locator('.devices .waiting').waitFor()
  expect(await devices.count()).toBe(0)

  await go(page, '/watersysterm/watersysterminfo/206/D')
  await expect.poll(() => here(page).getByText('无设备').count()).toBe(4)
})

it('each system shows its guides once', async () => {
  const page = await phone({ guided: false })
  await go(page, '/watersysterm/watersysterminfo/201/A')
  await tap(page, /^点击图中/)
  expect(await page.evaluate(() => localStorage.isFirstImg)).toBeUndefined()
  await breath(page)
  await tap(page, /^点击右上角/)
  await tap(page, '列表')
  await tap(page, /^点击任一/)
  expect(await page.evaluate(() => [localStorage.isFirstImg, localStorage.isFirstList, localStorage.isFirstImgCock])).toEqual(['no', 'no', undefined])
  await tap(page, '图像')
  expect(await here(page).locator('.guide').count()).toBe(0)
})

it('readings are rated by their thresholds, in whatever order the answers come', async () => {
  const page = await phone()
  const figures: [screen: string, data: object, reading: string, state: RegExp, color: string, numbers: string[], range: RegExp][] = [
    ['fireCockPressDetail', { value: 1500, minval: '200', maxval: '1200', unit: 1000, statusval: '过高' }, '1.5MPa', /过高/, 'rgb(255, 184, 92)', ['0', '2.5', '0.2', '1.2'], /0.2MPa ~ 1.2MPa/],
    ['fireCockPressDetail', { value: '900', minval: 200, maxval: '1000', unit: 1000, statusval: '正常' }, '0.9MPa', /正常/, 'rgb(93, 234, 145)', ['0', '2.5', '0.2', '1'], /0.2MPa ~ 1MPa/],
    ['fireCockPressDetail', { value: 0, maxval: 1200 }, '--MPa', /--/, 'rgb(169, 169, 169)', ['0', '2.5'], /--MPa ~ --MPa/],
    [
      'waterlevelgauge', { value: 130, minval: 30, maxval: 120, statusval: '过高', logtime: '2024-05-12 14:30:00' },
      '130m³/h', /过高/, 'rgb(255, 184, 92)', ['0', '300', '30', '120'], /30m³\/h ~ 120m³\/h/,
    ],
    ['liquidDetail', { value: 2500, minval: 1000, maxval: 4000, unit: 1000, logtime: '2024-05-12 14:30:00' }, '2.5m', /液位正常/, 'rgb(93, 234, 145)', ['1', '4'], /1m ~ 4m/],
    ['fireCockLiquidDetail', { unit: 1000 }, '0m', /--/, 'rgb(185, 191, 197)', ['--', '--'], /--m ~ --m/],
  ]
  for (const [i, [screen, data, reading, state, color, numbers, range]] of figures.entries()) {
    let release!: () => void
    const late = new Promise<void>(resolve => release = resolve)
    await page.route('**/base/device/detail*', async (route) => {
      await late
      await route.fulfill({ json: { code: 200, msg: '', data } })
    })
    await go(page, `/${screen.startsWith('fire') ? 'fireCockSystem' : 'watersysterm'}/${screen}/201/${i}`)
    await tap(page, '记录')
    release()
    await expect.poll(() => here(page).locator('.range').innerText()).toMatch(range)
    await tap(page, '监控')
    expect(await here(page).locator('.figure b').innerText()).toBe(reading)
    const pill = here(page).locator('.state-pill')
    expect(await pill.innerText()).toMatch(state)
    expect(await pill.evaluate(pill => getComputedStyle(pill).backgroundColor)).toBe(color)
    expect((await here(page).locator('.gauge text, .band span').allTextContents()).sort()).toEqual(numbers.sort())
    await page.unroute('**/base/device/detail*')
  }
})

it('a pump starts once for each confirmed question, or says why it does not', async () => {
  const page = await phone()
  const starts = watchRequests(page, '/remote/start')
  const question = /远程启泵后无法远程关闭水泵/
  await go(page, '/fireCockSystem/fireCockPumpDetail/201/201-2-01')
  await reads(page, '停止')
  await tap(page, '远程启泵', 2)
  await page.getByText(question).waitFor()
  await breath(page)
  await tap(page, '取消')
  await breath(page)
  expect(starts).toEqual([])
  await tap(page, '远程启泵')
  await breath(page)
  await tap(page, '确认', 2)
  await says(page, '启泵成功！')
  expect(starts).toEqual([{ bid: '201', pointid: '201-2-01' }])

  await page.goBack()
  await go(page, '/fireCockSystem/fireCockPumpDetail/201/201-2-01?again')
  await reads(page, '启动')
  await tap(page, '记录')
  expect(await here(page).locator('.records p').first().innerText()).toMatch(/启动\s*[\d.]+A/)
  await tap(page, '查看更多')
  await heading(page, '操作记录')

  for (const [pid, why] of [['201-2-04', '手动状态'], ['201-2-05', '未上电']]) {
    await go(page, `/fireCockSystem/fireCockPumpDetail/201/${pid}`)
    await tap(page, '远程启泵')
    await breath(page)
    await tap(page, '确认')
    await page.getByRole('status').getByText(why!).waitFor()
  }
})

it('a point has the photo that was saved, and loses the one that was looked at', async () => {
  const page = await cameraPhone()
  const photos = here(page).getByRole('button', { name: /^照片\d/ })
  const pid = '201-2-13'
  const take = async () => {
    await tap(page, '添加照片')
    await breath(page)
    await tap(page, '拍照')
  }
  const open = () => go(page, `/fireCockSystem/fireCockPressDetail/201/${pid}`)
  await open()
  await refuse(page, '/image/save', '服务繁忙', 1)
  const saved = watchRequests(page, '/image/save')
  await take()
  await says(page, '照片上传失败：服务繁忙')
  await page.goBack()
  await arrive(page, '/menu/home')
  await open() // it waits there
  await lose(page, '/image/save')
  await tap(page, '重新上传')
  await photos.waitFor()
  expect(await here(page).getByLabel('重新上传').count()).toBe(0)
  expect(saved.at(-1)!.file).toMatchObject([{ moduleTag: 0 }])
  await page.reload()
  await photos.click()
  await breath(page)
  await tap(page, '删除照片')
  await breath(page)
  await tap(page, '确认')
  await says(page, '删除成功')
  await here(page).getByRole('button', { name: '添加照片' }).waitFor()
  expect((await ask(page, `/platform/water/base/device/detail?bid=201&pointid=${pid}`)).file).toEqual([])

  await answer(page, '/base/device/detail', { file: [{ path: '/demo/media/panel.svg', attachId: 1 }, { path: '/demo/media/leak.svg', attachId: 2 }] })
  await answer(page, '/image/delete', null)
  const gone = watchRequests(page, '/image/delete')
  await page.reload()
  await photos.nth(1).click()
  await breath(page)
  await tap(page, '删除照片')
  await breath(page)
  await answer(page, '/base/device/detail', { file: [{ path: '/demo/media/panel.svg', attachId: 1 }] })
  await tap(page, '确认')
  await expect.poll(() => photos.count()).toBe(1)
  expect(gone).toEqual([{ pointId: pid, attachId: 2 }])
})
