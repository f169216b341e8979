// Devices of a project: into stock by their labels, entered and tested, and out again.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { arrive, ask, breath, go, here, list, logIn, newPhone, pullDown, refuse, rows, says, sheet, tap, useBrowser, watchRequests } from './browser.ts'

useBrowser()

/** A phone whose scanner reads what it is told. */
async function stockPhone() {
  const page = await newPhone()
  // An init script runs before the page's own scripts on every load, so it has to be added before
  // logIn. The scanner looks up tag at the moment of the scan, which lets hold change it between
  // two scans; a new load forgets it.
  await page.addInitScript(() => {
    window.device = { ...window.device, scanner: { scan: async () => (window as unknown as { tag?: string }).tag } }
  })
  await logIn(page)
  return page
}
/**
 * Without a tag the property is set to undefined, which also wipes the label of the scan before.
 */
const hold = (page: Page, tag?: string) => page.evaluate(tag => Object.assign(window, { tag }), tag)
/**
 * The type stays 无线压力表 even where a test enters another kind of device, so those tests do not
 * depend on label and group agreeing. With { batch: '2026-03' } the batch is added to the three
 * fixed fields.
 */
const label = (devNo: string, more = {}) => JSON.stringify({ type: '无线压力表', brand: '安江', devNo, ...more })
const box = (page: Page, name: string) => page.locator('.van-dialog:visible').getByRole('button', { name }).click()

it('a label takes its device into stock with all that it says; one that was there before only after a question', async () => {
  const page = await stockPhone()
  await go(page, '/warehousing/sweepCode')
  const [asked, added] = [watchRequests(page, '/stock/isOutOrInside'), watchRequests(page, '/stock/add')]
  async function scan(tag?: string) {
    await hold(page, tag)
    await tap(page, '扫码入库')
  }
  // Nothing read, a bare number and text that is not JSON all get the same message. '7' is the
  // tricky one: it parses as JSON but gives no object.
  for (const tag of ['', '7', 'SN2600802', undefined]) {
    await scan(tag)
    await says(page, '无法识别该二维码/条形码')
  }
  // This one does parse to an object but has none of a label's fields, hence a different message.
  await scan('{"id":1502}') // a patrol tag
  await says(page, '该二维码不是设备标签！')
  await scan(label('SN2600801'))
  await page.getByText('该设备已在库中，不能重复入库！').waitFor()
  await box(page, '确认')
  // Confirming this dialog merely closes it; a device already in stock is not added again.
  expect(added).toEqual([])

  // The empty range must go out with the rest, as the comparison below expects it in both
  // requests.
  const more = { batch: '2026-03', range: '' }
  await scan(label('SN2600803', more))
  await says(page, '已成功入库')
  const said = { type: '无线压力表', brand: '安江', devNo: 'SN2600803', ...more }
  // The last entry is taken because the label before this one was asked about too. randomtime
  // belongs to the question alone: the exact comparison of added would fail on it.
  expect(asked.at(-1)).toEqual({ ...said, randomtime: expect.anything() })
  expect(added).toEqual([said])

  // Cancelled once, then scanned again and confirmed. One further entry in added, with addType 1,
  // shows that the cancelled round sent nothing.
  await scan(label('SN2500907'))
  await page.getByText('该设备为二次入库，是否继续？').waitFor()
  await box(page, '取消')
  await breath(page)
  await scan(label('SN2500907'))
  await box(page, '确认')
  await says(page, '已成功入库')
  expect(added.slice(1)).toEqual([{ type: '无线压力表', brand: '安江', devNo: 'SN2500907', addType: 1 }])
})

/**
 * hasText also matches part of a text, so project and kind must each fit a single row or group, or
 * the click fails.
 */
async function openGroup(page: Page, kind: string, project = 'A座消防物联网改造') {
  await go(page, '/outStock/outStockList')
  await rows(page).filter({ hasText: project }).click()
  await here(page).locator('.group', { hasText: kind }).click()
  await arrive(page, 'deviceTest')
}
const field = (page: Page, name: string) => here(page).getByLabel(`${name}：`)
/**
 * A tag chooses 扫码录入, no tag 手动录入. hold is called in both cases, so that entry by hand does not
 * find an old label in the scanner.
 */
async function enter(page: Page, tag?: string) {
  await hold(page, tag)
  // Waits for counts such as 3/4 to be loaded, because 录入 turns a full group away.
  await here(page).locator('.counts', { hasText: '/' }).waitFor()
  await tap(page, '录入')
  await sheet(page).filter({ hasText: tag ? '扫码录入' : '手动录入' }).click()
  await arrive(page, 'deviceTestDetail')
  await breath(page)
}

