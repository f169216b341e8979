// Renovation contracts: from a building's prices over the cart to the signed document.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { arrive, ask, breath, cause, go, here, holdUp, list, rows, says, tap, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

const cards = (page: Page) => list(page).locator('.contract')
const field = (page: Page, name: string) => here(page).getByPlaceholder(name)
const plus = (page: Page, item: string) => here(page).locator('.pane .price-row', { hasText: item }).locator('.van-stepper__plus')

/** A phone on the form of a contract for the first building, with one thing in its cart. */
async function beginContract() {
  const page = await userPhone()
  await go(page, '/secondDecoration/decorationMain')
  await tap(page, '立即签单')
  await rows(page).first().click()
  await plus(page, '更换探测器底座').click()
  await tap(page, '去签单')
  return page
}

it('a building gets its first price; the cart is right to the cent, and one contract comes of it, however often the button is tapped', async () => {
  const page = await userPhone()
  await go(page, '/secondDecoration/decorationMain')
  await cards(page).first().waitFor()

  await tap(page, '设置')
  await tap(page, '项目报价')
  await arrive(page, 'quoteSettings')
  await rows(page).filter({ hasText: '人才公寓2号楼' }).click()
  await here(page).getByText('暂无数据').waitFor()
  for (const [name, price] of [['移位火灾烟感探测器', '12.5'], ['线缆', '0.1']]) {
    await tap(page, '新增')
    await arrive(page, 'quoteAdd')
    await field(page, '例如').fill(name!)
    await field(page, '请输入数字').fill(price!)
    await tap(page, '保存')
    await says(page, '添加成功')
    await here(page).getByText(name!).waitFor() // without a pull
  }
  await page.goBack()
  await page.goBack()

  await tap(page, '立即签单')
  await rows(page).filter({ hasText: '人才公寓2号楼' }).click()
  await tap(page, '去签单')
  await says(page, '请选择！')
  await plus(page, '移位火灾烟感探测器').click({ clickCount: 3 })
  await plus(page, '线缆').click({ clickCount: 2 })
  await here(page).getByText('共￥37.7').waitFor()
  await tap(page, '去签单')

  const orders = watchRequests(page, '/signOrder')
  const searches = watchRequests(page, '/getCompanyList')
  await field(page, '自动联想').fill('星河')
  await here(page).getByRole('button', { name: '星河商业管理有限公司' }).click()
  await field(page, '联系人姓名').fill('许文')
  await field(page, '联系人电话').fill('12900000001')
  await tap(page, '完成')
  await says(page, '请输入正确的手机号码')
  await field(page, '联系人电话').fill('13900000001')
  await here(page).getByText('折扣价').click()
  await field(page, '请输入折扣价').fill('37.')
  await here(page).getByText('已优惠￥0.70').waitFor()
  await tap(page, '完成', 3)
  await arrive(page, 'decorationMain')
  await cards(page).first().getByText('￥37').waitFor()
  expect(await cards(page).filter({ hasText: '￥37' }).count()).toBe(1)
  expect(searches).toHaveLength(1)
  expect(orders).toMatchObject([{ owner: '星河商业管理有限公司', price: '37.7', discount: '37.', items: [{ num: 3, tprice: 37.5 }, { num: 2, tprice: 0.2 }] }])
})

/** Pulls a contract to the left, by mouse. */
async function pullAside(page: Page, words: string) {
  await breath(page)
  const { x, y, width } = (await cards(page).filter({ hasText: words }).first().boundingBox())!
  await page.mouse.move(x + width - 40, y + 40)
  await page.mouse.down()
  await page.mouse.move(x + 40, y + 42, { steps: 5 })
  await page.mouse.up()
  await breath(page)
}

it('a waiting contract is voided; one that was signed meanwhile says so and shows its new state', async () => {
  const page = await userPhone()
  await go(page, '/secondDecoration/decorationMain')
  const waiting = cards(page).filter({ hasText: '签署中' })
  await waiting.first().waitFor()
  const name = (await waiting.nth(2).locator('.name').innerText())
  await pullAside(page, name)
  await waiting.nth(2).getByRole('button', { name: '作废' }).click()
  await page.getByText('您确认要废除该合同？').waitFor()
  await tap(page, '确认')
  await cards(page).filter({ hasText: name }).first().getByText('已作废').waitFor()

  const first = await waiting.first().locator('.name').innerText()
  await cause('sign')
  await pullAside(page, first)
  await waiting.first().getByRole('button', { name: '作废' }).click()
  await tap(page, '确认')
  await says(page, '甲方已签署，不能作废！')
  await cards(page).filter({ hasText: first }).first().getByText('施工中').waitFor()
})

