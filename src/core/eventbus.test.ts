import { afterEach, beforeEach, expect, it, vi } from 'vitest'

interface Bus { url: string, handlers: Record<string, (error: unknown, message?: { body: object }) => void>, onopen?(): void, onclose?(): void }
const { buses, register, box } = vi.hoisted(() => ({ buses: [] as Bus[], register: vi.fn(), box: { told: [] as string[], close: () => {} } }))
vi.mock('@vertx/eventbus-bridge-client.js', () => ({
  default: class implements Bus {
    handlers: Bus['handlers'] = {}
    onclose?: () => void
    constructor(public url: string) {
      buses.push(this)
    }

    registerHandler(address: string, headers: object, handler: Bus['handlers'][string]) {
      register(address, headers)
      this.handlers[address] = handler
    }

    close() {
      this.onclose?.()
    }
  },
}))
vi.mock('./box', () => ({
  alert: (msg: string) => {
    box.told.push(msg)
    return new Promise<void>(resolve => box.close = resolve)
  },
}))
import { closeWbSocket, creatWbSocket } from './eventbus'
import { router } from './navigation'
import { clearInit, currentOrg, currentRoles, currentUser, login, organs, readHeaders, setCurrentOrg, storeHeaders, storeOrgans, type OrganEntry } from './session'

for (const [path, name] of [['/home'], ['/noticegroup', 'noticegroup'], ['/guideRoot/guide']]) router.addRoute({ path: path!, name, component: {} })

const token = (record: object) => `head.${Buffer.from(JSON.stringify(record)).toString('base64url')}.sign`
const team = (orgCode: number, roleCode = 'MANAGER'): OrganEntry => ({ base: { orgCode, orgName: `${orgCode}队`, roleCode } })
const say = (address: string, body: object) => buses.at(-1)!.handlers[`7/${address}/jwt/client`]!(null, { body })
const newList = (...organs: OrganEntry[]) => say('user/org', { organs: token({ organs }) })
const codes = () => organs().map(({ base }) => base.orgCode)

async function opened(count = 1) {
  creatWbSocket()
  await vi.waitFor(() => expect(buses).toHaveLength(count))
  buses.at(-1)!.onopen!()
}

beforeEach(async () => {
  buses.length = box.told.length = 0
  register.mockClear()
  login({ user: { userid: 7, userName: '张伟', phone: '', lastOrgid: 11 }, roles: ['MANAGER'] })
  storeHeaders({ Dev: 'app', Authorization: 'old', orgCode: '1' })
  storeOrgans({ organs: [team(1), team(2)] })
  setCurrentOrg(1)
  await router.push('/home')
})
afterEach(closeWbSocket)

it('one bus listens at the user\'s three addresses', async () => {
  creatWbSocket()
  await opened()
  const headers = { Authorization: 'old', Dev: 'app', Version: '3.8.63' }
  expect(register.mock.calls).toEqual([
    ['7/user/authorization/jwt/client', headers],
    ['7/user/org/jwt/client', headers],
    ['7/11/voice/socket', headers],
  ])
  expect(buses[0]!.url).toMatch(/\/platform\/ws-bus\/$/)
})

it('a new token renews the login and keeps the roles', async () => {
  await opened()
  const renewed = token({ user: { userid: 7, userName: '张玮' } })
  say('user/authorization', { user: renewed })
  expect(readHeaders()).toEqual({ Dev: 'app', Authorization: renewed, orgCode: '1' })
  expect([currentUser.value.userName, currentRoles()]).toEqual(['张玮', ['MANAGER']])
  say('user/authorization', {})
  expect(readHeaders().Authorization).toBe(renewed)
})

it('in the login of another window\'s next user it changes nothing', async () => {
  await opened()
  const next = JSON.stringify({ user: { userid: 8 }, roles: ['GENERAL'] })
  localStorage.setItem('user', next)
  say('user/authorization', { user: token({ user: { userid: 7 } }) })
  newList(team(1))
  expect([localStorage.getItem('user'), readHeaders().Authorization]).toEqual([next, 'old'])
})

it('a new list with the current team brings the role in it', async () => {
  await opened()
  newList(team(1, 'GENERAL'), team(3))
  expect([codes(), currentRoles(), box.told]).toEqual([[1, 3], ['GENERAL'], []])
})

it('without a current team a new list is only kept', async () => {
  await opened()
  setCurrentOrg(-1)
  newList(team(3))
  expect([codes(), currentOrg.value, box.told]).toEqual([[3], -1, []])
})

it('removed from the current team, the user learns it before the next team takes over', async () => {
  await opened()
  newList(team(2, 'GENERAL'), team(3))
  expect(box.told).toEqual(['您已被移除该团队!'])
  expect([codes(), currentOrg.value]).toEqual([[1, 2], 1])
  newList(team(3, 'GENERAL')) // meanwhile out of the second one, too
  box.close()
  await vi.waitFor(() => expect(router.currentRoute.value.name).toBe('noticegroup'))
  expect([codes(), currentOrg.value, readHeaders().orgCode, currentRoles(), box.told.length]).toEqual([[3], 3, '3', ['GENERAL'], 1])
})

it('without any team left the guide takes over', async () => {
  await opened()
  newList()
  box.close()
  await vi.waitFor(() => expect(router.currentRoute.value.path).toBe('/guideRoot/guide'))
  expect(codes()).toEqual([])
})

it('a logout closes the bus for good; the next user gets another', async () => {
  await opened()
  const closed = vi.spyOn(buses[0]! as Bus & { close(): void }, 'close')
  clearInit()
  await vi.waitFor(() => expect(closed).toBeCalled())
  login({ user: { userid: 8, userName: '李娜', phone: '', lastOrgid: 12 }, roles: [] })
  await opened(2)
  expect(register).lastCalledWith('8/12/voice/socket', { Dev: 'app', Version: '3.8.63' })
})

it('a bus that closes is opened again, twice in a run', async () => {
  await opened()
  vi.useFakeTimers()
  for (const count of [2, 3, 3]) {
    buses.at(-1)!.onclose!()
    await vi.advanceTimersByTimeAsync(5000)
    expect(buses).toHaveLength(count)
    buses.at(-1)!.onopen!()
  }
  vi.useRealTimers()
})
