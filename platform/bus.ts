// The event bus: what the platform tells a logged-in user by itself.
import type { Server } from 'node:http'
import sockjs, { type Connection } from 'sockjs'
import { whoAsks } from './tokens.ts'

type Headers = Record<string, string>
interface Frame { type: string, address: string, headers: Headers }

/** The addresses at which each open connection listens, and with whose headers. */
const listening = new Map<Connection, Map<string, Headers>>()

export function attachBus(server: Server) {
  const bus = sockjs.createServer({ log() {} })
  bus.on('connection', (connection) => {
    const addresses = new Map<string, Headers>()
    listening.set(connection, addresses)
    connection.on('close', () => listening.delete(connection))
    connection.on('data', (text) => {
      try {
        const { type, address, headers }: Frame = JSON.parse(text)
        if (type === 'register' && mayListen(address, headers)) addresses.set(address, headers)
        if (type === 'unregister') addresses.delete(address)
      } catch {} // whatever comes in, the platform goes on
    })
  })
  bus.installHandlers(server, { prefix: '/platform/ws-bus' })
}

/** People listen to what is said to them, not to others, and as long as their login lasts. */
function mayListen(address: string, headers: Headers) {
  const who = whoAsks(name => Object.entries(headers).find(([key]) => key.toLowerCase() === name)?.[1])
  return typeof who !== 'string' && address.startsWith(`${who.person.userid}/`)
}

/** Says something to everybody who listens at the address. Answers how many do. */
export function publish(address: string, body: object) {
  const there = [...listening].filter(([, addresses]) => addresses.has(address) && mayListen(address, addresses.get(address)!))
  for (const [connection] of there) connection.write(JSON.stringify({ type: 'rec', address, body }))
  return there.length
}
