import { get, post, type Id } from '../../core/request'
import type { AppRecord } from '../../core/session'

export interface NewsItem {
  title?: string
  content?: string
  pic?: { path?: string }[] | null
  publishTime?: string
  /** The item's page on the news site. */
  url?: string
}
/** An app on the home page, as it is stored. */
export interface MyAppEntry { appid: Id, appname: string, appcode: string, apptype?: Id, positionIcon: [number, number], sort: number }

/** The apps that the user has on the home page in the current team, in the user's order. */
export const myApps = get<object, AppRecord[]>('/platform/center/user/applist')
export const modifyApps = post<{ applist: MyAppEntry[] }>('/platform/center/user/modify/app', { changes: () => [myApps] })
/** On how many of the team's buildings an app runs; `details` is the only one. */
export const listNum = get<{ appCode: string }, { number?: Id, details?: { bid?: Id, buildName?: string } | null }>('/platform/building/base/listNum')
/** Anybody may read the news: neither login nor team goes along. */
export const newsListApp = get<{ page: number, limit: number }, NewsItem[]>('/platform/supervise/newsListApp', { headers: {} })
/** Whether the user's data has moved to the new application. */
export const moveStatus = get<{ companyCode: string, appPlatform: string }, { moveStatus?: boolean | Id, downloadUrl?: string }>('/platform/center/user/move/up/status')
