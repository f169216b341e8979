import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'

const opened = vi.hoisted(() => {
  const opened = vi.fn()
  window.device = { browser: { open: opened } }
  return opened
})
import { closeAd, closesh, getAd, getsh, interAd, showAd, showsh } from './overlays'
import { setCurrentOrg } from './session'

const answers: Record<string, unknown> = {}
const sent: string[] = []
vi.stubGlobal('fetch', async (url: string, { body = '' }) => {
  const path = new URL(url, 'http://x').pathname.split('/').at(-1)!
  sent.push(path + body)
  return Response.json({ code: 200, msg: '', data: answers[path] })
})

beforeEach(() => {
  sent.length = 0
  closeAd()
  showsh.value = undefined
})

it('only the first advert shows, and opens only a web address', async () => {
  answers.getAdvert = []
  await getAd()
  expect(showAd.value).toBeUndefined()

  answers.getAdvert = [{ photoPath: 'a.png', linkUrl: 'https://a.example' }, { photoPath: 'b.png' }]
  await getAd()
  await interAd()
  expect(opened).toBeCalledWith('https://a.example')
  expect(showAd.value?.photoPath).toBe('a.png')

  opened.mockClear()
  showAd.value = { photoPath: 'a.png', linkUrl: 'javascript:alert(1)' }
  await interAd()
  expect(opened).not.toBeCalled()
})

it.each([[0, true], ['0', true], [1, false], [null, false]])('a pop-out of status %s: %s', async (status, shows) => {
  answers.info = { id: 5, status }
  await getsh()
  expect(!!showsh.value).toBe(shows)
})

it('a closed pop-out is marked read, stays closed and may bring an advert', async () => {
  answers.info = { id: 5, status: 0 }
  answers.read = [{ photoPath: 'c.png' }]
  await getsh()
  await Promise.all([getsh(), closesh()])
  expect(sent).toEqual(['info', 'info', 'read{"id":5}'])
  expect(showsh.value).toBeUndefined()
  expect(showAd.value?.photoPath).toBe('c.png')
})

it('each other team has its own pop-out', async () => {
  for (const [org, calls] of [[7, 1], ['7', 1], [8, 2], [-1, 2]] as const) {
    setCurrentOrg(org)
    await nextTick()
    expect(sent).toHaveLength(calls)
  }
})
