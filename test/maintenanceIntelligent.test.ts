// Intelligent maintenance: a plan, a job that works it off, and what it leaves.
import type { Page, Route } from 'playwright-core'
import { expect, it } from 'vitest'
import { arrive, ask, breath, cameraPhone, go, here, holdUp, refuse, rows, says, settled, tap, url, useBrowser, watchRequests } from './browser.ts'

useBrowser()

const card = (page: Page, name: string) => here(page).locator('.maintained', { hasText: name })
const option = (page: Page, name: string) => here(page).locator('.option', { hasText: name }).first()
const box = (page: Page, name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true }).click()

async function openList(number?: string) {
  const page = await cameraPhone(number)
  await go(page, '/maintenance/maintenancelist')
  await card(page, '城东中学教学楼').or(card(page, '滨江商务中心A座')).first().waitFor()
  return page
}

it('a job: started with a colleague, results with a fault, ended; every way back leads to the list', async () => {
  const page = await openList()
  await card(page, '城东中学教学楼').click()
  await tap(page, '开始维保')
  await arrive(page, 'startMaintenance')
  await here(page).getByLabel('添加人员').click()
  for (const row of [0, 1]) await rows(page).nth(row).click()
  await tap(page, '确定')
  await arrive(page, 'startMaintenance')
  await settled(page)
  const started = watchRequests(page, '/startIM')
  await here(page).getByLabel(/^移除/).nth(1).click() // and no more than that
  await expect.poll(() => here(page).getByLabel(/^移除/).count()).toBe(2)
  await tap(page, '开始维保')
  await arrive(page, 'doMaintenance')
  expect(started).toMatchObject([{ bid: 205, auto: 1, personnels: [{ userid: 101, username: '张伟', orgcode: '100001' }, { userid: expect.any(Number) }] }])

  const saved = watchRequests(page, '/set/appearances')
  const first = option(page, '外观检查')
  await first.getByRole('button', { name: '故障' }).click()
  await tap(page, '水泵房')
  await says(page, '请完善故障项的描述信息')
  await first.getByPlaceholder('此项为必填').fill('指示灯不亮')
  await first.getByLabel('添加照片').click()
  await tap(page, '水泵房') // waits for the photo on its way
  await option(page, '水泵房').waitFor()
  expect(saved).toMatchObject([{ bid: 205, options: [{ status: 1, faultdesc: '指示灯不亮', pictures: [{ url: expect.stringContaining('http'), moduleTag: 0 }] }] }])

  const letGo = await holdUp(page, '/wb/type')
  await tap(page, '楼层') // asks whether the job still runs: an answer after its end is no news
  await tap(page, '结束维保')
  await box(page, '继续维保')
  await breath(page)
  await tap(page, '结束维保')
  await box(page, '结束维保')
  await arrive(page, 'maintenancelist')
  letGo()
  await card(page, '城东中学教学楼').getByText('正常').waitFor()
  await breath(page)
  expect(await page.getByRole('dialog').count()).toBe(0)
  expect((await ask(page, '/platform/maintenance/imstart/record/list?bid=205&page=1&limit=1&time='))[0].orgname).toBe('滨江园区安全管理部')
})

it('no way out loses a result: it waits on the phone until a save is through', async () => {
  const page = await openList()
  await card(page, '高新区科技孵化园').click()
  await arrive(page, 'doMaintenance')
  await here(page).getByText('消防联动控制系统', { exact: true }).click()
  const open = option(page, '联动控制系统外观检查')
  await open.getByRole('button', { name: '无此项' }).click()
  await refuse(page, '/set/appearances', '没有信号', 1)
  await tap(page, '楼层')
  await says(page, '没有信号')
  await open.getByRole('button', { name: '无此项', pressed: true }).waitFor() // the checklist stays
  let arrived = false
  await page.route('**/upload/image*', async (route) => {
    await page.waitForURL(address => address.hash.includes('maintenancelist'))
    await route.continue()
    arrived = true
  })
  const sent = page.waitForRequest('**/upload/image*')
  await open.getByLabel('添加照片').click()
  await sent
  await page.goBack()
  await arrive(page, 'maintenancelist')
  await expect.poll(() => arrived).toBe(true)
  await breath(page)
  await page.reload()
  await card(page, '高新区科技孵化园').click()
  const saved = watchRequests(page, '/set/appearances')
  await option(page, '外观检查').waitFor()
  await tap(page, '楼层')
  await expect.poll(() => saved).toMatchObject([{ options: [{ status: 2, pictures: [{ moduleTag: 0 }] }] }])
})

