import { myOrgans } from './api'
import type { Request, Reply } from './request'
import { resourceUnit } from './resource'
import { storeOrgans } from './session'

/** Asks for the user's teams and keeps the list if it is usable. A good reply may still bring no team. */
export async function fetchTeams(call: <Data>(request: Request<Data>) => Promise<Reply<Data>> = resourceUnit) {
  const reply = await call(myOrgans())
  return reply.ok ? { ...reply, data: storeOrgans(reply.data) } : reply
}
