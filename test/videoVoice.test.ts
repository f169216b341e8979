// Spoken commands.
import { expect, it } from 'vitest'
import { go, here, logIn, newPhone, stopClock, useBrowser, watchRequests } from './browser.ts'

useBrowser()

it('what was said can be corrected; neither a refusal nor a way out leaves the screen busy', async () => {
  const page = await newPhone()
  await page.addInitScript(() => {
    window.device = {
      ...window.device,
      recorder: { allowed: async () => true, record: (_: number, end: AbortSignal) => new Promise(done => end.addEventListener('abort', () => done(new File(['sound'], '1.webm')))) },
    }
  })
  await logIn(page)
  await go(page, '/speechRecognition/speechDetail')
  const talk = here(page).getByRole('button', { name: '按住说话' })
  const hold = async (ms: number) => {
    const { x, y } = (await talk.boundingBox())!
    await page.mouse.move(x + 40, y + 40)
    await stopClock(page)
    await page.mouse.down()
    await page.clock.runFor(ms)
    await page.mouse.up()
    await page.clock.resume()
  }
  await page.clock.install()
  await hold(400)
  expect(await here(page).getByText('请问您需要什么帮助？').count()).toBe(1)

  await page.route('**/file/uploadVoice', route => route.fulfill({ status: 502 }), { times: 1 })
  await hold(1300)
  await here(page).getByText('您请求的数据暂时无法展示呢').waitFor()
  await talk.waitFor()
  await hold(1300)
  const line = here(page).getByRole('textbox', { name: '指令' })
  await expect.poll(() => line.textContent()).toBe('查看今天的火警')
  await here(page).getByText('您请求的数据已展示').waitFor()

  const sent = watchRequests(page, '/analyzeTextByEdit')
  await here(page).getByText('轻点编辑').click()
  await page.waitForTimeout(200)
  await page.keyboard.type('吗')
  await here(page).locator('.cover').click({ position: { x: 10, y: 10 } })
  await here(page).getByText('您请求的数据暂时无法展示呢').waitFor()
  expect(sent).toMatchObject([{ text: '查看今天的火警吗' }])
})