/** What is typed for each kind of device, and what goes out besides. */
it.each<[kind: string, path: string, typed: Record<string, string>, sent: object]>([
  ['用户终端', 'terminalRegister', {}, { category: 0, did: expect.stringMatching(/^33\d+$/), devhost: '514', method: '', catena: '', maxloop: 10000 }],
  ['水柜', 'cabinetRegister', { 流量卡号: '8986', DTU编码: 'D-1', DTU注册包: 'ZC-1' }, { category: 1, devno: 'ZC-1', did: 'ZC-1', devnum: 'ZC-1', sim: '8986', waterno: 'D-1' }],
  ['无线压力表', 'register', { 设备编号: 'N-1' }, { category: 2, did: 'N-1', devnum: '', sim: '', floor: 0, devtype: '203', comment: '待补全' }],
  ['有线压力表', 'add', { 水柜编号: 'SN2600001' }, { category: 2, did: 'ZC2600001', bindingSn: 'SN2600001', stype: 2 }],
  ['在线监测', 'register', { 设备编号: 'N-2', DTU注册包: 'ZC-2' }, { category: 21, did: 'N-2', devno: 'ZC-2', devnum: 'ZC-2' }],
])('%s: entered by label and by hand', async (kind, path, typed, sent) => {
  const page = await stockPhone()
  const bodies = watchRequests(page, `/project/${path}`)
  await openGroup(page, kind)
  await list(page).locator('.row').first().waitFor()
  // Taken after the first row has appeared, as count() would otherwise give 0 for a list still
  // loading. The two entries below must bring it to before + 1 and before + 2.
  const before = await rows(page).count()
  // The number from the label lands in a field that has another name for 用户终端. Either way it is
  // sent as sn.
  const hardware = kind === '用户终端' ? 'CCCF编号' : '硬件编号'

  await enter(page, label(`S-${kind}`))
  expect(await field(page, hardware).inputValue()).toBe(`S-${kind}`)
  for (const [name, text] of Object.entries(typed)) await field(page, name).fill(text)
  await tap(page, '保存') // with the cabinet's number just left
  await says(page, '登记成功')
  await expect.poll(() => rows(page).count()).toBe(before + 1) // without a pull
  // One request with at least these fields. For 水柜 the typed ZC-1 comes back as devno, did and
  // devnum, 8986 as sim and D-1 as waterno, while sn is S-水柜 from the label.
  expect(bodies).toMatchObject([{ status: 'test', bid: 50, sn: `S-${kind}`, ...sent }])

  // A second form must start empty, without the number of the device just saved.
  await enter(page)
  expect(await field(page, hardware).inputValue()).toBe('')
  // The suffix makes a second device of it, N-1 becoming N-1b. The cabinet's number stays as it
  // is, because it has to lead to a cabinet that exists.
  for (const [name, text] of Object.entries(typed)) await field(page, name).fill(name === '水柜编号' ? text : `${text}b`)
  await field(page, hardware).fill(`H-${kind}`)
  await tap(page, '保存')
  await expect.poll(() => rows(page).count()).toBe(before + 2)
  await rows(page).last().getByText('待测试').waitFor()
})

it('a new device is tested some seconds later; one that fails is reported and leaves its group; a full group takes no more', async () => {
  const page = await stockPhone()
  await openGroup(page, '独立烟感')
  // These two fill the group to its four places, so the next 录入 is refused.
  for (const number of ['Y-1', 'Y-100']) {
    await enter(page, label(number))
    await field(page, '设备编号').fill(number)
    await tap(page, '保存')
    await says(page, '登记成功')
  }
  await tap(page, '录入')
  await says(page, '请勿超限录入')
  await page.waitForTimeout(5000)
  // One answer comes with data null, and the four rows must outlast it. The route serves a single
  // request, so the second pull gets the real results.
  await page.route(/getDevResultList/, route => route.fulfill({ json: { code: 200, data: null } }), { times: 1 })
  await pullDown(page)
  await here(page).locator('.counts').getByText('3/4').waitFor()
  expect(await rows(page).count()).toBe(4)
  await pullDown(page)
  await rows(page).filter({ hasText: 'Y-100' }).getByText('测试未通过').waitFor()
  await here(page).locator('.counts').getByText('3/4').waitFor()
  await rows(page).filter({ hasText: 'Y-100' }).click()
  await tap(page, '故障上报')
  await box(page, '确认')
  await says(page, '故障已上报')
  // Reporting takes the row away, from four to three, which frees a place for the same number to
  // be entered again.
  await expect.poll(() => rows(page).count()).toBe(3)
  await enter(page, label('Y-100')) // repaired, it comes again
  await field(page, '设备编号').fill('Y-100')
  await tap(page, '保存')
  await expect.poll(() => rows(page).count()).toBe(4)
})