it('a photo that is still on its way when the checklist is opened again goes with what is noted there', async () => {
  const page = await openList()
  const first = () => option(page, '控制室火灾自动报警系统外观检查')
  const saved = watchRequests(page, '/set/appearances')
  /** Takes a photo, goes back before it has arrived, and opens the checklist again. */
  async function hurry() {
    const letGo = await holdUp(page, '/upload/image')
    const sent = page.waitForRequest('**/upload/image*')
    await first().getByLabel('添加照片').click()
    await sent
    await page.goBack()
    await arrive(page, 'maintenancelist')
    await settled(page)
    await card(page, '高新区科技孵化园').click()
    await first().waitFor()
    return letGo
  }
  await card(page, '高新区科技孵化园').click()
  const letFirst = await hurry()
  await tap(page, '水泵房')
  await breath(page)
  expect(saved).toEqual([])
  letFirst()
  await option(page, '水泵房').waitFor()
  expect(saved).toMatchObject([{ options: [{ pictures: [{ moduleTag: 0 }] }] }])

  await tap(page, '消控室')
  const letSecond = await hurry()
  letSecond()
  await first().getByLabel('照片2', { exact: true }).waitFor()
  await first().getByRole('button', { name: '无此项' }).click()
  await tap(page, '水泵房')
  await option(page, '水泵房').waitFor()
  expect(saved[1]).toMatchObject({ options: [{ status: 2, pictures: [{}, {}] }] })

  // A notification opens a second checklist over the first one, whose photo must not bring back what the option was then.
  await tap(page, '消控室')
  const letThird = await holdUp(page, '/upload/image')
  const sent = page.waitForRequest('**/upload/image*')
  await first().getByLabel('添加照片').click()
  await sent
  await go(page, '/maintenance/maintenancelist')
  await card(page, '高新区科技孵化园').click()
  await first().getByRole('button', { name: '正常' }).click()
  letThird()
  await first().getByLabel('照片3', { exact: true }).waitFor()
  await tap(page, '水泵房')
  await option(page, '水泵房').waitFor()
  expect(saved[2]).toMatchObject({ options: [{ status: 3, pictures: [{}, {}, {}] }] })
})

it('a photo taken without a signal waits until the checklist is opened again, and outlives a reload', async () => {
  const page = await openList()
  const first = option(page, '控制室火灾自动报警系统全面检修')
  await card(page, '高新区科技孵化园').click()
  await refuse(page, '/upload/image', '没有信号', 1)
  await first.getByLabel('添加照片').click()
  await says(page, '没有信号')
  await page.goBack()
  await card(page, '高新区科技孵化园').click()
  await first.getByText('未上传').waitFor()
  const letGo = await holdUp(page, '/imstart/view')
  await page.reload()
  const saved = watchRequests(page, '/set/appearances')
  await tap(page, '水泵房') // before the option is there
  letGo()
  await option(page, '水泵房').waitFor()
  expect(saved).toMatchObject([{ options: [{ pictures: [{ moduleTag: 0 }] }] }])
  await page.reload()
  await first.getByLabel('照片1', { exact: true }).waitFor()
  await breath(page)
  expect(await first.getByText('未上传').count()).toBe(0) // it has arrived, once and for all
})

it('a save that hangs takes nothing away that was noted since, on the checklist opened again', async () => {
  const page = await openList()
  const first = option(page, '控制室')
  await card(page, '高新区科技孵化园').click()
  await first.getByRole('button', { name: '无此项' }).click()
  let letGo!: () => void
  await page.route('**/imstart/view*', async (route) => {
    const response = await route.fetch()
    await new Promise<void>(resolve => letGo = resolve)
    await route.fulfill({ response })
  }, { times: 1 })
  await tap(page, '水泵房')
  await page.goBack()
  await arrive(page, 'maintenancelist')
  await card(page, '高新区科技孵化园').click()
  await first.waitFor()
  await tap(page, '水泵房')
  await option(page, '水泵房').waitFor()
  await tap(page, '消控室')
  await first.getByRole('button', { name: '故障' }).click()
  await first.getByPlaceholder('此项为必填').fill('指示灯不亮')
  const answer = page.waitForResponse('**/imstart/view*')
  letGo()
  await answer
  await breath(page)
  expect(await page.getByRole('dialog').count()).toBe(0)
  expect(await first.getByPlaceholder('此项为必填').inputValue()).toBe('指示灯不亮')
})

it('saves leave one after the other, although the checklist was opened again while one hangs', async () => {
  const page = await openList()
  const first = option(page, '控制室')
  const held: Route[] = []
  await page.route('**/set/appearances*', route => void held.push(route))
  for (const word of ['无此项', '正常', '无此项']) {
    await card(page, '高新区科技孵化园').click()
    await first.getByRole('button', { name: word }).click()
    await tap(page, '水泵房')
    await breath(page)
    await page.goBack()
    await arrive(page, 'maintenancelist')
  }
  for (const status of [2, 3, 2]) {
    await expect.poll(() => held.length).toBeGreaterThan(0)
    await breath(page)
    expect(held.map(route => route.request().postDataJSON())).toMatchObject([{ options: [{ status }] }])
    await held.pop()!.continue()
  }
})

