// A phone-sized browser on the built application with a demo platform of its own.
import { afterAll, afterEach, beforeAll, expect } from 'vitest'
import { chromium, type Browser, type BrowserContextOptions, type Locator, type Page } from 'playwright-core'
import { start } from '../platform/server.ts'

const phone: BrowserContextOptions = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true, locale: 'zh-CN', timezoneId: 'Asia/Shanghai', reducedMotion: 'reduce' }

export let url = ''
let browser: Browser
let close = () => {}

/** Starts platform and browser once for the tests of a file. */
export function useBrowser() {
  beforeAll(async () => {
    process.env.UNPACKED = 'yes'
    const started = await start(0)
    url = started.url
    close = () => {
      started.server.closeAllConnections()
      started.server.close()
    }
    browser = await chromium.launch({
      executablePath: process.env.CHROME ?? '/usr/bin/chromium',
      args: ['--disable-background-networking', '--disable-component-update', '--disable-sync', '--disable-quic'],
    })
  })
  // A phone that stays open goes on working: the slower the machine, the more of them at once.
  afterEach(() => Promise.all(browser.contexts().map(async (context) => {
    await Promise.all([context, ...context.pages()].map(held => held.unrouteAll({ behavior: 'ignoreErrors' })))
    await context.close()
  })))
  afterAll(async () => {
    await browser?.close()
    close()
  })
}

/** A new phone: nothing stored, nothing open. */
export async function newPhone(options: BrowserContextOptions = {}): Promise<Page> {
  const context = await browser.newContext({ ...phone, ...options })
  await context.addInitScript(keepToasts)
  await context.addInitScript(markMoved)
  await context.addInitScript(tapApart)
  const page = await context.newPage()
  await page.addLocatorHandler(page.locator('[data-moved]').first(), async () => {}) // whatever is done next waits until there is none
  page.setDefaultTimeout(15_000) // for a busy machine
  const rate = Number(process.env.SLOW) // an old phone: `SLOW=12 npm test`
  if (rate) await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate })
  return page
}

/** A phone on which a demo user logged in some time ago. Ends on the first page. */
export async function logIn(page: Page, number = '13800000001', password = 'demo1234') {
  const ask = async (path: string, headers: object, body?: object) => {
    const reply = await fetch(`${url}/platform/${path}`, { method: body ? 'POST' : 'GET', headers: { 'content-type': 'application/json', ...headers }, body: body && JSON.stringify(body) })
    return (await reply.json()).data
  }
  const headers = { Dev: 'app', ...await ask('authorized/login', {}, { phone: number, password }) }
  const { organs } = await ask('center/user/my/organs', headers)
  const { user } = JSON.parse(Buffer.from(headers.Authorization.split('.')[1], 'base64url').toString())
  const { orgCode, roleCode } = organs[0]?.base ?? {}
  const stored = {
    firstLaunch: 'true', ...organs.length && { organs: JSON.stringify({ organs }) }, currentOrg: orgCode ?? '-1',
    headers: JSON.stringify({ ...headers, orgCode }), user: JSON.stringify({ user, roles: orgCode ? [roleCode] : [] }),
  }
  await page.addInitScript((stored) => {
    if (sessionStorage.known) return
    sessionStorage.known = 'yes'
    Object.assign(localStorage, stored)
  }, stored)
  await page.goto(url)
  await page.waitForURL(/menu\/home|guideRoot/)
}

/** The phone of a demo user, on the first page. */
export async function userPhone(number?: string, prepare?: (page: Page) => Promise<unknown>) {
  const page = await newPhone()
  await prepare?.(page)
  await logIn(page, number)
  return page
}
/** The same with a camera. */
export const cameraPhone = (number?: string) => userPhone(number, addCamera)

/** The page on the screen, its list and the rows of that. */
export const here = (page: Page) => page.locator('.page:visible').last()
export const list = (page: Page) => here(page).locator('.pull-list:visible')
export const rows = (page: Page) => here(page).locator('.rows .row').locator('visible=true')
export const row = (page: Page, words: string) => here(page).locator('.row', { hasText: words }).last()
/** Its header's title. */
export const title = (page: Page) => page.locator('.page:visible h1').last()
/** Turns to a tab. */
export const tab = (page: Page, name: string | RegExp) => here(page).getByRole('tab', { name }).click()
export const heading = (page: Page, text: string) => expect.poll(() => title(page).innerText()).toBe(text)
export const arrive = (page: Page, part: string) => page.waitForURL(address => address.hash.includes(part))

