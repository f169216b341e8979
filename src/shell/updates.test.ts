import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp, nextTick } from 'vue'

const { service, opened, exit } = vi.hoisted(() => {
  const service = { ready: vi.fn(), check: vi.fn(), download: vi.fn(), install: vi.fn(), restart: vi.fn() }
  const opened = vi.fn(async () => {})
  const exit = vi.fn()
  window.device = { updates: service, browser: { open: opened }, app: { exit } }
  window.Capacitor = { isNativePlatform: () => true, getPlatform: () => 'android' }
  return { service, opened, exit }
})
import { popupinfo } from '../core/toast'
import UpdateDialog from './UpdateDialog.vue'
import { getUpdate, popupprogress, silentUpdate, updatecontent } from './updates'

const place = document.createElement('div')
let app: ReturnType<typeof createApp>
const words = () => place.textContent?.replace(/\s+/g, ' ').trim()
const buttons = () => [...place.querySelectorAll('button')].map(button => button.textContent)
const tap = (word: string) => [...place.querySelectorAll('button')].find(button => button.textContent === word)!.click()
const never = () => new Promise<never>(() => {})

async function offer(data: object) {
  vi.stubGlobal('fetch', async () => Response.json({ code: 200, data: { smallversion: '3.9.0', size: '4 MB', updatecontent: '更快;更稳', updatetype: '1', ...data } }))
  await getUpdate()
  await nextTick()
}
async function install(data: object = {}) {
  await offer(data)
  tap('立即安装')
  await vi.advanceTimersByTimeAsync(0)
}

beforeEach(() => {
  vi.useFakeTimers()
  popupinfo.value = { popupvisible: false, popupvalue: '' }
  service.check.mockResolvedValue({ description: '' })
  service.install.mockImplementation(never)
  app = createApp(UpdateDialog)
  app.mount(place)
})
afterEach(async () => {
  await vi.advanceTimersByTimeAsync(60_000) // whatever was under way has given up
  app.unmount()
  vi.clearAllMocks()
  vi.useRealTimers()
})

it('the dialog tells what is new and can wait', async () => {
  await offer({})
  expect(words()).toBe('发现新版本版本: 3.9.0 大小: 4 MB本次更新: 更快更稳稍后安装立即安装')
  tap('稍后安装')
  expect(updatecontent.value).toBeUndefined()
})

it('a forced update can not wait', async () => {
  await offer({ isforce: 1 })
  expect(buttons()).toEqual(['立即安装'])
})

it('new content is installed at once, with its progress', async () => {
  await install()
  service.install.mock.calls[0]![0](452, 1000)
  await nextTick()
  expect(buttons()).toEqual([])
  expect(words()).toContain('45.20%')
  expect(words()).toContain('正在更新中...')
})

it('content that is there already only wants a restart', async () => {
  service.check.mockResolvedValue(undefined)
  await install()
  expect(service.restart).toBeCalled()
})

it('content on its way without a question is not fetched twice', async () => {
  service.check.mockResolvedValue({ description: 'small fixes, silence please' })
  service.download.mockImplementation((progress) => {
    progress(1, 2)
    return never()
  })
  silentUpdate()
  await install()
  expect(popupinfo.value.popupvalue).toBe('请稍后重启应用！')
  expect([service.install.mock.calls.length, popupprogress.value]).toEqual([0, true])
})

it('only the exact word keeps an update silent', async () => {
  service.check.mockResolvedValue({ description: 'SILENCE' })
  await silentUpdate()
  expect(service.download).not.toBeCalled()
})

it.each([
  ['the check fails', () => service.check.mockRejectedValue(new Error('offline')), 0],
  ['the check never answers', () => service.check.mockImplementation(never), 30_000],
  ['the download fails', () => service.install.mockRejectedValue(new Error('offline')), 0],
  ['the download never moves', () => {}, 30_000],
])('the buttons come back when %s', async (_, arrange, after) => {
  arrange()
  await install({ isforce: '1' })
  if (after) {
    await vi.advanceTimersByTimeAsync(after - 1)
    expect(buttons()).toEqual([])
    await vi.advanceTimersByTimeAsync(1)
  }
  await nextTick()
  expect(buttons()).toEqual(['立即安装'])
  expect(popupinfo.value.popupvalue).toBe('操作异常，请稍后再试！')
})

it('a slow download that moves goes on', async () => {
  await install()
  for (const received of [1, 2, 3]) {
    await vi.advanceTimersByTimeAsync(29_000)
    service.install.mock.calls[0]![0](received, 100)
  }
  expect(popupprogress.value).toBe(true)
})

it.each([
  ['https://shop.example/app', true],
  ['javascript:alert(1)', false],
])('a new build at %s: opened %s', async (downurl, opens) => {
  await install({ updatetype: 2, downurl })
  expect([opened.mock.calls.length, exit.mock.calls.length]).toEqual(opens ? [1, 1] : [0, 0])
  expect(popupinfo.value.popupvalue).toBe(opens ? '' : '操作异常，请稍后再试！')
})
