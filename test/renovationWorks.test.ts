// The works of a renovation contract: its points recorded, corrected and finished; and who is told of orders made elsewhere.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { ask, breath, cause, go, heading, here, refuse, rows, says, tap, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

const contracts = async (page: Page, status: number): Promise<{ contractId: number }[]> =>
  (await ask(page, '/platform/contract/base/getContractList?page=1&limit=30')).contractList.filter((one: { status: unknown }) => Number(one.status) === status)
const state = async (page: Page, contractId: number) => (await ask(page, `/platform/contract/base/contractStatus?contractId=${contractId}`)).status
const fields = (page: Page, name: string) => here(page).getByPlaceholder(name)
async function told(page: Page, words: string) {
  await page.locator('.van-dialog:visible', { hasText: words }).getByRole('button', { name: '确认' }).click()
  await breath(page)
}

it('all points are recorded, a wrong one is corrected, and when all work the contract is done: its row follows each step without a load, and the host knows the points', async () => {
  const page = await userPhone()
  const [{ contractId }] = await contracts(page, 1) as [{ contractId: number }]
  const { bid, offer } = await ask(page, `/platform/contract/base/contractStatus?contractId=${contractId}`)
  const sent = watchRequests(page, '/offerpoint/workingpoint')
  const lists = watchRequests(page, '/getContractList')
  await go(page, '/secondDecoration/decorationMain')
  const row = here(page).locator('.contract', { hasText: '施工中' }).first()
  await row.waitFor()
  const at = (await here(page).locator('.contract').allInnerTexts()).findIndex(text => text.includes('施工中'))
  await row.click()
  await heading(page, '装修点位信息')
  for (const [i, { name, num }] of offer.entries()) {
    await tap(page, name)
    await expect.poll(() => fields(page, '例如：1-1-1').count()).toBe(num)
    for (let j = 0; j < num; j++) {
      await fields(page, '例如：1-1-1').nth(j).fill(i || j ? `9-${i}-${j}` : ' 9-9 ')
      if (i || j) await fields(page, '点位描述').nth(j).fill(`新点位${i}-${j}`)
    }
  }
  await tap(page, '保存并提交')
  await told(page, '全部点位都完成录入后才能提交')
  expect(sent).toEqual([])
  await tap(page, offer[0].name)
  await fields(page, '点位描述').first().fill('新点位0-0')
  await tap(page, '保存并提交', 2)
  await says(page, '提交成功')
  await heading(page, '二次装修')
  const place = here(page).locator('.contract').nth(at)
  expect(await place.innerText()).toContain('调试中')
  expect(sent).toEqual([{ bid, contrcatId: contractId, offerList: offer.map((item: object) => ({ ...item, pointList: expect.anything() })) }])
  expect(sent[0]!.offerList![0]).toMatchObject({ pointList: expect.arrayContaining([{ devnum: ' 9-9 ', pointdesc: '新点位0-0' }]) })
  expect(await state(page, contractId)).toBe(3)

  const test = () => cause('test', { bid, points: 0 })
  await test()
  await place.click()
  await here(page).getByText('已调通').first().waitFor()
  expect(await here(page).getByText('未调通').count()).toBe(1)
  await tap(page, '完成装修')
  await told(page, '全部点位都完成调试后才能完成维修')
  await tap(page, '未调通')
  const box = page.getByRole('dialog', { name: '点位号/描述' })
  expect(await box.getByPlaceholder('例如：1-1-1').inputValue()).toBe('9-9')
  await box.getByPlaceholder('例如：1-1-1').fill('')
  await tap(page, '确定')
  await box.getByText('点位号/点位描述不能为空').waitFor()
  await box.getByPlaceholder('例如：1-1-1').fill('9-0-0')
  await breath(page)
  await tap(page, '确定')
  await says(page, '修改成功')
  await test()
  await tap(page, '未调通') // as the page still has it
  await breath(page)
  await tap(page, '确定')
  await says(page, '该点位已调通，不能修改！')
  await box.waitFor({ state: 'detached' })
  await tap(page, '完成装修')
  await heading(page, '二次装修')
  expect(await place.innerText()).toContain('已完成')
  expect(lists.filter(({ limit }) => limit === '10')).toHaveLength(1)
  expect(await state(page, contractId)).toBe(4)
  expect(await ask(page, `/platform/point/base/listApp?bid=${bid}&search=9-0-0`)).toMatchObject([{ comment: '新点位0-0' }])
})

it('nothing is finished before its points are there; without points it is finished unchecked', async () => {
  const page = await userPhone()
  const { contractId } = (await contracts(page, 3)).at(-1)!
  const sent = watchRequests(page, '/offerpoint/update/point')
  await refuse(page, '/device/point/list', '服务繁忙', 1)
  await go(page, `/secondDecoration/workDebugging/${contractId}`)
  await says(page, '服务繁忙')
  await tap(page, '完成装修')
  await here(page).locator('.two-panes').waitFor()
  expect(sent).toEqual([])
  await breath(page)
  await tap(page, '完成装修')
  await expect.poll(() => state(page, contractId)).toBe(4)
})

it('people are added to the warning in the order chosen, and taken out again', async () => {
  const page = await userPhone()
  const added = watchRequests(page, '/addNotifiesList')
  await go(page, '/secondDecoration/noticememberList')
  await expect.poll(() => rows(page).count()).toBe(2)
  await tap(page, '新增')
  await heading(page, '添加人员')
  await tap(page, '确定')
  await says(page, '请选择人员')
  const names = await rows(page).locator('.name').allInnerTexts()
  for (const i of [3, 1, 2, 2]) await rows(page).nth(i).click()
  await tap(page, '确定')
  await says(page, '添加成功')
  expect(added).toMatchObject([{ noticeUsers: [{ userName: names[3] }, { userName: names[1] }] }])
  await expect.poll(() => rows(page).count()).toBe(4)
  for (let left = 3; left >= 0; left--) {
    await rows(page).first().getByRole('button').click()
    await told(page, '确定要将该人员移除飞单通知人列表吗?')
    await expect.poll(() => rows(page).count()).toBe(left)
  }
  await here(page).getByText('暂无数据').waitFor()
})
