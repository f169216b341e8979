// However often a page is opened and left, nothing of it stays.
import { expect, it } from 'vitest'
import { go, useBrowser, userPhone } from './browser.ts'

useBrowser()

it('forty pages opened and left take no more room than ten', async () => {
  const page = await userPhone()
  await go(page, '/menu/mine/setting')
  const session = await page.context().newCDPSession(page)
  const heap = async () => {
    await session.send('HeapProfiler.collectGarbage')
    return (await session.send('Runtime.getHeapUsage')).usedSize
  }
  const visit = async (times: number, from = 0) => {
    for (let i = 0; i < times; i++) {
      await page.evaluate(to => location.hash = to, `#/menu/notice/noticesystem/${from + i}`)
      await page.waitForFunction(() => document.body.inert === false && location.hash.includes('noticesystem'))
      await page.waitForTimeout(130)
      await page.evaluate(() => history.back())
      await page.waitForFunction(() => location.hash.includes('setting'))
      await page.waitForTimeout(130)
    }
    await page.waitForTimeout(800)
  }
  await visit(10)
  const early = await heap()
  await visit(30, 10)
  expect(await heap() / early).toBeLessThan(1.1)
})
