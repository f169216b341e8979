// The extinguisher ledger: what is due, what is done about it, and what a label brings in.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { arrive, ask, breath, cameraPhone, go, here, holdUp, refuse, says, settled, sheet, tap, useBrowser, watchRequests } from './browser.ts'

useBrowser()

const devices = (page: Page) => here(page).locator('.device')
const count = async (page: Page, name: string) => Number((await here(page).getByRole('button', { name: new RegExp(`^${name} ?\\d`) }).textContent())?.replace(/\D/g, ''))
async function openLedger(bid = 201) {
  const page = await cameraPhone()
  await go(page, `/fireExtinguisher/smartFelist/${bid}/A座`)
  await devices(page).first().waitFor()
  return page
}

it('a check with a fault brings a device under maintenance, an opinion takes it out', async () => {
  const page = await openLedger()
  await tap(page, '维护')
  await settled(page)
  const before = await count(page, '待维护')
  await tap(page, '设备')
  await devices(page).first().click()
  await expect.poll(() => here(page).locator('.name').textContent()).not.toBe('--')
  const name = await here(page).locator('.name').textContent()
  await tap(page, '检查')
  await arrive(page, 'feCheck')
  await settled(page)
  await here(page).getByRole('radio', { name: '否' }).nth(2).click()
  await here(page).getByPlaceholder('在这里可以输入其他情况').fill('筒体有锈')
  await tap(page, '添加照片')
  await sheet(page).filter({ hasText: '拍照' }).click()
  await refuse(page, '/annihilator/check/add', '没有信号', 1)
  await tap(page, '提交')
  await says(page, '没有信号')
  await breath(page)
  const sent = watchRequests(page, '/annihilator/check/add')
  await tap(page, '提交') // nothing is lost
  await arrive(page, 'feCardDetail')
  expect(sent).toMatchObject([{
    checkResult: 1, checkCycle: 2, remark: '筒体有锈', checkItemList: [{ result: 0 }, { result: 0 }, { result: 1 }, { result: 0 }, { result: 0 }],
    checkAttacheList: [{ path: expect.any(String) }],
  }])

  await page.goBack()
  await tap(page, '维护')
  await expect.poll(() => count(page, '待维护')).toBe(before + 1)
  await here(page).getByRole('button', { name: /^待维护 ?\d/ }).click()
  await devices(page).filter({ hasText: name! }).first().click()
  await here(page).getByText('筒体是否无锈蚀、无变形').waitFor()
  await tap(page, '检查处理意见')
  await page.getByRole('dialog').getByPlaceholder('请输入').fill('已除锈')
  await page.evaluate(() => history.back()) // closes the box alone
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await tap(page, '检查处理意见')
  expect(await page.getByRole('dialog').getByPlaceholder('请输入').inputValue()).toBe('已除锈')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).dblclick()
  await arrive(page, 'smartFelist')
  await expect.poll(() => count(page, '待维护')).toBe(before)
})

