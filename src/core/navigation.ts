// How pages come and go: one page for each history entry. A page left backwards is gone, the page under it is as it
// was, and a page opened forwards starts afresh. Screens only call `open`, `back` and `closeAll`.
import { computed, defineComponent, h, ref, shallowRef, type Component } from 'vue'
import {
  createRouter, createWebHashHistory, isNavigationFailure, NavigationFailureType, RouterView, START_LOCATION,
  type LocationQueryRaw, type RouteLocationNormalizedLoaded, type RouteRecordRaw,
} from 'vue-router'
import { currentOrg, currentUser, findTeam, hasTeam, loggedIn, onClear, same, switchTeam } from './session'
import { topmost } from '../device/over'
import type { Id } from './request'
import { toastTip } from './toast'

/** What a page is opened with: texts, numbers, booleans, lists and plain records. */
export type Values = Record<string, unknown>

interface Page {
  depth: number
  name: string
  values: Values
  /** The team that it acts for: the one that was current when it was opened. Without one it follows every switch. */
  team?: Id
  view: Component
}

declare module 'vue-router' {
  interface RouteMeta {
    page?: Page
    /** Opens only for a logged-in user. */
    auth?: boolean
    /** Shows or sends what its values name, so only the application opens it: a typed address leads to the area's first page. */
    handed?: boolean
    /** The words of a page that is only a picture. */
    title?: string
  }
}

/** The route table tells the names of its screens here. */
export interface Routes {}
export type RouteName = Routes extends { name: infer Name extends string } ? Name : string

export const HOME = '/menu/home/homeMain'
/** The tabs' first pages: the close control stops at them. */
export const MAIN = [HOME, '/menu/buildings/buildingMain', '/menu/notice/noticegroup', '/menu/mine/myproject']
/** This one, too, though it shows no tabs. */
const CHECKUP = '/menu/buildings/buildListMain'
/** Pages about whichever team is the current one. */
const FOLLOWING = [...MAIN, '/menu/team/perlist', '/menu/home/changeteam']
/** Browsers remember only so many entries: earlier ones can't be reached. */
const REMEMBERED = 50

export const router = createRouter({ history: createWebHashHistory(), routes: [] })

/** The addresses that the first page does without. They are there before anything is opened. */
let others: RouteRecordRaw[] = []
export function addRoutes(routes: RouteRecordRaw[], later: RouteRecordRaw[] = []) {
  for (const route of routes) router.addRoute(route)
  others = later
}
export const addOthers = () => addRoutes(others)

/** The pages up to the one on the screen. */
const pages = shallowRef<Page[]>([])
/** Their names; a feature root keeps these alive. */
export const includeArr = computed(() => pages.value.map(({ name }) => name))

export const backwards = ref(false)

/** The page comes without a slide: a phone shows a swipe back by itself, and the start page only leads on. */
export const unmoved = ref(false)
addEventListener('popstate', event => unmoved.value = event.hasUAVisualTransition)

/** The tab shell stays alive under other areas, until its user leaves. */
export const keptShell = ref('tabs')
onClear(() => {
  keptShell.value = ''
  pages.value = pages.value.slice(-1)
})

/** The area of each history entry up to the current one; the pages around the login stand in none. It lies in history.state, too, to survive a reload. */
let trail: string[] = []
let stateBefore: unknown
let height = 0
/** The next page's area is still on its way. */
export const arriving = ref(false)

/** The application itself goes back, as after a save: whatever lies over the page goes along. */
let leaving = false
/** The browser's Back closes what lies over the page, and leaves the page alone. */
function takenByOther() {
  const taken = !leaving && history.state?.position < (pages.value.at(-1)?.depth ?? 0) && !!topmost()
  if (taken) addEventListener('popstate', closeOther)
  return taken
}
/** First the browser returns to the page's own entry. On a busy phone a second press may have led it further away. */
function closeOther() {
  const apart = pages.value.at(-1)!.depth - history.state.position
  if (apart) return router.options.history.go(apart, false)
  removeEventListener('popstate', closeOther)
  topmost()?.()
}

/** What the application itself opens at the moment. */
let opening = ''

router.beforeEach(async (to, from) => {
  if (takenByOther()) return false
  const { user } = history.state ?? {}
  if (user != null && !same(user, currentUser.value.userid)) disown()
  stateBefore = history.state
  trail = history.state?.trail ?? trail
  if (from === START_LOCATION) height = document.body.clientHeight // there is no keyboard yet
  else if (from.path !== '/default' && !to.redirectedFrom) await closeKeyboard()
  arriving.value = true
  if (to.meta.auth && !loggedIn()) return { path: '/login', replace: true }
  const first = String(to.matched.at(-2)?.redirect)
  if (to.meta.handed && ![first, opening].includes(to.fullPath) && !history.state?.[to.fullPath]) return { path: first, replace: true }
})

/** What one user's pages were handed isn't for the next: such an entry becomes a plain address. */
function disown() {
  trail = history.state.trail.slice(0, -1).map((area: string, index: number) => trail[index] ?? area) // the pages below may have been replaced since
  history.replaceState(null, '')
  router.options.history.replace(router.options.history.location)
}

/** A page is measured when it comes: the window must have its full height by then. */
async function closeKeyboard() {
  document.body.inert = true // closes the soft keyboard and ignores a second tap
  let tries = 10 // a smaller window is no keyboard
  do await new Promise(resolve => setTimeout(resolve, 100))
  while (height - document.body.clientHeight >= 60 && --tries)
  height = document.body.clientHeight
  document.body.inert = false
}

