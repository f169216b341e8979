import { get, post, type Id } from '../../core/request'

// What a team may use in a building

interface OfTeam<Bid = Id> { bid: Bid, targetOrgCode: Id }
export interface AppRight {
  appCode: string
  /** The platform's number of the app. */
  appid: Id
  /** 1: the team may use it. */
  selected?: Id
}
/** The whole choice, not what has changed; an empty one takes the team's access away. */
interface Grant extends OfTeam<number> { appid: number[] }
export const authorizedApps = get<OfTeam, AppRight[]>('/platform/building/authorized/apps')
export const addApp = post<Grant>('/platform/building/authorized/addApp')
export const editApp = post<Grant>('/platform/building/authorized/editApp')

// Who works on a building

/** Somebody of the current team who isn't on the building yet. */
export interface CandidateUser { userid: Id, name?: string, roleCodeInOrg?: string }
export const noUsers = get<{ bid: string, page: number, limit: number }, CandidateUser[]>('/platform/building/manage/noUsers')
export const addPeople = post<{ bid: string, userids: Id[] }>('/platform/building/assist/add')
export const removePerson = post<{ bid: string, assistId: Id }>('/platform/building/assist/remove')
/** Puts people in charge of the building, or takes that from one of them. */
export const addManage = post<{ bid: string, userids: Id[] }>('/platform/building/assist/addManage')
export const removeManage = post<{ bid: string, assistId: Id }>('/platform/building/assist/removeManage')
