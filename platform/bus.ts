// The event bus: what the platform tells a logged-in user by itself.
import type { Server } from 'node:http'
import sockjs, { type Connection } from 'sockjs'
import { whoAsks } from './tokens.ts'

interface Frame { type?: string, address?: string, headers?: Record<string, string> }

/** The addresses at which each open connection listens. */
const listening = new Map<Connection, Set<string>>()

export function attachBus(server: Server) {
  const bus = sockjs.createServer({ log() {} })
  bus.on('connection', (connection) => {
    const addresses = new Set<string>()
    listening.set(connection, addresses)
    connection.on('close', () => listening.delete(connection))
    connection.on('data', (text) => {
      const { type, address = '', headers = {} } = parse(text)
      if (type === 'register' && mayListen(address, headers)) addresses.add(address)
      if (type === 'unregister') addresses.delete(address)
    })
  })
  bus.installHandlers(server, { prefix: '/platform/ws-bus' })
}

function parse(text: string): Frame {
  try {
    return JSON.parse(text) ?? {}
  } catch {
    return {}
  }
}

/** People listen to what is said to them, not to others. */
function mayListen(address: string, headers: Record<string, string>) {
  const who = whoAsks(name => Object.entries(headers).find(([key]) => key.toLowerCase() === name)?.[1])
  return typeof who !== 'string' && address.startsWith(`${who.person.userid}/`)
}

/** Says something to everybody who listens at the address. Answers how many do. */
export function publish(address: string, body: object) {
  const there = [...listening].filter(([, addresses]) => addresses.has(address))
  for (const [connection] of there) connection.write(JSON.stringify({ type: 'rec', address, body }))
  return there.length
}
