// Logins of the demo platform: one at a time for each user, as the real one keeps it.
import { createHmac, randomBytes } from 'node:crypto'
import type { Who } from './answer.ts'
import { same } from './ids.ts'
import { findTeam, state, type Person } from './state.ts'

const secret = randomBytes(32)
const OVER = '登录已失效，请重新登录！'
const base64 = (text: string) => Buffer.from(text).toString('base64url')

/** A token whose middle part carries a record, as the client reads it. */
export function sign(record: object) {
  const head = `${base64('{"alg":"HS256","typ":"JWT"}')}.${base64(JSON.stringify({ ...record, iat: Date.now() }))}`
  return `${head}.${createHmac('sha256', secret).update(head).digest('base64url')}`
}

/** By their tokens; a renewed login has several. */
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

/** Another token for the login of somebody who is logged in; the present one remains good for what is under way. */
export function renew(person: Person) {
  const login = [...logins.values()].find(login => login.person === person && !login.ended)
  if (!login) return
  const token = sign({ user: userRecord(person) })
  logins.set(token, login)
  return token
}

export function end(token: string) {
  const login = logins.get(token)
  if (login) login.ended = OVER
}

/** Who sends these headers, or why nobody does. */
export function whoAsks(header: (name: string) => string | undefined): Who | string {
  const token = header('authorization') ?? ''
  const login = logins.get(token)
  if (!login) return OVER
  if (login.ended) return login.ended
  const team = findTeam(header('orgcode'))
  const origin = `http://${header('host')}`
  return { token, origin, person: login.person, team: team?.members.some(member => same(member.userid, login.person.userid)) ? team : undefined }
}