it('the checklist opens again where something stayed unsaved, with what was noted last', async () => {
  const page = await openList()
  await card(page, '高新区科技孵化园').click()
  await option(page, '控制室').waitFor()
  await tap(page, '楼层')
  const first = option(page, '楼层火灾自动报警系统外观检查')
  const text = first.getByPlaceholder('此项为必填')
  await first.getByRole('button', { name: '故障' }).click()
  await page.reload()
  await text.fill('漏水') // a fault without text holds up every change: it must be in reach
  await page.route('**/set/appearances*', async (route) => {
    await route.fetch()
    await route.abort() // saved, but the phone doesn't hear of it
  }, { times: 1 })
  await tap(page, '水泵房')
  await says(page, '服务连接出错')
  await text.fill('漏水，已关阀')

  await go(page, '/maintenance/maintenancelist') // as a notification does
  await card(page, '高新区科技孵化园').click()
  await expect.poll(() => text.inputValue()).toBe('漏水，已关阀')
  const saved = watchRequests(page, '/set/appearances')
  await first.getByRole('button', { name: '正常' }).click()
  await tap(page, '水泵房')
  await option(page, '水泵房').waitFor()
  await page.goBack()
  await arrive(page, 'maintenancelist')
  await settled(page)
  await page.goBack() // to the first checklist, which must not send what it had
  await first.getByRole('button', { name: '正常', pressed: true }).waitFor()
  await tap(page, '水泵房')
  await option(page, '水泵房').waitFor()
  expect(saved).toMatchObject([{ options: [{ status: 3, faultdesc: '' }] }])

  await go(page, '/maintenance/maintenancelist')
  await card(page, '高新区科技孵化园').click()
  await option(page, '控制室').waitFor()
  await tap(page, '楼层')
  await first.getByRole('button', { name: '故障' }).click()
  for (const below of ['maintenancelist', 'doMaintenance']) {
    await page.goBack()
    await arrive(page, below)
    await settled(page)
  }
  await tap(page, '室外')
  await says(page, '请完善故障项的描述信息')
  await text.waitFor() // and the checklist leads to it
})

it('who noted a fault that belongs to last month\'s plan is told that it can\'t be stored any more', async () => {
  const page = await openList()
  const name = '控制室火灾自动报警系统功能试验'
  const first = option(page, name)
  await card(page, '高新区科技孵化园').click()
  await first.getByRole('button', { name: '故障' }).click()
  await first.getByPlaceholder('此项为必填').fill('水泵不启动')
  await page.evaluate(() => { // as if the period had changed since
    const key = Object.keys(localStorage).find(key => key.startsWith('checklist '))!
    localStorage[key] = localStorage[key].replace(/"id":"[^"]+"/, '"id":"202-q20203-11a"')
  })
  await page.reload()
  await first.waitFor()
  await tap(page, '水泵房')
  await page.getByText(`${name}：水泵不启动`).waitFor()
  await box(page, '确认')
  await option(page, '水泵房').waitFor()
  expect(await page.evaluate(() => Object.keys(localStorage).filter(key => key.startsWith('checklist ')))).toEqual([])
})

it('two people on one system: nobody replaces what the other has stored, and the end of the job takes no result with it', async () => {
  const [page, colleague] = [await openList(), await openList('13800000005')]
  const name = '控制室消火栓系统外观检查'
  const fault = (of: Page) => option(of, name).getByPlaceholder('此项为必填')
  for (const one of [page, colleague]) {
    await card(one, '高新区科技孵化园').click()
    await here(one).getByText('消火栓系统', { exact: true }).click()
    await option(one, name).waitFor()
  }
  await option(colleague, name).getByRole('button', { name: '故障' }).click()
  await fault(colleague).fill('箱门打不开')
  await tap(colleague, '水泵房')
  await says(colleague, '保存成功')

  const saved = watchRequests(page, '/set/appearances')
  await option(page, name).getByRole('button', { name: '故障' }).click()
  await fault(page).fill('少一条水带')
  await option(page, name).getByLabel('添加照片').click()
  await tap(page, '水泵房')
  await page.getByText(`${name}：少一条水带`).waitFor() // nobody else has these words
  await box(page, '确认')
  expect(await fault(page).inputValue()).toBe('箱门打不开')
  expect(saved).toEqual([])

  await breath(page)
  await fault(page).fill('箱门打不开，已报修')
  await tap(colleague, '结束维保')
  await box(colleague, '结束维保')
  await arrive(colleague, 'maintenancelist')
  await tap(page, '水泵房')
  await page.getByText('本次维保已结束，未保存的结果将留到下次维保').waitFor()
  await box(page, '确认')
  await arrive(page, 'maintenancelist')
  await breath(page)
  await card(page, '高新区科技孵化园').click()
  await tap(page, '开始维保')
  await arrive(page, 'startMaintenance')
  await settled(page)
  await tap(page, '开始维保')
  await arrive(page, 'doMaintenance')
  await expect.poll(() => fault(page).inputValue()).toBe('箱门打不开，已报修')
  await tap(page, '水泵房')
  await expect.poll(() => saved.at(-1)).toMatchObject({ options: [{ status: 1, faultdesc: '箱门打不开，已报修' }] })
  await option(page, '水泵房').waitFor()
  await ask(page, '/platform/maintenance/imstart/endIM', { bid: 202 }) // as the clock does
  await tap(page, '楼层') // nothing is noted, but devices tested now would raise real alarms
  await page.getByText('本次维保已结束。').waitFor()
  await arrive(page, 'maintenancelist')
})