it('a contract shows its document, and what it says of its state', async () => {
  const page = await userPhone()
  await go(page, '/secondDecoration/decorationMain')
  await cards(page).filter({ hasText: '签署中' }).last().locator('.name').click()
  await arrive(page, 'contractPdf')
  await here(page).getByText('该合同甲方尚未签署').waitFor()
  await here(page).getByRole('button', { name: '第1页' }).click()
  await page.locator('.viewer:visible').click()
  await page.goBack()
  await arrive(page, 'decorationMain')
})

it('a contract form that was loaded anew has no cart: it leads to the contracts, and Back out of the area', async () => {
  const page = await beginContract()
  await arrive(page, 'improveContract')
  await page.reload()
  await arrive(page, 'decorationMain')
  await cards(page).first().waitFor()
  await breath(page)
  await page.goBack()
  await arrive(page, 'homeMain')
})

it('a contract whose form was left before the answer stands in the list all the same', async () => {
  const page = await beginContract()
  await field(page, '自动联想').fill('先走一步公司')
  await field(page, '联系人姓名').fill('许文')
  await field(page, '联系人电话').fill('13900000002')
  let answer!: () => void
  await page.route('**/signOrder*', async (route) => {
    const response = await route.fetch()
    await new Promise<void>(resolve => answer = resolve)
    await route.fulfill({ response })
  })
  await tap(page, '完成')
  for (const part of ['equipmentQuotes', 'decorationBuildingList', 'decorationMain']) {
    await breath(page)
    await page.goBack()
    await arrive(page, part)
  }
  expect(await cards(page).filter({ hasText: '先走一步' }).count()).toBe(0)
  answer()
  await cards(page).filter({ hasText: '先走一步' }).waitFor()
})

it('prices that change while the form is filled in are in the cart on the way back', async () => {
  const page = await userPhone()
  await go(page, '/secondDecoration/equipmentQuotes/202')
  await plus(page, '更换探测器底座').click()
  await here(page).getByText('共￥12.5').waitFor()
  await tap(page, '去签单')
  await field(page, '自动联想').fill('云帆')
  await field(page, '联系人姓名').fill('许文')
  await field(page, '联系人电话').fill('13900000002')
  const { offerResultList: [{ optionList }] } = await ask(page, '/platform/contract/offer/list?bid=202')
  const { offerId, offerName: name } = optionList.find(({ offerName }: { offerName: string }) => offerName === '更换探测器底座')
  await ask(page, '/platform/contract/offer/update', { bid: 202, offerId, name, price: '20' })
  await tap(page, '完成')
  await says(page, '报价已更新')
  await page.goBack()
  await here(page).getByText('共￥20').waitFor()
  await tap(page, '去签单')
  expect(await field(page, '联系人电话').inputValue()).toBe('13900000002') // nobody types that twice

  const letGo = await holdUp(page, '/signOrder')
  await tap(page, '完成')
  await page.goBack()
  letGo()
  await here(page).getByText('共￥0').waitFor() // the contract is made
  await plus(page, '更换探测器底座').click()
  await tap(page, '去签单')
  expect(await field(page, '联系人电话').inputValue()).toBe('')
})

it('from the signature to the last point that works, the row follows without a pull', async () => {
  const page = await userPhone()
  await cause('sign')
  await go(page, '/secondDecoration/decorationMain')
  const card = cards(page).filter({ hasText: '施工中' }).first()
  const at = await card.evaluate(card => [...card.parentElement!.children].indexOf(card))
  const row = cards(page).nth(at)
  await row.click()
  const items = here(page).locator('nav button')
  await items.first().waitFor()
  for (let i = 0; i < await items.count(); i++) {
    await items.nth(i).click()
    for (const field of await here(page).getByPlaceholder('例如：1-1-1').all()) await field.fill('1-1-1')
    for (const field of await here(page).getByPlaceholder('点位描述').all()) await field.fill('东侧走廊')
  }
  await tap(page, '保存并提交')
  await row.getByText('调试中').waitFor()
  await breath(page)
  await row.click()
  await here(page).getByText('未调通').first().waitFor()
  for (let bid = 201; bid < 210; bid++) await cause('test', { bid })
  await tap(page, '完成装修')
  await row.getByText('已完成').waitFor()
})
