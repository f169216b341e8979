import { afterEach, beforeEach, expect, it, vi } from 'vitest'

const registrationID = vi.hoisted(() => {
  const registrationID = vi.fn(async () => '')
  window.device = { push: { registrationID } }
  return registrationID
})
import { HOME, router } from '../core/navigation'
import { popupinfo } from '../core/toast'
import { getRegistrationID, onOpenNotification } from './push'
import { currentOrg, currentRoles, login, readHeaders, setCurrentOrg, storeHeaders } from '../core/session'

const organs = [
  { base: { orgCode: 100001, orgName: '一队', roleCode: 'MANAGER' } },
  { base: { orgCode: 100002, orgName: '二队', roleCode: 'GENERAL' } },
]
let reply: () => Promise<unknown>
const fetched = vi.fn()
vi.stubGlobal('fetch', async (url: string) => {
  fetched(url)
  return Response.json(await reply())
})

router.addRoute({ path: '/default', component: {} })
router.addRoute({ path: HOME, name: 'home', component: {}, meta: { auth: true } })
router.addRoute({ path: '/other', name: 'other', component: {}, meta: { auth: true } })
for (const name of ['noticefire', 'noticedefect']) router.addRoute({ path: `/${name}/:typeId`, name, component: {}, meta: { auth: true } })

router.addRoute({ path: '/noticefault/:typeId', name: 'noticefault', component: () => Promise.reject(new Error('offline')), meta: { auth: true } })

const here = () => router.currentRoute.value
const settled = () => new Promise(resolve => setTimeout(resolve, 150)) // longer than a change of page takes

beforeEach(async () => {
  fetched.mockClear()
  reply = async () => ({ code: 200, data: { organs } })
  login({ user: { userid: 1, userName: '张伟', phone: '' }, roles: ['MANAGER'] })
  storeHeaders({ Dev: 'app', orgCode: '100001' })
  setCurrentOrg('100001')
  await router.push(HOME)
})
afterEach(() => vi.useRealTimers())

it.each([
  { what: 'of the current team', type: 4, orgCode: '100001', opens: 'noticefire', team: 100001, role: 'MANAGER' },
  { what: 'of another team', type: '20', orgCode: '100002', opens: 'noticedefect', team: 100002, role: 'GENERAL' },
  { what: 'of a team that the user is not in', type: 4, orgCode: '100009', opens: 'home', team: 100001, role: 'MANAGER' },
  { what: 'without a message list', type: 10, orgCode: '100002', opens: 'home', team: 100002, role: 'GENERAL' },
])('a notification $what', async ({ type, orgCode, opens, team, role }) => {
  await onOpenNotification(JSON.stringify({ type, orgCode }))
  await settled()
  expect(here().name).toBe(opens)
  if (opens !== 'home') expect(here().meta.page?.values).toMatchObject({ typeId: String(type), orgCode })
  expect([currentOrg.value, readHeaders().orgCode, localStorage.getItem('currentOrg')].map(String)).toEqual(Array(3).fill(String(team)))
  expect(currentRoles()).toEqual([role])
})

it.each([
  ['without a message list', 10],
  ['whose list does not arrive', 5],
])('one %s leaves a page with a team of its own as it is', async (_, type) => {
  await router.push('/other')
  await onOpenNotification(JSON.stringify({ type, orgCode: '100002' }))
  await settled()
  expect([here().name, currentOrg.value, readHeaders().orgCode]).toEqual(['other', '100001', '100001'])
})

it.each([undefined, 'no json', 'null'])('a notification that says %s leads nowhere', async (extra) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await onOpenNotification(extra)
  expect(fetched).not.toBeCalled()
})

it('without the list of teams the user reads why', async () => {
  reply = async () => ({ code: 500, msg: '服务繁忙' })
  await onOpenNotification('{"type":4,"orgCode":"100002"}')
  await settled()
  expect(here().name).toBe('home')
  expect(currentOrg.value).toBe('100001')
  expect(popupinfo.value.popupvalue).toBe('服务繁忙')
})

it('one opened while the application starts waits for the home page', async () => {
  await router.push('/default')
  const done = onOpenNotification('{"type":4,"orgCode":"100001"}')
  await settled()
  expect(fetched).not.toBeCalled()
  await router.replace(HOME)
  await done
  await vi.waitFor(() => expect(here().name).toBe('noticefire'))
})

it('of two opened in a row the last one counts', async () => {
  reply = async () => {
    if (fetched.mock.calls.length > 1) await settled()
    return { code: 200, data: { organs } }
  }
  await Promise.all([4, 20].map(type => onOpenNotification(JSON.stringify({ type, orgCode: '100001' }))))
  await settled()
  expect(here().name).toBe('noticedefect')
  router.back()
  await vi.waitFor(() => expect(here().name).toBe('home'))
})

it('a late answer does not call the user back', async () => {
  let arrive!: (reply: unknown) => void
  reply = () => new Promise(resolve => arrive = resolve)
  const done = onOpenNotification('{"type":4,"orgCode":"100002"}')
  await vi.waitFor(() => expect(fetched).toBeCalled())
  await router.push('/other')
  arrive({ code: 200, data: { organs } })
  await done
  await settled()
  expect(here().name).toBe('other')
  expect(currentOrg.value).toBe('100001')
})

it('the phone is asked for its address ten more times, a second apart', async () => {
  vi.useFakeTimers()
  localStorage.removeItem('registrationID')
  getRegistrationID()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(registrationID).toBeCalledTimes(11)
  expect(localStorage.getItem('registrationID')).toBeNull()

  registrationID.mockClear().mockResolvedValueOnce('').mockResolvedValueOnce('phone-1')
  getRegistrationID()
  await vi.advanceTimersByTimeAsync(2000)
  expect(localStorage.getItem('registrationID')).toBe('phone-1')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(registrationID).toBeCalledTimes(2)
})
