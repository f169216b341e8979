// Trainings of a project's customer: created, attended by code, and ended with a signature.
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { arrive, breath, go, here, holdUp, newPhone, pullUp, refuse, rows, says, signName, tap, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

async function openProject(page: Page, name: string) {
  await go(page, '/projectTrain/projectTrainSearch')
  await rows(page).filter({ hasText: name }).click()
  await arrive(page, 'projectTrainList')
}
const trainings = (page: Page) => here(page).locator('.training')

/** What another phone reads from a picture of the screen. */
async function read(picture: Uint8Array) {
  // The decoder is given its wasm from disk, by a path that holds when the tests run from the
  // project's root. Uint8Array.from makes a copy with a buffer of exactly the file's size, while
  // the buffer behind a Node Buffer can be larger than its content.
  prepareZXingModule({ overrides: { wasmBinary: Uint8Array.from(await readFile('node_modules/zxing-wasm/dist/reader/zxing_reader.wasm')).buffer } })
  const [code] = await readBarcodes(picture)
  // Without a readable code this is undefined, and the comparison with the address fails.
  return code?.text
}

it('a training is created, attended by its code, and ends with a signature', async () => {
  const page = await userPhone()
  const [added, finished] = [watchRequests(page, '/training/add'), watchRequests(page, '/training/finish')]
  await openProject(page, '科技孵化园')
  await here(page).getByText('点击右上角按钮来新建培训').waitFor()
  await tap(page, '新建培训')
  await tap(page, '保存')
  await says(page, '请填写培训地点')
  // The tags must travel as plain text: the request holds them unchanged, and the guest's page
  // shows them as typed.
  await here(page).getByLabel('培训地点').fill('<b>一楼</b>大厅')
  // The speaker may be left empty and is sent as '', unlike the place, which the form insists on.
  await here(page).getByLabel('主讲人').fill('')
  await refuse(page, '/training/add', '服务繁忙', 1)
  await tap(page, '保存')
  await says(page, '服务繁忙')
  expect(await here(page).getByLabel('备注').inputValue()).toBe('本项目自培训日起正式开通正常使用') // the default stays in its box
  await tap(page, '保存', 2)
  await says(page, '添加成功')
  await trainings(page).getByText('~未结束').waitFor()
  // One refused and one accepted request. The 2 given to the last tap must not lead to a third.
  expect(added).toHaveLength(2)
  expect(added[1]).toEqual({
    projectId: expect.anything(), projectName: '科技孵化园二期水系统监测', trainingVenue: '<b>一楼</b>大厅', speaker: '',
    trainingContent: '消防物联网平台、手机app的操作与使用', remark: '本项目自培训日起正式开通正常使用',
  })

  await trainings(page).click()
  await tap(page, '查看二维码')
  const code = page.locator('.qr-code img')
  await code.waitFor()
  await breath(page) // it fades in
  // Takes the part before the last in the address: from a path ending in /17/x it would be 17.
  const [trainingId] = page.url().split('/').slice(-2)
  const address = `${new URL(page.url()).origin}/trainingCheckIn?trainingId=${trainingId}`
  // The code is read from the rendered picture, so size, contrast and content are all put to the
  // test.
  expect(await read(await code.screenshot())).toBe(address)

  // The guest's phone goes without logIn, since whoever scans the code has no account.
  const guest = await newPhone()
  await guest.goto(address)
  await guest.getByText('<b>一楼</b>大厅').waitFor()
  // These characters would end an attribute if put into HTML unescaped. After the refusal for the
  // absent number the name must still stand in its field unchanged.
  await guest.getByLabel('姓名').fill('"><i>周建国')
  await guest.getByRole('button', { name: '签到' }).click()
  await guest.getByText('请填写姓名和联系方式').waitFor()
  expect(await guest.getByLabel('姓名').inputValue()).toBe('"><i>周建国')
  await guest.getByLabel('联系方式').fill('13900001111')
  await guest.getByRole('button', { name: '签到' }).click()
  await guest.getByText('签到成功').waitFor()
  // Loading the address again gives a fresh form. The same number under another name must count as
  // a second person, and both are looked for in the list of check-ins.
  await guest.goto(address)
  await guest.getByLabel('姓名').fill('吴晓梅')
  await guest.getByLabel('联系方式').fill('13900001111') // the number of their office
  await guest.getByRole('button', { name: '签到' }).click()
  await guest.getByText('签到成功').waitFor()

  await code.click()
  await breath(page)
  await tap(page, '查看签到表')
  await here(page).getByText('"><i>周建国').waitFor()
  await here(page).getByText('吴晓梅').waitFor()
  await page.goBack()
  await breath(page)

  await tap(page, '培训完成')
  await breath(page)
  await tap(page, '完成')
  await says(page, '请先签名')
  // 完成 without a signature may only complain; finishing sends its request after signName.
  expect(finished).toEqual([])
  await signName(page)
  await says(page, '培训完成')
  // The open end 未结束 has given way to a date, such as ~2026-.
  await trainings(page).getByText(/~\d{4}-/).waitFor()
  expect(finished).toMatchObject([{ trainingId, projectName: '科技孵化园二期水系统监测', path: expect.stringMatching(/./) }])
  await guest.goto(address)
  await guest.getByText('培训已结束').waitFor()

  await trainings(page).click()
  // Waits for a button that remains, because count() does not wait and would also give 0 on a page
  // still loading.
  await here(page).getByText('查看签到表').waitFor()
  for (const gone of ['删除', '查看二维码', '培训完成']) expect(await here(page).getByText(gone, { exact: true }).count()).toBe(0)
})

it('ten trainings let one pull for more, twenty-one check-ins come in two pages; a return loads only what has changed', async () => {
  const page = await userPhone()
  const [listed, deleted] = [watchRequests(page, '/training/list'), watchRequests(page, '/training/delete')]
  await openProject(page, 'A座消防物联网改造')
  await expect.poll(() => trainings(page).count()).toBe(10)
  await pullUp(page)
  // Ten rows fill a page, so the list cannot know that it is complete and asks for page 2. That
  // brings nothing new: after the deletion below nine are left.
  await expect.poll(() => listed.map(({ page }) => page)).toEqual(['1', '2'])
  await breath(page)
  await pullUp(page)

  // This first visit and return use up a possible reload, so that the number of requests noted
  // afterwards is a steady base.
  await trainings(page).nth(8).click() // the one before the newest but one
  await here(page).getByText('查看签到表').waitFor()
  await page.goBack()
  await breath(page)
  const before = listed.length // a mark that was never set counts as a change
  await trainings(page).nth(1).click()
  await tap(page, '查看签到表')
  // Twenty check-ins make the first page, and the pull brings the one left over.
  await expect.poll(() => here(page).locator('.rows .record').count()).toBe(20)
  await pullUp(page)
  await expect.poll(() => here(page).locator('.rows .record').count()).toBe(21)
  await page.goBack()
  await breath(page)
  await page.goBack()
  await breath(page)
  // Neither return followed a change, so the list was not asked for again.
  expect(listed).toHaveLength(before)

  await trainings(page).first().click()
  await here(page).getByText('查看签到表').waitFor()
  // Set before the reload, because the page asks for the training as soon as it opens.
  await refuse(page, '/training/detail', '服务繁忙', 1)
  await page.reload()
  await here(page).getByText('服务繁忙').first().waitFor()
  await tap(page, '删除') // asks for the training first
  await here(page).getByText('查看签到表').waitFor()
  // A training that has not loaded cannot be deleted, so the first tap fetches it and opens no
  // dialog.
  expect(await page.locator('.van-dialog:visible').count()).toBe(0)
  await breath(page)
  await tap(page, '删除')
  await page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()
  await says(page, '删除成功！')
  await expect.poll(() => trainings(page).count()).toBe(9)
  expect(deleted).toHaveLength(1)
})

it('a training whose form was left before the answer came stands in the list all the same', async () => {
  const page = await userPhone()
  await openProject(page, '新区图书馆独立烟感')
  await trainings(page).first().waitFor()
  // Holds back the answer to the new training until goOn is called, and has to be in place before
  // 保存.
  const goOn = await holdUp(page, '/training/add')
  await tap(page, '新建培训')
  await here(page).getByLabel('培训地点').fill('地下会议室')
  await tap(page, '保存')
  await page.goBack()
  await breath(page)
  goOn()
  // The list is on screen again when the answer comes, and must take in the new training without a
  // pull.
  await trainings(page).getByText('地下会议室').waitFor()
})