router.afterEach((to, from, failure) => {
  leaving = false
  if (!isNavigationFailure(failure, NavigationFailureType.cancelled)) arriving.value = false // a later tap has its page on the way
  if (failure) return
  // Back and Forward change history.state before the guard, a new page changes it after the guard. So does a reload.
  const reloaded = from === START_LOCATION && !to.redirectedFrom
  const visited = (history.state === stateBefore || reloaded) && history.state.trail
  if (!visited) {
    unmoved.value = from.path === '/default'
    const below = history.state.trail ? trail.slice(0, -1) : trail // a replaced page leaves its trail
    trail = [...below, [...MAIN, CHECKUP].includes(to.path) ? to.path : to.matched.at(-2)?.path ?? ''].slice(-REMEMBERED)
    const team = hasTeam() && !FOLLOWING.includes(to.path) ? currentOrg.value : undefined
    history.replaceState({ ...history.state, trail, team, user: currentUser.value.userid }, '')
  }
  const { team, position: depth } = history.state
  // The page's team is the current one again, for its names, its rights and what is opened from it.
  if (team != null && !same(team, currentOrg.value)) actFor(team)
  const page = visited && pages.value.find(page => page.depth === depth) || createPage(to, depth, team)
  to.meta.page = page
  backwards.value = to.path === HOME || depth < (pages.value.at(-1)?.depth ?? 0)
  pages.value = [...pages.value.filter(page => page.depth < depth), page].slice(-REMEMBERED)
  keptShell.value = 'tabs'
})

function actFor(orgCode: Id) {
  const team = findTeam(orgCode)
  if (team) switchTeam(team)
}

/**
 * An area that doesn't arrive leaves the user where they are; the next tap asks for it again. In vain, if a newer version has
 * replaced its files meanwhile, and always in Firefox: only a reload helps then.
 */
router.onError(() => {
  leaving = arriving.value = false
  toastTip('服务连接出错，请重试或刷新页面！')
})

let count = 0
function createPage(to: RouteLocationNormalizedLoaded, depth: number, team?: Id): Page {
  const name = `${String(to.name)}_${++count}`
  return {
    depth,
    name,
    team,
    values: { ...to.query, ...to.params, ...history.state[to.fullPath] },
    view: defineComponent({ name, setup: () => () => h('div', { class: 'page' }, h(RouterView, { route: to })) }),
  }
}

/** Opens a page by its name, or by its address. A missing path parameter comes from the page on the screen. */
export function open(name: RouteName | `/${string}`, values?: Values, { query = {}, replace = false }: { query?: LocationQueryRaw, replace?: boolean } = {}) {
  addOthers()
  if (name.startsWith('/')) return router.push({ path: name, query, replace }).catch(() => {}) // onError has told the user
  const here = router.currentRoute.value
  const path = router.getRoutes().find(route => route.name === name)?.path ?? ''
  const all = { ...values }
  const params: Record<string, string | null> = {}
  for (const [, key = ''] of path.matchAll(/:(\w+)/g)) {
    all[key] ??= here.params[key] ? here.meta.page?.values[key] : ''
    params[key] = String(all[key]) || null
  }
  const to = router.resolve({ name, params, query })
  // JSON, because history.state takes no reactive objects. Under the address, because a replaced page leaves its state.
  opening = to.fullPath
  const state = { [to.fullPath]: JSON.parse(JSON.stringify(all)) }
  return router.push({ name, params, query, state, replace, force: !!values }).catch(() => {})
}

/** Goes back; home where the application has no earlier page, or to the start page without a team. Settles when the user is there, or can't get there. */
export async function back(steps = 1) {
  if (steps >= history.state.trail.length) return startOver(hasTeam() ? HOME : '/default')
  document.body.inert = true // or a quick second tap goes back twice
  const arrived = new Promise<void>((resolve) => {
    const stops = [router.afterEach(arrived), router.onError(arrived)]
    function arrived() {
      for (const stop of stops) stop()
      resolve()
    }
  })
  leaving = true
  if (await went(() => router.go(-steps))) return arrived
  document.body.inert = false
  await router.replace(HOME)
}

/** Whether the browser has the entry that it is sent to. */
function went(go: () => void) {
  return new Promise<boolean>((resolve) => {
    addEventListener('popstate', () => resolve(true), { once: true })
    go()
    let tries = 10 // short ones: on a busy phone each of them lets the browser go on
    const wait = () => tries-- ? setTimeout(wait, 100) : resolve(false)
    wait()
  })
}

/** Goes back without showing the page there, to the first one unless told how far: another one takes its place. */
export async function rewind(steps = trail.length - 1) {
  leaving = steps > 0
  if (steps <= 0 || await went(() => router.options.history.go(-steps, false))) return
  dispatchEvent(new PopStateEvent('popstate', { state: history.state })) // or the router takes a later Back for this one
}

/** The number of entries since the area was opened, the page on the screen included. */
function depthInArea() {
  const trail: string[] = history.state.trail
  let steps = 1
  while (trail.at(-1 - steps) === trail.at(-1)) steps++
  return steps
}

/** Goes back to the page from which the area was opened. */
export const closeAll = () => back(depthInArea())

/**
 * Leaves a finished flow for another page. Back never leads into it again: that page takes the place of the flow's first one.
 * The flow is so many pages long, or began with its area.
 */
export async function finish(name: RouteName | `/${string}`, values?: Values, length = depthInArea()) {
  await rewind(Math.min(length, depthInArea()) - 1)
  await open(name, values, { replace: true })
}

/** Opens a page to which nothing before it belongs any more. */
export async function startOver(address: `/${string}`) {
  await rewind()
  await open(address, undefined, { replace: true })
}
