// The devices of a project are installed, with a photo each, and the customer signs for them.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { arrive, breath, cameraPhone, go, here, pullUp, refuse, rows, says, sheet, signName, tap, useBrowser, watchRequests } from './browser.ts'

useBrowser()

/**
 * The click needs exactly one row with this name: Playwright refuses to click a locator that
 * matches several elements.
 */
async function openProject(page: Page, name: string) {
  await go(page, '/deviceInstall/deviceProjectSearch')
  await rows(page).filter({ hasText: name }).click()
  await arrive(page, 'deviceInstallList')
}
/**
 * Limited to the visible tab, so a list that stays hidden in the page does not add to the count.
 */
const devices = (page: Page) => here(page).locator('.tab-list:visible .device')
const field = (page: Page, name: string) => here(page).getByLabel(name)
/**
 * Several devices may share a kind, so the first is taken. The wait for 添加图片 matters to callers
 * that count labels afterwards, since count() does not wait.
 */
async function openDevice(page: Page, kind: string) {
  await devices(page).filter({ hasText: kind }).first().click()
  await here(page).getByText('添加图片').waitFor()
}
async function addPhoto(page: Page) {
  await tap(page, '添加照片')
  await sheet(page).filter({ hasText: '拍照' }).click()
  await says(page, '上传成功！')
}

it('no search, failure or way back finishes a project with an open device; installed and signed for, it leads to the projects', async () => {
  const page = await cameraPhone()
  // The watchers are set up before the first action, because a request sent earlier would be
  // missing from the arrays checked at the end.
  const [saved, finished, signed] = [watchRequests(page, '/project/InstallDev'), watchRequests(page, '/project/finishInstall'), watchRequests(page, '/project/createqm')]
  await openProject(page, '新区图书馆')
  await here(page).getByText('未完成设备1', { exact: true }).waitFor()
  // A search without a match empties the visible list. 完成施工 must still report the open device, so
  // an empty list may not pass for a finished project.
  await here(page).getByPlaceholder('请输入设备号').fill('没有这台')
  await page.keyboard.press('Enter')
  await expect.poll(() => devices(page).count()).toBe(0)
  await tap(page, '完成施工')
  await says(page, '当前存在未完成设备')
  await refuse(page, '/project/getInstallDev', '服务繁忙', 1)
  // A failed lookup says nothing about open devices: the error is shown and the project stays
  // unfinished.
  await tap(page, '完成施工')
  await says(page, '服务繁忙')
  // Watched from here on, so the earlier searches and lookups stay out of the check for a single
  // request.
  const listed = watchRequests(page, '/project/getInstallDev')
  await here(page).getByText(/^已完成设备/).click()
  await expect.poll(() => devices(page).count()).toBe(5)
  expect(listed).toMatchObject([{ isinstall: '1', search: '', page: '1' }]) // the new tab, once
  expect(await here(page).getByPlaceholder('请输入设备号').inputValue()).toBe('')
  await here(page).getByText(/^未完成设备/).click()
  expect(finished).toEqual([])

  await openDevice(page, '独立烟感')
  // Each pair holds the complaint that 保存 gives and the step that settles it. The order is that of
  // the form's checks: with the building chosen, the next save asks for the description, then the
  // floor, then the photo.
  for (const [words, fill] of [
    ['请选择建筑物', async () => {
      await here(page).getByText('所属建筑').click()
      await breath(page)
      await tap(page, '确认')
    }],
    ['请填写描述', () => field(page, '位置描述').fill('三层阅览室')],
    ['请填写楼层', () => field(page, '楼　　层').fill('3')],
    ['请上传附件', () => addPhoto(page)],
  ] as const) {
    await breath(page)
    await tap(page, '保存')
    await says(page, words)
    await fill()
  }
  await breath(page)
  await tap(page, '保存', 2)
  await says(page, '操作成功')
  // The array must hold one entry although 保存 was tapped with a 2. toEqual compares the whole
  // body, so an additional field with a value fails too; floor goes out as the text '3', bid as a
  // number.
  expect(saved).toEqual([{
    pcid: expect.anything(), dsid: expect.anything(), floor: '3', isSpecial: '1', bid: 204, did: expect.stringMatching(/^D/), comment: '三层阅览室',
    installPicUrl: expect.stringMatching(/./), devtype: '203', devTypeName: '喷淋主管网压力', bindingSn: '',
  }])
  // Five devices were finished before, and this one makes six.
  await here(page).getByText('已完成设备6', { exact: true }).waitFor()

  // The first round leaves the signing page with nothing signed, and the second must be able to
  // open it again. The single entry in signed at the end shows that the way back sent no
  // signature.
  for (const times of [1, 2]) {
    await breath(page)
    await tap(page, '完成施工')
    await arrive(page, 'devShowpdf')
    await here(page).locator('canvas').first().waitFor()
    if (times === 1) await page.goBack() // without a signature
  }
  await tap(page, '确认单位签名')
  await signName(page)
  await says(page, '确认完成')
  await arrive(page, 'deviceProjectSearch')
  expect(signed).toEqual([{ pcid: String(saved[0]!.pcid), qmurl: expect.stringMatching(/./) }])
})