it('who isn\'t in a job watches it, and ends it only in charge of the building', async () => {
  const page = await openList()
  await card(page, '星河购物广场').click()
  await arrive(page, 'maintenancePlaning')
  await here(page).getByText('方正').first().waitFor()
  expect(await here(page).getByRole('button', { name: '结束维保' }).count()).toBe(0)
  await page.goBack()
  await breath(page)
  await card(page, '滨江商务中心A座').click()
  await tap(page, '结束维保')
  await page.getByRole('button', { name: '确认' }).click()
  await says(page, '结束维保成功')
  await arrive(page, 'maintenancelist')
})

it('a plan is made once its points are known, and Back leads to the list', async () => {
  const page = await openList('13800000003')
  await card(page, '新区图书馆').click()
  await page.getByRole('button', { name: '立即生成' }).click()
  await arrive(page, 'maintenanceNoPlan')
  await tap(page, '下一步')
  await page.getByText('通用为不可识别，请修改设备类型').waitFor()
  await page.getByRole('button', { name: '确认' }).click()
  await here(page).getByText('通用设备').click()
  await rows(page).or(here(page).locator('.point')).first().click()
  await here(page).getByText('不合格点位').waitFor()

  // The rest is corrected elsewhere.
  const points = async (kind: string) => ask(page, `/platform/maintenance/intellectWb/${kind}&page=1&limit=99&bid=204`)
  for (const { pointId } of [...await points('devType/point/list?devType=0'), ...await points('floor/point/list?floor=0')]) {
    const record = await ask(page, `/platform/maintenance/intellectWb/point/detail?bid=204&pointId=${pointId}`)
    await ask(page, '/platform/maintenance/intellectWb/point/edit', { ...record, bid: 204, sysId: 1, devType: 100, devTypeName: '点型光电感烟火灾探测器', floor: 3 })
  }
  await page.goBack()
  await settled(page)
  await refuse(page, '/intellectWb/floor/point', '服务繁忙', 2) // on the way back, and for the next tap
  await page.goBack()
  await arrive(page, 'maintenanceNoPlan')
  await expect.poll(() => here(page).getByText('通用设备').count()).toBe(0)
  await says(page, '服务繁忙')
  await tap(page, '下一步')
  await says(page, '服务繁忙')
  await here(page).getByText('设备类型统计').waitFor() // no plan while the floors aren't known
  await tap(page, '下一步')
  await rows(page).first().click()
  await breath(page)
  await tap(page, '生成计划')
  await page.getByRole('button', { name: '确认' }).click()
  await arrive(page, 'maintenancePlaned')
  await settled(page)
  await page.goBack()
  await arrive(page, 'maintenancelist')
})

it('all records can be reached, down to a point and to the report', async () => {
  const page = await openList()
  await go(page, '/maintenance/maintenanceHistory/210')
  await here(page).locator('.job').nth(9).waitFor()
  for (const count of [20, 25]) {
    await here(page).locator('.pull-list').evaluate(list => list.scrollTop = list.scrollHeight)
    await expect.poll(() => here(page).locator('.job').count()).toBe(count)
  }
  await here(page).locator('.job').first().click()
  await here(page).getByText('火灾自动报警系统', { exact: true }).click()
  await here(page).getByText('控制室火灾自动报警系统点位测试').click()
  await arrive(page, 'maintenanceInfo')
  await here(page).getByText('已完成', { exact: false }).click()
  await rows(page).first().waitFor()
  await page.goBack()
  await tap(page, '维保报告')
  await arrive(page, 'maintenancePdf')
  await here(page).locator('canvas').first().waitFor()
  expect((await fetch(`${url}/demo/report/0.pdf`)).status).toBe(404)
})