it('a device is not registered while the id of its water cabinet is unknown for want of an answer', async () => {
  const page = await stockPhone()
  const sent = watchRequests(page, '/project/add')
  await openGroup(page, '流量计')
  await enter(page, label('L-1'))
  // Two lookups are refused: the one started by leaving the field and the one the first 保存 makes.
  // The second 保存 looks up once more, gets ZC2600001 and registers the device.
  await refuse(page, '/project/getPointId', '服务繁忙', 2)
  await field(page, '水柜编号').fill('SN2600001')
  // Moving the focus leaves the cabinet's field, and that starts the first lookup.
  await field(page, '硬件编号').focus()
  await says(page, '服务繁忙')
  await tap(page, '保存')
  await says(page, '服务繁忙')
  expect(sent).toEqual([])
  await tap(page, '保存')
  await says(page, '登记成功')
  expect(sent).toMatchObject([{ did: 'ZC2600001' }])
})

// The number is the type under which the kind's devices are asked for. A third value of true
// repeats the edit with the requests for choices refused.
it.each([
  ['用户终端', 14, true], ['水柜', 8, true], ['无线压力表', 5], ['有线压力表', 6], ['在线监测', 3],
])('%s: an edit that changes nothing leaves all as it was, whatever choices come', async (kind, type, choices = false) => {
  const page = await stockPhone()
  const [{ pcid }] = await ask(page, '/platform/ganged/project/getProjectList?search=更新')
  const devices = () => ask(page, `/platform/ganged/project/getDevResultList?pcid=${pcid}&type=${type}`)
  // The stored devices are compared as a whole before and after, so a field that the form drops,
  // empties or converts shows up.
  const before = await devices()
  for (const lost of choices ? [false, true] : [false]) {
    // Without its lists of choices the form must still send back the values it was given.
    if (lost) for (const path of ['/project/dic', '/project/getSupplier']) await refuse(page, path)
    await openGroup(page, kind, '设备更新')
    await rows(page).first().click()
    await arrive(page, 'deviceTestDetail')
    await breath(page)
    await tap(page, '保存')
    await says(page, '修改成功')
    expect(await devices()).toEqual(before)
  }
})

it('a host is chosen with one of its series, or alone where it has none', async () => {
  const page = await stockPhone()
  const bodies = watchRequests(page, '/project/editDev')
  // 云岭 has no series, so its name stands alone and catena is empty. For 海川 the series HC-500 comes
  // with the brand, though the test picks no series itself.
  for (const [brand, shown, sent] of [['云岭', '云岭', { brandid: '73', catena: '' }], ['海川', '海川-HC-500', { brandid: '71', catena: 'HC-500' }]] as const) {
    await openGroup(page, '用户终端', '设备更新')
    await rows(page).last().click()
    await here(page).getByText('主机类型').click()
    await page.locator('.van-picker:visible').getByText(brand).click()
    await breath(page)
    await tap(page, '确认')
    // An exact match, because 云岭 followed by a series would otherwise pass as well.
    await here(page).getByText(shown, { exact: true }).waitFor()
    await tap(page, '保存')
    await says(page, '修改成功')
    expect(bodies.at(-1)).toMatchObject(sent)
  }
})

it('a project leaves stock once all its devices are tested', async () => {
  const page = await stockPhone()
  await go(page, '/outStock/outStockList')
  // Refused before the project is opened, so that its page starts without groups.
  await refuse(page, '/project/getDevList', '服务繁忙', 1)
  const sent = watchRequests(page, '/project/outWarehouse')
  await rows(page).filter({ hasText: '养老服务中心' }).click()
  await here(page).getByText('服务繁忙').waitFor()
  await tap(page, '确认出库') // loads the groups instead
  await here(page).getByText('无线压力表').waitFor()
  await breath(page)
  // With no groups loaded nothing is known about the tests, so the tap may not send the project
  // out.
  expect(sent).toEqual([])
  await tap(page, '确认出库')
  await box(page, '确认')
  await says(page, '未通过测试，不能出库！')
  await arrive(page, 'deviceList')

  await page.goBack()
  await rows(page).filter({ hasText: '二期水系统' }).click()
  await here(page).getByText('交换机').click() // nothing to enter there
  await tap(page, '确认出库')
  await box(page, '确认')
  await says(page, '出库成功')
  await arrive(page, 'outStockList')
})

// The first address has no parameters, the second breaks off inside its JSON, and the third has a
// whole deviceString but a broken deviceEditString.
it.each([
  '/outStock/deviceList',
  '/outStock/deviceTest?deviceString={"pcid":9',
  '/outStock/deviceTestDetail?deviceString={"pcid":9001}&deviceEditString={"dsid',
])('%s: an address cut short leads to the projects', async (address) => {
  const page = await stockPhone()
  // Changing the hash keeps the loaded page and goes through the app's own routing. encodeURI
  // escapes the braces and quotes but leaves ?, = and & to do their work.
  await page.evaluate(address => { location.hash = encodeURI(address) }, address)
  await arrive(page, 'outStockList')
  await rows(page).first().waitFor()
})
