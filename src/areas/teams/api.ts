import { changesNothing, get, post, type Id } from '../../core/request'
import type { TeamInfo } from '../../shared/api'

export { findByCode, type TeamInfo } from '../../shared/api'

// Creating and joining

/** Whoever creates a team asks for the user's teams, which all pages have in common. */
export const createTeam = post<{ orgName: string }, TeamInfo>('/platform/center/org/create', changesNothing)
export const joinTeam = post<{ applyCode: Id }, TeamInfo>('/platform/center/org/join', changesNothing)
/** Makes a code that invites into the team of the headers. */
export const sendInvite = post<object, { security?: string }>('/platform/center/org/send/invite', changesNothing)

// The current team, which the headers name

export interface MemberRow {
  userid: Id
  userName?: string
  /** "MANAGER" is an administrator of the team. */
  roleCode?: string
  /** 1 while messages are muted from `startTime` to `endTime`. */
  disturb?: Id
  startTime?: string
  endTime?: string
}

interface MemberQuery { limit: number, page: number, search: string }
export const allMembers = get<MemberQuery, MemberRow[]>('/platform/center/org/users/all')
export const otherMembers = get<MemberQuery, MemberRow[]>('/platform/center/org/users/other')
export const transfer = post<{ userid: Id }>('/platform/center/org/transfer', { changes: () => [allMembers, members] })

/** `flag`: the certified buildings that the team still looks after. */
export interface Check { flag?: Id }
export const dissolveCurrentBefore = get<object, Check>('/platform/center/org/dissolve/before')
export const dissolveCurrent = post<object>('/platform/center/org/dissolve', changesNothing)

// A managed team, which need not be the current one

interface Managed { orgSign: Id }
export const dissolveBefore = get<Managed, Check>('/platform/center/orgsign/dissolve/before')
export const dissolve = post<Managed>('/platform/center/orgsign/dissolve', changesNothing)

interface OfMember extends Managed { userid: Id }
interface MemberRecord { userName?: string, phone?: string, roleCodeInOrg?: string }
export interface MemberBuilding { bid: Id, buildingName?: string, roleCode?: string, orgName?: string }
export const members = get<Managed, MemberRow[]>('/platform/center/orgsign/users/all')
export const memberInfo = get<OfMember, MemberRecord>('/platform/center/orgsign/base')
export const memberBuildings = get<OfMember & { limit: number, page: number }, MemberBuilding[]>('/platform/center/orgsign/buildings')
/** What a member's role changes. */
const role = { changes: () => [allMembers, members, memberInfo] }
export const setManager = post<Managed & { targetUserId: string }>('/platform/center/orgsign/setManager', role)
export const removeManager = post<Managed & { targetUserId: number }>('/platform/center/orgsign/removeManager', role)
export const removeMember = post<OfMember>('/platform/center/orgsign/remove', role)

interface JoinApplication {
  applyid: Id
  applicant?: string
  phone?: string
  /** 0 pending, 1 approved, 2 refused. */
  result?: Id
}
interface ApplicationInfo extends JoinApplication { applicantid?: Id, organName?: string }
export const applications = get<Managed & { limit: number, page: number }, JoinApplication[]>('/platform/center/orgsign/applies')
export const applicationInfo = get<Managed & { applyid: Id }, ApplicationInfo>('/platform/center/orgsign/apply/info')
/** 1 approves, 2 refuses. */
export const decide = post<Managed & { applyid: Id, result: 1 | 2 }>('/platform/center/orgsign/check', { changes: () => [applications, applicationInfo, allMembers, members] })

export interface AssignedBuilding {
  bid: Id
  buildingName?: string
  orgName?: string
  /** 1: the member is in charge of it. */
  roleId?: Id
  managerCount?: Id
}
/** The team's buildings that the member is assigned to ("yes"), or the others ("no"). */
export const assignedBuildings = get<OfMember & { type: 'yes' | 'no', searchName: string }, AssignedBuilding[]>('/platform/center/orgsign/building/list')
const buildings = { changes: () => [assignedBuildings, memberBuildings] }
export const unassign = post<OfMember & { bid: Id }>('/platform/center/orgsign/building/removeAssist', buildings)
export const assign = post<OfMember & { bids: Id[] }>('/platform/center/orgsign/building/addAssist', buildings)
