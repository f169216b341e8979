// How pages come and go: one page for each history entry. A page left backwards is gone, the page under it is as it
// was, and a page opened forwards starts afresh. Screens only call `open`, `back` and `closeAll`.
import { defineComponent, h, ref, type Component } from 'vue'
import { createRouter, createWebHashHistory, isNavigationFailure, NavigationFailureType, RouterView, type LocationQueryRaw, type RouteLocationNormalizedLoaded } from 'vue-router'
import { popIncludeArr, pushIncludeArr } from './includeTool'
import { loggedIn, onClear } from './session'
import { toastTip } from './toast'

/** What a page is opened with: texts, numbers, booleans, lists and plain records. */
export type Values = Record<string, unknown>

interface Page {
  depth: number
  name: string
  values: Values
  view: Component
}

declare module 'vue-router' {
  interface RouteMeta {
    page?: Page
    /** Opens only for a logged-in user. */
    auth?: boolean
    /** The header of a page that isn't built yet. */
    title?: string
  }
}

export const HOME = '/menu/home/homeMain'
/** The tabs' first pages: the close control stops at them. */
export const MAIN = [HOME, '/menu/buildings/buildingMain', '/menu/notice/noticegroup', '/menu/mine/myproject']

export const router = createRouter({ history: createWebHashHistory(), routes: [] })

/** The pages from the first one up to the one on the screen. */
let pages: Page[] = []
/** Their names; a feature root keeps these alive. */
export const includeArr = ref('')
function keep(kept: Page[]) {
  for (const page of pages) if (!kept.includes(page)) includeArr.value = popIncludeArr(includeArr.value, page.name)
  for (const page of kept) includeArr.value = pushIncludeArr(includeArr.value, page.name)
  pages = kept
}

export const backwards = ref(false)
export function changebackstyle(on: boolean) {
  backwards.value = on
}

/** A phone shows a swipe back by itself. */
export const swiped = ref(false)
addEventListener('popstate', event => swiped.value = event.hasUAVisualTransition)

/** The tab shell stays alive under other areas, until its user leaves. */
export const keptShell = ref('tabs')
onClear(() => {
  keptShell.value = ''
  keep(pages.slice(-1))
})

/** The area of each history entry up to the current one. It lies in history.state, too, to survive a reload. */
let trail: string[] = []
let stateBefore: unknown
let height = 0
/** The next page's area is still on its way. */
export const arriving = ref(false)

router.beforeEach(async (to) => {
  stateBefore = history.state
  trail = history.state?.trail ?? trail
  document.body.inert = true // closes the soft keyboard and ignores a second tap
  let tries = 10 // a smaller window is no keyboard
  do await new Promise(resolve => setTimeout(resolve, 100))
  while (height - document.body.clientHeight >= 60 && --tries)
  height = document.body.clientHeight
  document.body.inert = false
  arriving.value = true
  if (to.meta.auth && !loggedIn()) return { path: '/login', replace: true }
})

router.afterEach((to, _from, failure) => {
  if (!isNavigationFailure(failure, NavigationFailureType.cancelled)) arriving.value = false // a later tap has its page on the way
  if (failure) return
  // Back and Forward change history.state before the guard, a new page changes it after the guard.
  const visited = history.state === stateBefore && history.state.trail
  if (!visited) {
    swiped.value = false
    const below = history.state.trail ? trail.slice(0, -1) : trail // a replaced page leaves its trail
    trail = [...below, MAIN.includes(to.path) ? to.path : to.matched.at(-2)?.path ?? to.path]
    history.replaceState({ ...history.state, trail }, '')
  }
  const depth = trail.length
  const page = visited && pages.find(page => page.depth === depth) || createPage(to, depth)
  to.meta.page = page
  changebackstyle(to.path === HOME || depth < (pages.at(-1)?.depth ?? 0))
  keep([...pages.filter(page => page.depth < depth), page])
  keptShell.value = 'tabs'
})

/** An area that doesn't arrive leaves the user where they are; the next tap asks for it again. */
router.onError(() => {
  arriving.value = false
  toastTip('服务连接出错，请稍后再试！')
})

let count = 0
function createPage(to: RouteLocationNormalizedLoaded, depth: number): Page {
  const name = `${String(to.name)}_${++count}`
  return {
    depth,
    name,
    values: { ...to.query, ...to.params, ...history.state[to.fullPath] },
    view: defineComponent({ name, setup: () => () => h('div', { class: 'page' }, h(RouterView, { route: to })) }),
  }
}

/** Opens a page by its name. A missing path parameter comes from the page on the screen. */
export function open(name: string, values?: Values, { query = {}, replace = false }: { query?: LocationQueryRaw, replace?: boolean } = {}) {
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
  const state = { [to.fullPath]: JSON.parse(JSON.stringify(all)) }
  return router.push({ name, params, query, state, replace, force: !!values }).catch(() => {}) // onError has told the user
}

/** Goes back; to the home page where the application has no earlier page. Settles when the user is there, or can't get there. */
export async function back(steps = 1) {
  const earlier = history.state.trail.length - 1
  if (steps <= earlier) {
    document.body.inert = true // or a quick second tap goes back twice
    router.go(-steps)
    return new Promise<void>((resolve) => {
      const stops = [router.afterEach(arrived), router.onError(arrived)]
      function arrived() {
        for (const stop of stops) stop()
        resolve()
      }
    })
  }
  if (earlier) {
    router.options.history.go(-earlier, false)
    await new Promise(resolve => addEventListener('popstate', resolve, { once: true }))
  }
  await router.replace(HOME)
}

/** Goes back to the page from which the area was opened. */
export function closeAll() {
  const trail: string[] = history.state.trail
  let steps = 1
  while (trail.at(-1 - steps) === trail.at(-1)) steps++
  return back(steps)
}
