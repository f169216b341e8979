// Who is logged in and for which team. This module alone reads, writes and switches the stored login state.
import { computed, ref, shallowRef } from 'vue'
import type { Headers, Id } from './request'

export interface LoginUser {
  userid: Id
  userName: string
  phone: string
  lastOrgid?: Id
  isDisturbStatus?: Id
  disturbTimeStart?: string
  disturbTimeEnd?: string
  /** The last change of these got no answer: the platform may hold it or not. */
  disturbInDoubt?: boolean
}
export interface UserRecord { user: LoginUser, roles: string[] }
export interface AppRecord { appId: Id, appName: string, appCode: string, appType?: Id }
export interface OrganEntry {
  base: { orgCode: Id, orgName: string, roleCode: string, orgid?: Id, orgMsgCount?: Id, buildingNum?: Id }
  apps?: AppRecord[]
}
export interface TeamList { organs: OrganEntry[] }

/** A stored record; missing or unreadable, it is an empty one. */
function stored<T extends object>(key: string): Partial<T> {
  try {
    const value: unknown = JSON.parse(localStorage.getItem(key) ?? '')
    return value && typeof value === 'object' ? value : {}
  } catch {
    return {}
  }
}
const store = (key: string, value: object) => localStorage.setItem(key, JSON.stringify(value))

/** Ids and codes compare by value: 7 and "7" are the same. */
export const same = (a: unknown, b: unknown) => a != null && b != null && String(a) === String(b)

// The login keeper

function readUser() {
  const { user, roles } = stored<UserRecord>('user')
  return user ? { user, roles: Array.isArray(roles) ? roles : [] } : null
}
const keeper = shallowRef(readUser())

/** The user's own data, empty without a login. */
export const currentUser = computed<Partial<LoginUser>>(() => keeper.value?.user ?? {})
export const loggedIn = () => !!keeper.value
/** Another window has logged out, or somebody else in. */
export const isReplaced = () => loggedIn() && !same(readUser()?.user.userid, currentUser.value.userid)
export const hasRole = (role: string) => !!keeper.value?.roles.includes(role)
export const currentRoles = () => keeper.value?.roles ?? []

export function login(record: UserRecord) {
  store('user', record)
  keeper.value = record
}

/** Changes some of the logged-in user's own data, as after a new name. */
export function changeUser(change: Partial<LoginUser>) {
  if (keeper.value) login({ ...keeper.value, user: { ...keeper.value.user, ...change } })
}
/** The user's roles in the current team. */
export function setRoles(roles: string[]) {
  if (keeper.value) login({ ...keeper.value, roles })
}

/** The record in the middle of a token (URL-safe Base64 without padding, in UTF-8), or nothing. */
export function decodeToken<T>(token: unknown): T | undefined {
  try {
    const middle = String(token).split('.')[1]!.replace(/-/g, '+').replace(/_/g, '/')
    return JSON.parse(new TextDecoder().decode(Uint8Array.from(atob(middle), char => char.charCodeAt(0))))
  } catch {
    return undefined
  }
}

// Headers

/** The stored headers, for the team that this window names: another window may have switched to a team of its own. */
export function readHeaders(): Headers {
  const headers = stored<Headers>('headers') as Headers
  return hasTeam() ? { ...headers, orgCode: String(currentOrg.value) } : headers
}
export const storeHeaders = (headers: Headers) => store('headers', headers)
/** The same for a call that is about another team; without a team they are the current one's. */
export const headersOf = (orgCode?: Id | null): Headers =>
  orgCode == null || orgCode === '' ? readHeaders() : { ...readHeaders(), orgCode: String(orgCode) }

// Teams

const teams = ({ organs }: Partial<TeamList>) => Array.isArray(organs) ? organs.filter(entry => entry?.base) : []
const kept = shallowRef(teams(stored<TeamList>('organs')))
/** The user's teams, as last heard of. */
export const organs = () => kept.value
function keepOrgans(data: TeamList) {
  store('organs', data)
  kept.value = teams(data)
}
/** Keeps these teams and no others. */
export const setOrgans = (organs: OrganEntry[]) => keepOrgans({ organs })
/** Keeps a fetched team list and gives its teams; one without any is not kept. */
export function storeOrgans(data?: TeamList | null) {
  if (!Array.isArray(data?.organs) || !data.organs.length) return []
  keepOrgans(data)
  return organs()
}

export const findTeam = (orgCode: unknown) => organs().find(entry => same(entry.base.orgCode, orgCode))
export const getOrgCodeName = (orgCode: unknown) => findTeam(orgCode)?.base.orgName ?? ''
export const getOrgansLength = () => organs().length

/** The current team's code; -1 means no team. */
export const currentOrg = ref<Id>(localStorage.getItem('currentOrg') || -1)
export const hasTeam = () => !same(currentOrg.value, -1)
export function setCurrentOrg(orgCode: Id) {
  localStorage.setItem('currentOrg', String(orgCode))
  currentOrg.value = orgCode
}

/** Makes a team the current one, or none: headers, roles, then the store, whose watchers already send the new team. */
export function switchTeam(team?: OrganEntry) {
  const orgCode = team?.base.orgCode ?? -1
  storeHeaders(headersOf(orgCode))
  setRoles(team ? [team.base.roleCode] : [])
  setCurrentOrg(orgCode)
}

/** Makes the first team the current one where there is none, or one that isn't the user's. */
export function actForTeam() {
  const [first] = organs()
  if (first && !findTeam(currentOrg.value)) switchTeam(first)
}

// Logout

const clearings: (() => void)[] = []
/** What must go when a user leaves: the store's slots, the kept pages. */
export const onClear = (clear: () => void) => clearings.push(clear)

/** Forgets the login and everything that screens left for one another. The next user, if any, comes at the same moment: other windows of the same one go on. */
export function clearInit(next?: UserRecord) {
  for (const key of ['organs', 'headers', 'currentOrg', 'extBid', 'extEid', 'buildbid', 'buildpid', 'buildpointid', 'selectOrg', 'isManager']) localStorage.removeItem(key)
  if (next) {
    login(next)
  } else {
    localStorage.removeItem('user')
    keeper.value = null
  }
  kept.value = []
  currentOrg.value = -1
  for (const clear of clearings) clear()
}
