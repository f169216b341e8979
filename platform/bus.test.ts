// @vitest-environment node
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import EventBus from '@vertx/eventbus-bridge-client.js'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { attachBus, publish } from './bus.ts'
import { state } from './state.ts'
import { issue } from './tokens.ts'

const server = createServer((_request, response) => response.end('page'))
attachBus(server)
let url = ''
beforeAll(async () => {
  // Port 0 lets the system choose a free one, so the address is known only once the server
  // listens.
  await new Promise<void>(resolve => server.listen(0, resolve))
  url = `http://localhost:${(server.address() as AddressInfo).port}`
})
afterAll(() => server.close())

async function openBus() {
  const bus = new EventBus(`${url}/platform/ws-bus/`)
  await new Promise<void>(resolve => Object.assign(bus, { onopen: resolve }))
  return bus
}

it('people hear what is said to them, and nobody else does', async () => {
  const [person, other] = state.people
  const heard: unknown[] = []
  const bus = await openBus()
  const headers = { Authorization: issue(person!), Dev: 'app' }
  // Both addresses are asked for with the first person's login; the bus must take only the first.
  for (const { userid } of [person!, other!]) bus.registerHandler(`${userid}/user`, headers, (_error, message) => heard.push(message?.body))
  // Registering has no answer to wait for, so the number of listeners is asked until it is 1.
  await vi.waitFor(() => expect(publish(`${person!.userid}/user`, { user: 'token' })).toBe(1))
  await vi.waitFor(() => expect(heard).toContainEqual({ user: 'token' }))
  expect(publish(`${other!.userid}/user`, {})).toBe(0)

  bus.close()
  // The server learns of the closing a little later.
  await vi.waitFor(() => expect(publish(`${person!.userid}/user`, {})).toBe(0))
  expect(await (await fetch(`${url}/other`)).text()).toBe('page')
})

it('a login that has ended elsewhere hears nothing more', async () => {
  const person = state.people[2]!
  const address = `${person.userid}/user`
  const bus = await openBus()
  bus.registerHandler(address, { Authorization: issue(person) }, () => {})
  await vi.waitFor(() => expect(publish(address, {})).toBe(1))
  issue(person)
  // No waiting here: the connection is still open and registered, but `publish` checks the login
  // anew each time.
  expect(publish(address, {})).toBe(0)
  bus.close()
})

// The first and third are valid JSON and fail only when their fields are used.
it.each(['null', 'no json', '{"type":"register","address":"1/user","headers":null}'])('%s on the bus does not end the platform', async (frame) => {
  // The frame doubles as session id, so each case has a session of its own. The first POST opens
  // it; only then can `xhr_send` deliver.
  const session = `${url}/platform/ws-bus/0/${encodeURIComponent(frame)}/xhr`
  await fetch(session, { method: 'POST' })
  expect((await fetch(`${session}_send`, { method: 'POST', body: JSON.stringify([frame]) })).status).toBe(204)
})