/** As long as a person needs until the next tap. */
export const breath = (page: Page) => page.waitForTimeout(400)

declare global {
  interface Window { toasts: string[] }
}
/** A toast stays in a list until a test has read it: on a busy machine it may have gone before anybody looks. */
function keepToasts() {
  window.toasts = []
  let shown: string | null | undefined
  new MutationObserver(() => {
    const text = document.querySelector('.toast')?.textContent
    if (text && text !== shown) window.toasts.push(text)
    shown = text
  }).observe(document, { childList: true, characterData: true, subtree: true })
}
/** Rows that have just moved take no tap: they say so, or a browser that is told to tap one scrolls about to get at it. */
function markMoved() {
  const { animate } = Element.prototype
  Element.prototype.animate = function (...how) {
    const animation = animate.apply(this, how)
    if (this.matches('.rows > *')) {
      this.toggleAttribute('data-moved', true)
      animation.finished.then(() => this.toggleAttribute('data-moved', !!this.getAnimations().length))
    }
    return animation
  }
}
/** Tests tap faster than people: to the application, a second passes before each tap. Only what the browser counts as a double tap is one. */
function tapApart() {
  let passed = 0
  const now = performance.now.bind(performance)
  performance.now = () => now() + passed
  const { get } = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')!
  Object.defineProperty(Event.prototype, 'timeStamp', { get() { return get!.call(this) + passed } })
  addEventListener('click', ({ detail }) => { if (detail === 1) passed += 1000 }, true)
}
/** Waits for a toast, and then as long as its reader. */
export async function says(page: Page, text: string) {
  await page.waitForFunction((text) => {
    const read = window.toasts.findIndex(toast => toast.includes(text))
    window.toasts.splice(0, read + 1)
    return read >= 0 || document.querySelector('.toast')?.textContent?.includes(text)
  }, text)
  await breath(page)
}

/** Goes to an address of the application, and waits for the page there. */
export async function go(page: Page, path: string) {
  await page.evaluate(path => { location.hash = path }, path)
  await page.waitForURL(address => decodeURI(address.hash).startsWith(`#${path}`))
  await page.waitForFunction(() => history.state?.trail)
  await settled(page)
}
/** Taps a control by its words, on the page that is shown or on what lies over it. */
export async function tap(page: Page, name: string | RegExp, clickCount = 1) {
  await settled(page)
  await page.getByRole('button', { name, exact: true }).locator('visible=true').last().click({ clickCount })
}
/** Signs on the pad that is open, and lets the signature go. */
export async function signName(page: Page) {
  await breath(page)
  const { x, y } = (await page.locator('canvas.surface').boundingBox())!
  await page.mouse.move(x + 60, y + 60)
  await page.mouse.down()
  await page.mouse.move(x + 200, y + 160, { steps: 4 })
  await page.mouse.up()
  await tap(page, '完成')
}
/** The names that rise from the foot to be tapped. */
export const sheet = (page: Page) => page.locator('.choices:visible button')
/** Pulls the list down, which stands at its beginning. */
export async function pullDown(page: Page) {
  const { y } = (await list(page).boundingBox())!
  await page.mouse.move(200, y + 100)
  await page.mouse.down()
  await page.mouse.move(200, y + 112) // a finger begins slowly
  await page.mouse.move(200, y + 300, { steps: 4 })
  await page.mouse.up()
}
/** A finger on its way to this element comes down just when the rows of the list have moved. What comes back waits for that. */
export async function tapLate(page: Page, target: Locator) {
  const { x, y, width, height } = (await target.boundingBox())!
  const late = await list(page).evaluateHandle((list, [x, y]) => ({ tapped: new Promise<void>((done) => {
    new MutationObserver((_, observer) => {
      observer.disconnect()
      requestAnimationFrame(() => {
        (document.elementFromPoint(x!, y!) as HTMLElement).click()
        done()
      })
    }).observe(list.querySelector('.rows')!, { childList: true })
  }) }), [x + width / 2, y + height / 2])
  return () => late.evaluate(({ tapped }) => tapped)
}
/** Scrolls the list to its end and past it. */
export async function pullUp(page: Page) {
  await list(page).evaluate(box => box.scrollTop = box.scrollHeight)
  await page.waitForTimeout(350)
  await list(page).dispatchEvent('wheel', { deltaY: 100 })
}
/** Moves the map on the page, once it is there. */
export async function dragMap(page: Page) {
  await here(page).locator('.leaflet-container').waitFor()
  await page.waitForTimeout(500)
  await page.mouse.move(200, 500)
  await page.mouse.down()
  await page.mouse.move(200, 300, { steps: 8 })
  await page.waitForTimeout(200)
  await page.mouse.up()
  await page.waitForTimeout(300)
}
/** Holds a row until several can be chosen. */
export async function hold(page: Page, row: number) {
  await settled(page)
  await rows(page).nth(row).hover({ position: { x: 60, y: 40 } })
  await page.mouse.down()
  await here(page).getByRole('button', { name: '取消' }).waitFor()
  await page.mouse.up()
  await page.waitForTimeout(600) // taps right after a long press belong to it
}
/** Gives the phone a camera, before it is used. Its pictures are all alike. */
export const addCamera = (page: Page) => page.addInitScript(() => {
  window.device = {
    ...window.device,
    camera: { small: async (picture: Blob) => picture, picture: async () => new Promise<Blob | null>((resolve) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: 40, height: 30 })
      canvas.getContext('2d')!.fillRect(0, 0, 40, 30)
      canvas.toBlob(resolve, 'image/jpeg')
    }) },
  }
})
/** Gives the phone notifications, before it is used. */
export const addNotifications = (page: Page) => page.addInitScript(() => {
  window.device = { ...window.device, push: {
    init: async () => {}, registrationID: async () => 'phone-1', clear: async () => {}, badge() {},
    onOpened: (opened: (extra: string) => void) => addEventListener('notification', event => opened((event as CustomEvent).detail)),
  } }
})
/** The user opens a notification of this type in one of the teams. */
export const openNotification = (page: Page, type: number, orgCode: string) =>
  page.evaluate(detail => dispatchEvent(new CustomEvent('notification', { detail })), JSON.stringify({ type, orgCode }))
