import { get, post } from '../shell/request'
import type { LoginUser, TeamList } from '../shell/session'

export interface Credentials { phone: string, password: string, pushid: string, companyCode: string }

export const logIn = post<Credentials, { Authorization: string }>('/platform/authorized/login', { headers: { Dev: 'app' } })
export const myOrgans = get<object, TeamList>('/platform/center/user/my/organs')
/** The user's own settings: the name, or the quiet hours. */
export const userSetting = post<Partial<LoginUser>>('/platform/center/user/setting')
