// Gas extinguishing and smoke control.
import { expect, it } from 'vitest'
import { arrive, ask, cameraPhone, cause, go, here, sheet, tab, tap, useBrowser, userPhone } from './browser.ts'

useBrowser()

it('a cylinder that loses its filling shows it in row, detail, records and message', async () => {
  await cause('gas', { bid: 201, pid: '201-11004' })
  const page = await userPhone()
  await go(page, '/gasfire/gasFireList/201/A座')
  await tab(page, '气体钢瓶')
  await here(page).locator('.point-card:visible').filter({ hasText: '11004' }).getByText('液位异常').click()
  await arrive(page, 'gasFireCylinder')
  await here(page).getByText('液位过低').first().waitFor()
  const [message] = await ask(page, '/platform/msg/msgList?typeId=23&page=1&limit=1')
  expect(message).toMatchObject({ bid: 201, pid: '201-11004' })
})

it('the photo of a pressure sensor is there after a reload, and can be deleted', async () => {
  const page = await cameraPhone()
  await go(page, '/windsystem/windPressureDetail/201/201-13004/201-13004')
  await here(page).getByText(/^-5\d/).first().waitFor()
  await tap(page, '添加照片')
  await sheet(page).filter({ hasText: '拍照' }).click()
  await here(page).getByLabel('照片1').waitFor()
  await page.reload()
  await here(page).getByLabel('照片1').click()
  await page.getByRole('button', { name: /删除/ }).last().click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await here(page).getByLabel('添加照片').waitFor()
})

it('a reading without its time doesn\'t take the others along', async () => {
  const page = await userPhone()
  const data = [{ value: 20, logTime: '2024-05-03 08:00:00' }, { value: 30, logTime: null }]
  await page.route('**/draught/fun/press/history*', route => route.fulfill({ json: { code: 200, data } }))
  await go(page, '/windsystem/windPressureDetail/201/201-13004/201-13004')
  await tap(page, '记录')
  await here(page).locator('.chart text').getByText('08:00').waitFor()
})