/** The platform refuses this call, so many times or from now on. */
export const refuse = (page: Page, path: string, msg = '服务繁忙', times?: number) =>
  page.route(`**${path}*`, route => route.fulfill({ json: { code: 500, msg } }), { times })
/** This call waits on its way to the platform; what comes back lets it go on. */
export async function holdUp(page: Page, path: string, times?: number) {
  let goOn!: () => void
  const free = new Promise<void>(resolve => goOn = resolve)
  await page.route(`**${path}*`, async (route) => {
    await free
    await route.fallback()
  }, { times })
  return goOn
}
/** The platform does what this call asks, but its next answer gets lost. */
export const lose = (page: Page, path: string) => page.route(`**${path}*`, async (route) => {
  await route.fetch()
  await route.abort()
}, { times: 1 })
/** What the platform itself answers, also to what is done past the screens, as on another phone. */
export const ask = (page: Page, path: string, body?: object) => page.evaluate(async ({ path, body }) => {
  const headers = { ...JSON.parse(localStorage.headers), 'content-type': 'application/json' }
  const reply = await fetch(path, { headers, ...body && { method: 'POST', body: JSON.stringify(body) } })
  return (await reply.json()).data
}, { path, body })

/** From now on the phone's time passes only by `page.clock.runFor`, until `resume`. The clock must have been installed. */
export const stopClock = async (page: Page) => page.clock.pauseAt(await page.evaluate(() => Date.now()) + 5000) // it can't go back

/** Something happens outside the phone: see the requests in README.md. What came of it. */
export const cause = async (what: string, told: object = {}) => (await fetch(`${url}/demo/${what}`, { method: 'POST', body: JSON.stringify(told) })).json()
/** Gives somebody a role in a team; without one the person is out of it. */
export const putInto = (orgCode: string, userid: number, roleCode?: string) => cause('team', { userid, orgCode, roleCode })
/** Makes another team the current one, on one of the tabs' main pages. */
export async function chooseTeam(page: Page, name: string) {
  await tap(page, '切换团队')
  await page.getByRole('dialog').getByText(name).click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
}

/** Waits until no page slides any more. */
export const settled = (page: Page) => page.waitForFunction(() => !document.body.inert && !document.querySelector('[class*="-enter-active"], [class*="-leave-active"]'))

/** Back leads out of the application. */
export async function isFirst(page: Page) {
  await settled(page)
  await page.goBack()
  await expect.poll(() => page.url()).toBe('about:blank')
}

/** The requests from now on whose path ends like this, with their queries or bodies. */
export function watchRequests(page: Page, path: string) {
  const seen: Record<string, string>[] = []
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url())
    if (pathname.endsWith(path)) seen.push(request.method() === 'POST' ? request.postDataJSON() : Object.fromEntries(searchParams))
  })
  return seen
}
