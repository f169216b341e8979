import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { arrive, breath, cause, go, heading, here, holdUp, pullDown, refuse, rows, says, sheet, tab, tap, tapLate, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

const cards = (page: Page) => here(page).locator('.point-card').locator('visible=true')
const circuits = (page: Page) => here(page).locator('.circuit')
const box = '/electricalbox/electricalboxlinelist/201/201-2001/A座'
const lines = (page: Page) => here(page).locator('.lines').innerText()

it('from the building to a circuit, which is switched once and tells so later', async () => {
  const page = await userPhone()
  await go(page, '/electricalbox/electricalboxbuildinglist')
  await rows(page).first().click()
  await expect.poll(() => cards(page).count()).toBe(30)
  await cards(page).first().click()
  await expect.poll(() => circuits(page).count()).toBe(30)

  const sent = watchRequests(page, '/point/onOff')
  const first = circuits(page).first()
  await first.getByRole('button', { name: '断开' }).click()
  await page.getByText('您确认要断开该线路吗？!').waitFor()
  await breath(page)
  await tap(page, '取消')
  await breath(page)
  await first.getByRole('button', { name: '断开' }).click()
  await breath(page)
  await tap(page, '确认', 2)
  await says(page, '操作成功！设备实时状态有延迟，请稍后查看！')
  expect(sent).toEqual([{ bid: 201, id: '201-2001-1', controltype: 0, onOff: 0 }])
  expect(await first.innerText()).toContain('已通')
  await page.waitForTimeout(4000)
  await pullDown(page)
  await expect.poll(() => first.innerText()).toMatch(/已断[^]*功率: 0W/)

  await first.getByRole('button', { name: /^照明1路 / }).click()
  await heading(page, '照明1路')
  await expect.poll(() => lines(page)).toMatch(/开关状态\s+关[^]*电流A\s+0A/)
  await tap(page, '操作')
  await sheet(page).filter({ hasText: '开' }).click()
  await says(page, '操作成功！设备实时状态有延迟，请稍后查看！')
  expect(sent[1]).toMatchObject({ onOff: 1 })
  await expect.poll(() => lines(page)).toMatch(/开关状态\s+开/)
})

it('a tap switches the circuit that it was meant for, and a slow box holds up no other one', async () => {
  const page = await userPhone()
  await go(page, box)
  const names = here(page).locator('.circuit .open b')
  const question = page.getByText('您确认要').locator('visible=true')
  await expect.poll(() => names.count()).toBe(30)
  const answered = await holdUp(page, '/electricBox/point/list')
  await here(page).getByPlaceholder('搜索').fill('插座')
  await page.keyboard.press('Enter')
  const tapped = await tapLate(page, circuits(page).first().locator('.switch'))
  answered()
  await tapped()
  await expect.poll(() => names.first().innerText()).toBe('插座1路')
  await breath(page)
  expect(await question.count()).toBe(0)

  await breath(page)
  const sent = watchRequests(page, '/point/onOff')
  const done = await holdUp(page, '/point/onOff')
  for (const at of [0, 1]) {
    await circuits(page).nth(at).locator('.switch').click()
    await question.waitFor()
    await breath(page)
    await tap(page, '确认')
    await question.waitFor({ state: 'detached' })
  }
  await expect.poll(() => sent.length).toBe(2)
  expect(await circuits(page).locator('.switch:disabled').count()).toBe(2)
  done()
  await expect.poll(() => circuits(page).locator('.switch:disabled').count()).toBe(0)
})

it('a circuit that is offline says why it is not switched', async () => {
  const page = await userPhone()
  await go(page, '/electricalbox/electricalboxdetail/201/201-2001-4/热水器')
  await expect.poll(() => lines(page)).toMatch(/通讯状态\s+离线/)
  await tap(page, '操作')
  await sheet(page).filter({ hasText: '关' }).click()
  await says(page, '线路已离线，无法操作！')
})

it('a box that tells no state isn\'t called normal', async () => {
  const page = await userPhone()
  const data = [{ hid: 1, devStatus: 0, devStatusInfo: '线路故障' }, { hid: 2, devStatus: 1 }, { hid: 3, devStatus: null }, { hid: 4 }]
  await page.route('**/electricBox/list*', route => route.fulfill({ json: { code: 200, data } }))
  await go(page, '/electricalbox/electricalboxdevicelist/201/A座')
  await expect.poll(() => cards(page).locator('.dot-word').allInnerTexts()).toEqual(['线路故障', '正常', '--', '--'])
})

it('name and limits of a circuit: only what is saved stays', async () => {
  const page = await userPhone()
  await go(page, box)
  const edit = async () => {
    await circuits(page).nth(1).getByRole('button', { name: '编辑线路' }).click()
    await page.getByText('编辑线路', { exact: true }).waitFor()
    await breath(page)
  }
  const field = (name: string) => page.getByPlaceholder(`请输入${name}`)
  const sent = watchRequests(page, '/point/update')
  await edit()
  expect([await field('最大功率(W)').inputValue(), await field('最大电流(A)').inputValue()]).toEqual(['3500', '16'])
  await field('线路名称').fill('没有保存')
  await tap(page, '取消')
  await field('线路名称').waitFor({ state: 'detached' })
  expect(await circuits(page).nth(1).innerText()).toMatch(/^插座1路/)

  await edit()
  expect(await field('线路名称').inputValue()).toBe('插座1路')
  await field('最大功率(W)').fill('')
  await field('最大电流(A)').fill('')
  await tap(page, '确定')
  await says(page, '请填写最大功率')
  await field('最大功率(W)').fill('0')
  await tap(page, '确定')
  await says(page, '请填写最大电流')
  await field('最大电流(A)').fill('多')
  await tap(page, '确定')
  await says(page, '最大功率和最大电流应为数字！')
  await field('最大电流(A)').fill('20')
  await field('线路名称').fill('会议室插座')
  await tap(page, '确定')
  await expect.poll(() => circuits(page).nth(1).innerText()).toMatch(/^会议室插座/)
  expect(sent.at(-1)).toEqual({ bid: 201, hid: '201-2001', pointid: '201-2001-2', comment: '会议室插座', maxPower: '0', maxCurrent: '20' })
})

it('the charts of a circuit follow its history, and say why there are none', async () => {
  const page = await userPhone()
  const answer = (data: object) => page.route('**/electricBox/point/history*', route => route.fulfill({ json: { code: 200, data } }), { times: 1 })
  await answer({ devtype: '2016', logtimeList: ['2024-05-03 08:00:00', '2024-05-03 08:05:00'], pressAList: [], pressBList: [1, 2], currentAList: [1, '2'], temperatureAList: [-3, 4] })
  await go(page, '/electricalbox/electricalboxdetail/201/201-2001-1/照明')
  const charts = here(page).locator('section.card')
  await expect.poll(() => charts.allInnerTexts().then(texts => texts.slice(1).map(text => text.includes('暂无数据')))).toEqual([true, false, false, true, true])
  await expect.poll(() => charts.nth(3).innerText()).toMatch(/-\d+℃[^]*08:00[^]*温度N[^]*更新时间:2024-05-03 08:05:00/)

  await refuse(page, '/electricBox/point/history', '历史服务忙', 1)
  await go(page, '/electricalbox/electricalboxdetail/201/201-2002-1/照明')
  await here(page).getByText('历史服务忙').waitFor()
  await tap(page, /重新加载/)
  await expect.poll(() => charts.count()).toBe(6)
})

it('a monitor is the one that its address names, after a reload, too', async () => {
  const page = await userPhone()
  await go(page, '/electricalsafety/extinction/201/A座')
  await expect.poll(() => cards(page).count()).toBe(10)
  const first = cards(page).first()
  const [place] = (await first.innerText()).split('\n')
  await first.click()
  await expect.poll(() => here(page).locator('h2').first().innerText()).toBe(place)
  expect(await lines(page)).toContain('电压C：')
  await expect.poll(() => here(page).locator('.chart-legend').first().innerText()).toMatch(/温度A\s*温度B\s*温度C\s*温度N/)
  expect(await page.evaluate(() => localStorage.genre)).toBe('1')

  await page.evaluate(() => Object.assign(localStorage, { buildpointid: '201-1005', genre: '0' })) // a second window
  await page.reload()
  await expect.poll(() => here(page).locator('h2').first().innerText()).toBe(place)
  await expect.poll(() => here(page).locator('.chart-legend').first().innerText()).toContain('温度N')

  await page.goBack()
  await cards(page).filter({ hasText: '201-1009' }).click()
  await expect.poll(() => lines(page)).toMatch(/温度B：\s+[\d.]+℃\s+温度C：\s+--℃/) // what isn't told is no 0

  await go(page, '/electricalsafety/deviceinfo/201/1/201-1001')
  await heading(page, '电气火灾监控')
})

it('a warm cable: the row, its message, the readings and the photos', async () => {
  const page = await userPhone()
  await cause('sensor', { bid: 203, pid: '203-1003', ta: 88 })
  await go(page, '/electricalsafety/extinction/203/星河购物广场')
  await tab(page, '故障电弧')
  await expect.poll(() => cards(page).first().innerText()).toContain('温度报警')

  await go(page, '/menu/notice/noticegroup')
  await page.getByText('电气安全').first().click()
  await here(page).locator('.message, .card').filter({ hasText: '88℃' }).first().getByText('查看详情').click()
  await arrive(page, '/deviceinfo/203/')
  await expect.poll(() => lines(page)).toMatch(/报警状态：\s+温度报警[^]*温度A：\s+88℃[^]*电弧数：/)
  await here(page).getByRole('button', { name: '照片3' }).click()
  await heading(page, '3/5')
  await page.goBack()
  await heading(page, '设备信息')
})
