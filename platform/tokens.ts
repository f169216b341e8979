// Logins of the demo platform: one at a time for each user, as the real one keeps it.
import { createHmac, randomBytes } from 'node:crypto'
import type { Who } from './answer.ts'
import { same } from './ids.ts'
import { findTeam, state, type Person } from './state.ts'

const secret = randomBytes(32)
const base64 = (text: string) => Buffer.from(text).toString('base64url')

/** A token whose middle part carries a record, as the client reads it. */
export function sign(record: object) {
  const head = `${base64('{"alg":"HS256","typ":"JWT"}')}.${base64(JSON.stringify({ ...record, iat: Date.now() }))}`
  return `${head}.${createHmac('sha256', secret).update(head).digest('base64url')}`
}

const logins = new Map<string, { person: Person, ended?: string }>()

function userRecord({ userid, userName, phone, isDisturbStatus, disturbTimeStart, disturbTimeEnd }: Person) {
  const own = state.teams.find(team => team.members.some(member => member.userid === userid))
  return { userid, userName, phone, lastOrgid: own?.orgid ?? 0, isDisturbStatus, disturbTimeStart, disturbTimeEnd }
}

/** Logs a user in; a login elsewhere ends. */
export function issue(person: Person) {
  for (const login of logins.values()) if (login.person === person) login.ended ??= '您的账号已在其他设备登录，请重新登录！'
  const token = sign({ user: userRecord(person) })
  logins.set(token, { person })
  return token
}

export function end(token: string) {
  logins.delete(token)
}

/** Who sends these headers, or why nobody does. */
export function whoAsks(header: (name: string) => string | undefined): Who | string {
  const token = header('authorization') ?? ''
  const login = logins.get(token)
  if (!login) return '登录已失效，请重新登录！'
  if (login.ended) return login.ended
  const team = findTeam(header('orgcode'))
  const origin = `http://${header('host')}`
  return { token, origin, person: login.person, team: team?.members.some(member => same(member.userid, login.person.userid)) ? team : undefined }
}