it('a refill is asked for its day, and scrapping leaves the lists and counts', async () => {
  const page = await openLedger(202)
  await tap(page, '维护')
  await settled(page)
  const before = await count(page, '待报废')
  await devices(page).first().click()
  await tap(page, '报废')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await arrive(page, 'smartFelist')
  await expect.poll(() => count(page, '待报废')).toBe(before - 1)
  await tap(page, '设备')
  await devices(page).first().click()
  const sent = watchRequests(page, '/check/update/state')
  await tap(page, '充剂')
  await says(page, '选择充剂时间')
  await page.getByRole('button', { name: '确认' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await arrive(page, 'smartFelist')
  expect(sent).toMatchObject([{ type: 1, lastFillingTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) }])
})

it('a refill that is stored only after its page was left still reaches rows and counts', async () => {
  const page = await openLedger()
  await tap(page, '维护')
  await settled(page)
  const before = await count(page, '待充剂')
  await here(page).getByRole('button', { name: /^待充剂 ?\d/ }).click()
  await here(page).getByText(/已超期\d+天|剩余\d+天/).first().waitFor()
  await settled(page)
  await devices(page).first().click()
  await tap(page, '充剂')
  const goOn = await holdUp(page, '/check/update/state')
  await page.getByRole('button', { name: '确认' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await breath(page)
  await page.goBack()
  await arrive(page, 'smartFelist')
  goOn()
  await says(page, '操作成功')
  await expect.poll(() => count(page, '待充剂')).toBe(before - 1)
})

it('a label fills only what nobody has touched; what is missing is told in order', async () => {
  const page = await openLedger()
  await page.route('**/annihilator/dev/info*', async (route) => {
    await new Promise(later => setTimeout(later, 1500))
    await route.continue()
  })
  await page.evaluate(() => location.hash = '/fireExtinguisher/addFeDev/201/A/MH7001')
  await arrive(page, 'addFeDev')
  await here(page).getByLabel('型号').fill('自编')
  await expect.poll(() => here(page).getByLabel('标志明码').inputValue()).toBe('MH7001')
  expect(await here(page).getByLabel('型号').inputValue()).toBe('自编')
  await tap(page, '保存')
  await says(page, '请选择楼层！')
})

it('limits go out as they were typed, and not by Enter; a plain one keeps nothing of the smart one that was chosen for a moment', async () => {
  const page = await openLedger()
  const choose = async (name: string, words: string) => {
    await here(page).getByText(name, { exact: true }).click()
    await page.getByRole('button', { name: '确认' }).waitFor()
    await breath(page)
    await page.locator('.van-picker-column__item:visible', { hasText: new RegExp(`^${words}$`) }).click()
    await breath(page)
    await tap(page, '确认')
    await expect.poll(() => here(page).getByText(words, { exact: true }).count()).toBeGreaterThan(0)
    await breath(page)
  }
  await go(page, '/fireExtinguisher/addFeDev/201/A/MH7001')
  await expect.poll(() => here(page).getByLabel('标志明码').inputValue()).toBe('MH7001')
  for (const [name, words] of [['楼层', 'F3'], ['设备属性', '智能设备'], ['设备类型', '手提式干粉灭火器'], ['巡检周期', '每月'], ['供应商', '平川安全'], ['品牌', '平川'], ['单位', 'Mpa'], ['对接方式', '中国电信']] as const) await choose(name, words)
  const sent = watchRequests(page, '/add/extinguisher')
  for (const [name, text] of [
    ['房间号/区域', '301'], ['使用年限(年)', '10'], ['充剂周期(年)', '2'], ['压力表设备号', '8675'], ['流量卡号', '8986'],
    ['最小值', '1.0'], ['最大值', '1.40'],
  ] as const) await here(page).getByLabel(name).fill(text)
  await page.keyboard.press('Enter')
  await breath(page)
  await refuse(page, '/add/extinguisher', '没有信号')
  await tap(page, '保存')
  await says(page, '没有信号')
  await choose('设备属性', '普通设备')
  await tap(page, '保存')
  await expect.poll(() => sent.length).toBe(2)
  expect(sent).toMatchObject([{ devKind: '1', minval: '1.0', maxval: '1.40', unit: '1', operatorId: '1' }, { devKind: '0', unit: '', operatorId: '' }])
})

const filled = (record: object) => JSON.parse(JSON.stringify(record), (_, value) => value === '' ? undefined : value)
it('an edit that changes nothing stores what was there, also without a supplier', async () => {
  const page = await openLedger()
  const list = await ask(page, '/platform/annihilator/dev/select/extinguishers?bid=201&page=1&limit=99&search=&floor=&devtype=&devKind=&type=&life=true&check=&checkState=')
  const unsupplied = list.find((one: { gIotBrandSupplier: unknown }) => !one.gIotBrandSupplier)
  const smart = list.find((one: { gIotExtinguisherProperty?: { minval: number } }) => one.gIotExtinguisherProperty?.minval === 0)
  for (const wanted of [unsupplied, smart]) {
    await go(page, `/fireExtinguisher/feEdit/${wanted.id}/201`)
    await settled(page)
    await tap(page, '保存')
    await says(page, '修改成功')
    const now = await ask(page, `/platform/annihilator/dev/select/extinguisherinfo?id=${wanted.id}`)
    expect(filled(now)).toEqual(filled({ ...wanted, gIotExtinguisherState: now.gIotExtinguisherState }))
    await breath(page)
  }
})
