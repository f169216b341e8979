// The root screen's own calls.
import { changesNothing, get, post, type Id } from './request'
import type { TeamList } from './session'

export interface Advert { photoPath: string, linkUrl?: string }
export interface Popout { id: Id, status: Id }
interface VersionQuery { plateform: string, version: string, smallversion: string, oemCode: string }
export interface NewVersion {
  smallversion?: string
  size?: string
  /** The changes, with a ";" between them. */
  updatecontent?: string
  /** 1: new content over the air, 2: a new build at `downurl`. */
  updatetype: Id
  downurl?: string
  isforce?: Id
}

export const logOut = post<object>('/platform/authorized/logout', changesNothing)
export const myOrgans = get<object, TeamList>('/platform/center/user/my/organs')
export const adverts = get<object, Advert[]>('/platform/center/feedback/getAdvert')
export const popoutInfo = get<object, Popout>('/platform/building/popout/info')
export const popoutRead = post<{ id: Id }, Advert[]>('/platform/building/popout/read', changesNothing)
/** Succeeds only when there is a newer version. */
export const versionComparison = get<VersionQuery, NewVersion>('/platform/authorized/version/comparison')
