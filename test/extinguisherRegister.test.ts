// The extinguisher register: added by label or by hand, replaced, edited and checked each month.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { arrive, breath, cameraPhone, go, here, says, settled, sheet, tap, useBrowser, watchRequests } from './browser.ts'

useBrowser()

const device = (page: Page, place: string) => here(page).locator('.device', { hasText: place }).first()
async function openRegister() {
  const page = await cameraPhone()
  await go(page, '/extinguisher/extinguisherhome')
  await here(page).locator('.building').first().click()
  await arrive(page, 'extinguisherlist')
  await device(page, '').waitFor()
  return page
}
async function enter(page: Page, code: string, place: string) {
  await here(page).getByPlaceholder('请输入要添加的灭火器标志明码').fill(code)
  await page.keyboard.press('Enter')
  await arrive(page, 'extinguisheraddinf')
  await here(page).getByLabel('使用年限').fill('8')
  await breath(page)
  await tap(page, '下一步')
  await arrive(page, 'extinguisherAddDetail')
  await here(page).getByLabel('所在位置').fill(place)
  await tap(page, '保存')
  await arrive(page, 'extinguisherdetail')
  await here(page).getByText(place).waitFor()
}

it('one is added, replaced and edited: each time its own page follows, and Back leads to the list', async () => {
  const page = await openRegister()
  await tap(page, '添加')
  await enter(page, 'M7001', '北门岗亭')
  await here(page).getByText('守安').waitFor()
  await tap(page, '更换')
  await enter(page, 'X9', '南门岗亭')
  await tap(page, '编辑')
  await here(page).getByLabel('所在位置').fill('西门岗亭')
  await tap(page, '添加照片')
  await sheet(page).filter({ hasText: '拍照' }).click()
  const sent = watchRequests(page, '/extinguisher/edit')
  await tap(page, '保存')
  await arrive(page, 'extinguisherdetail')
  await here(page).getByText('西门岗亭').waitFor()
  await here(page).getByLabel('照片1').waitFor()
  expect(sent).toMatchObject([{ bid: '201', location: '西门岗亭', pic: [{ path: expect.any(String) }] }])
  await page.goBack()
  await arrive(page, 'extinguisherlist')
  await device(page, '西门岗亭').waitFor()
  expect(await here(page).locator('.device', { hasText: '北门岗亭' }).count()).toBe(0)
})

it('a check counts only what differs from the answers expected, and shows among the others', async () => {
  const page = await openRegister()
  await here(page).locator('.device').nth(3).click()
  await tap(page, '月检')
  await arrive(page, 'MonthlyInspection')
  await settled(page)
  await here(page).getByRole('radio', { name: '否' }).first().click()
  await here(page).getByPlaceholder('在这里可以输入其他情况').fill('字'.repeat(201))
  await page.getByText('限200字').waitFor()
  await page.getByRole('button', { name: '确认' }).click()
  await here(page).getByPlaceholder('在这里可以输入其他情况').fill('压力低')
  const sent = watchRequests(page, '/monthly/result')
  await tap(page, '提交')
  await says(page, '提交成功')
  await arrive(page, 'extinguisherdetail')
  expect(sent).toMatchObject([{ result: '1', remark: '压力低', questions: [{ hasright: 1, id: 71 }, { hasright: 0 }, { hasright: 0, result: '1' }, { hasright: 0 }] }])
  await here(page).locator('.row').filter({ visible: true }).first().getByText('异常').waitFor()
})

it('a check, its photo and an edit stay with their extinguisher, whatever is opened, gone back to and reloaded in between', async () => {
  const page = await openRegister()
  await here(page).locator('.device').nth(5).click()
  await arrive(page, 'extinguisherdetail')
  const eid = /extinguisherdetail\/(\d+)/.exec(page.url())![1]!
  const own = { bid: '201', eid }
  await tap(page, '月检')
  await arrive(page, 'MonthlyInspection')
  await go(page, '/extinguisher/extinguisherhome')
  await here(page).locator('.building').nth(1).click()
  await arrive(page, 'extinguisherlist')
  await here(page).locator('.device').first().click()
  await arrive(page, 'extinguisherdetail')
  for (const part of ['extinguisherlist', 'extinguisherhome', 'MonthlyInspection']) {
    await settled(page)
    await page.goBack()
    await arrive(page, part)
  }
  await page.reload()
  await here(page).getByRole('radio').first().waitFor()
  await page.evaluate(() => {
    const { append } = FormData.prototype
    FormData.prototype.append = function (...field: unknown[]) {
      document.documentElement.dataset[`sent${String(field[0])}`] = String(field[1])
      Reflect.apply(append, this, field)
    }
  })
  await tap(page, '添加照片')
  await sheet(page).filter({ hasText: '拍照' }).click()
  await here(page).getByLabel('照片1').waitFor()
  expect(await page.evaluate(() => ({ ...document.documentElement.dataset }))).toMatchObject({ sentbid: '201', senteid: eid })
  const sent = watchRequests(page, '/platform/extinguisher/monthly/result')
  await tap(page, '提交')
  await arrive(page, `extinguisherdetail/${eid}`)
  expect(sent).toMatchObject([{ ...own, pic: [{}] }])
  await here(page).locator('.row').filter({ visible: true }).first().waitFor() // the checks, also after the reload

  // An address alone may name another one's place: the form shows what is stored.
  await go(page, '/extinguisher/extinguisherEdit/别处')
  const place = here(page).getByLabel('所在位置')
  await expect.poll(() => place.inputValue()).toMatch(/./)
  expect(await place.inputValue()).not.toBe('别处')
})
