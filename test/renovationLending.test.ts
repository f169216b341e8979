// Sensors that owners borrow: their applications, and the orders that come of them.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { arrive, ask, breath, cause, go, heading, here, holdUp, pullUp, refuse, says, tap, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

const lend = async (order: object): Promise<{ seq: number }> => cause('lend', order)
const order = (page: Page, place: string) => here(page).locator('.swiped', { hasText: place }).first()
const state = (page: Page) => here(page).locator('.card [role=status]')
const waits = (page: Page) => here(page).getByRole('button', { name: '通过' }).count()

it('an application comes as a message, is decided once, and stands among the orders with its sensors', async () => {
  const page = await userPhone()
  const { seq } = await lend({ bid: 207, num: 12 })
  const decisions = watchRequests(page, '/handle/confirm')
  await go(page, '/menu/notice/noticeproprietor/14')
  await here(page).locator('.message', { hasText: '申请借用12个传感器' }).getByRole('button', { name: '查看详情' }).click()
  await arrive(page, `messagedetail/${seq}`)
  await expect.poll(() => state(page).innerText()).toBe('待审批')
  const { orderId, describe } = await ask(page, `/platform/thalposis/handle/info?seq=${seq}`)

  await refuse(page, '/handle/info') // the reload fails, and the decision stands
  await tap(page, '通过', 2)
  await says(page, '已通过申请')
  expect(await state(page).innerText()).toBe('已通过')
  expect(await waits(page)).toBe(0)
  expect(decisions).toEqual([{ orderId, seq, confirm: 1 }])

  await go(page, '/proprietor/proprietorlist')
  const group = here(page).locator('section', { hasText: '滨江商务中心B座' })
  await expect.poll(() => group.locator('.swiped').first().innerText()).toMatch(/0\s*个\s*共\s*12\s*个/)
  await group.getByText(describe).waitFor()
})

it('a decision that somebody else has taken is refused, and shows', async () => {
  const page = await userPhone()
  const { seq } = await lend({ bid: 213 }) // another team's building
  await go(page, `/proprietor/messagedetail/${seq}`)
  await expect.poll(() => waits(page)).toBe(1)
  const other = await userPhone('13800000004')
  await go(other, `/proprietor/messagedetail/${seq}`)
  await tap(other, '拒绝')
  await says(other, '已拒绝申请')
  expect(await state(other).innerText()).toBe('已拒绝')
  await tap(page, '通过')
  await says(page, '该申请已被处理！')
  await expect.poll(() => state(page).innerText()).toBe('已拒绝')
  expect(await waits(page)).toBe(0)
})

/** Pulls a row to the left, as a mouse does; the click that ends it opens nothing. */
async function pullAside(page: Page, place: string) {
  const { x, y } = (await order(page, place).boundingBox())!
  await page.mouse.move(x + 200, y + 30)
  await page.mouse.down()
  await page.mouse.move(x + 80, y + 32, { steps: 6 })
  await page.mouse.up()
}

it('the place of the works is corrected, and the order shows it on return; nothing is saved before the order is there', async () => {
  const page = await userPhone()
  const changes = watchRequests(page, '/order/change')
  await go(page, '/proprietor/proprietorlist')
  const place = (await here(page).locator('.swiped .cut').first().innerText())
  await refuse(page, '/order/detail', '服务繁忙', 1)
  await pullAside(page, place)
  await order(page, place).getByRole('button', { name: '修改' }).click()
  await heading(page, '修改信息')
  await says(page, '服务繁忙')
  await tap(page, '保存')
  const field = here(page).getByLabel('装修位置')
  await expect.poll(() => field.inputValue()).toBe(place)
  await tap(page, '清空')
  await field.fill('  ')
  await breath(page)
  await tap(page, '保存')
  await says(page, '装修位置不能为空！')
  expect(changes).toEqual([])
  await field.fill(' 9层露台 ')
  await page.keyboard.press('Enter')
  await says(page, '修改成功')
  await heading(page, '业主无忧')
  expect(changes).toMatchObject([{ describe: ' 9层露台 ' }])
  await order(page, '9层露台').waitFor()

  const asked = watchRequests(page, '/order/list')
  await here(page).getByRole('searchbox').fill('露台')
  await here(page).getByRole('searchbox').press('Enter')
  await expect.poll(() => here(page).locator('.swiped').count()).toBe(1)
  await here(page).getByRole('searchbox').fill('')
  await expect.poll(() => here(page).locator('.swiped').count()).toBeGreaterThan(5)
  expect(asked.map(({ search }) => search)).toEqual(['露台', ''])
})

const sensor = (pointId: string, more: object) => ({ pointId, startTime: '2026-03-01 09:00:00', endTime: '2026-04-01 18:00:00', temperature: 21.5, power: 80, signals: 50, faultStatus: 1, ...more })
it('a sensor reads what it knows: signal, battery and fault only while it is enabled', async () => {
  const page = await userPhone()
  const pages = [
    [sensor('S1', { enableStatus: '0' }), sensor('S2', { enableStatus: 0, signals: null, faultStatus: 0 }), sensor('S3', { enableStatus: 1 }), sensor('S4', { enableStatus: 2 })],
    [sensor('S4', {}), sensor('S5', {})],
  ]
  await page.route('**/order/point/list*', (route) => {
    const nopage = Number(new URL(route.request().url()).searchParams.get('page'))
    return route.fulfill({ json: { code: 200, msg: '', data: { pointidByOrderid: pages[nopage - 1], totalNum: 5, enableNum: nopage }, nopage, pagetotal: 2 } })
  })
  await go(page, '/proprietor/proprietordetail/201/7')
  const cards = here(page).locator('.card')
  await cards.first().waitFor()
  const reads = await cards.evaluateAll(cards => cards.map(card => [
    (card as HTMLElement).innerText.replace(/\s+/g, ' '), ...[...card.querySelectorAll('[role=img]')].map(sign => sign.getAttribute('aria-label')),
  ]))
  const period = '2026-03-01 至 2026-04-01 18:00:00'
  expect(reads).toEqual([
    [`编号S1 已启用 ${period} 故障 21.5℃`, '信号50%', '电量80%'],
    [`编号S2 已启用 ${period} 21.5℃`, '电量80%'],
    [`编号S3 未启用 ${period} 21.5℃`, '信号0%', '电量0%'],
    [`编号S4 未启用 ${period}`, '信号0%', '电量0%'],
  ])
  await pullUp(page)
  await expect.poll(() => cards.count()).toBe(5)
  await expect.poll(() => here(page).locator('.counts').innerText()).toMatch(/共领用\s*5\s*个\s*已启用\s*2\s*个/)
})

it('a corrected place shows in the list, also when the form was left before the answer came', async () => {
  const page = await userPhone()
  await go(page, '/proprietor/proprietorlist')
  const place = await here(page).locator('.swiped .cut').last().innerText()
  const goOn = await holdUp(page, '/order/change')
  await order(page, place).scrollIntoViewIfNeeded()
  await pullAside(page, place)
  await order(page, place).getByRole('button', { name: '修改' }).click()
  await here(page).getByLabel('装修位置').fill('20层观景台')
  await tap(page, '保存')
  await page.goBack()
  await breath(page)
  goOn()
  await order(page, '20层观景台').waitFor()
})