it('a device is bound to the cabinet whose number stands in the field, however late answers come; an installed one stays in its building', async () => {
  const page = await cameraPhone()
  const saved = watchRequests(page, '/project/InstallDev')
  await openProject(page, '星河购物广场')
  await devices(page).first().waitFor()
  await pullUp(page)
  await openDevice(page, '有线压力表')
  await here(page).getByText('所属建筑').click()
  await breath(page)
  await tap(page, '确认')
  await field(page, '位置描述').fill('泵房')
  await field(page, '楼　　层').fill('')
  await field(page, '楼　　层').fill('0') // the stored 0 is no floor, a typed one is
  await addPhoto(page)

  // Holds the functions that let the delayed answers go, so the test decides when they arrive.
  const late: (() => void)[] = []
  await page.route('**/project/getPointId*', async (route) => {
    const number = new URL(route.request().url()).searchParams.get('bindingSn')
    // OLD waits and later gives ZC-OLD, NONE gives an empty id at once, and any other number gives
    // ZC2600001.
    if (number === 'OLD') await new Promise<void>(answer => late.push(answer))
    await route.fulfill({ json: { code: 200, msg: '', data: number === 'OLD' ? 'ZC-OLD' : number === 'NONE' ? '' : 'ZC2600001' } })
  })
  await field(page, '编　　号').fill('OLD')
  // Leaving the number field starts the lookup for OLD, whose answer is then held back.
  await field(page, '位置描述').click()
  await field(page, '编　　号').fill('NONE')
  await tap(page, '保存')
  await says(page, '水柜编号信息有误')
  await field(page, '编　　号').fill('SN2600001 ')
  expect(late).toHaveLength(1)
  // OLD is answered after the field has changed. If that late answer won, did would be ZC-OLD in
  // the saved body instead of ZC2600001.
  late[0]!()
  await breath(page)
  await tap(page, '保存') // the number is only left now
  await says(page, '操作成功')
  // The space typed after the number stays in bindingSn.
  expect(saved).toMatchObject([{ isSpecial: '0', bindingSn: 'SN2600001 ', did: 'ZC2600001', floor: '0', bid: 203 }])

  await here(page).getByText(/^已完成设备/).click()
  await openDevice(page, '用户终端')
  for (const none of ['位置描述', '楼　　层', '点位类型']) expect(await here(page).getByText(none).count()).toBe(0)
  await here(page).getByText('所属建筑').click()
  await breath(page)
  // The pause gives a picker time to open, otherwise a count of zero would prove nothing. The
  // visible filter passes over a button that is in the page but hidden.
  expect(await page.getByRole('button', { name: '确认' }).locator('visible=true').count()).toBe(0)
  await tap(page, '保存')
  await says(page, '操作成功')
  // No photo was added here, so the body carries the picture the device already had.
  expect(saved[1]).toMatchObject({ isSpecial: '1', bid: expect.anything(), installPicUrl: '/demo/media/panel.svg' })
})
