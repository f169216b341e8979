import { changesNothing, get, post, type Id } from '../../core/request'
import type { LoginUser } from '../../core/session'

interface Credentials { phone: string, password: string, pushid: string, companyCode: string }
/** `imgCode` is the text in the captcha picture, empty while none is asked for. */
interface CodeWish { phone?: string, imgCode: string }
/** How often this phone was sent a code; above 3 the next one needs a captcha. */
export interface Sent { sentNum?: Id }
interface CodeProof { phone?: string, vertifyCode: string }
export interface Feedback { content: string, files: { path?: string }[] }

/** The headers of a caller who isn't logged in. */
export const anyone = { Dev: 'app' }

export const logIn = post<Credentials, { Authorization: string }>('/platform/authorized/login', { headers: anyone, ...changesNothing })
export { logOut } from '../../core/api'

export const captcha = get<{ phone?: string }, Blob>('/platform/authorized/reg/captcha', { responseType: 'blob' })

export const resetSend = post<CodeWish, Sent>('/platform/authorized/pwd/verify', changesNothing)
export const resetCheck = post<CodeProof>('/platform/authorized/pwd/next', changesNothing)
export const resetPassword = post<{ phone: string, password: string }>('/platform/authorized/pwd/edit', changesNothing)

export const registerSend = post<CodeWish, Sent>('/platform/authorized/reg/verification', changesNothing)
export const registerCheck = post<CodeProof>('/platform/center/reg/next', changesNothing)
export const register = post<{ phone: string, password: string, userName: string }>('/platform/center/reg/complete', changesNothing)

export const changeSend = post<CodeWish, Sent>('/platform/center/user/pwd/verify', changesNothing)
export const changeCheck = post<CodeProof>('/platform/center/user/pwd/next', changesNothing)
export const changePassword = post<{ password: string }>('/platform/center/user/pwd/complete', changesNothing)

/** The user's own settings: the name, or the quiet hours. */
export const userSetting = post<Partial<Pick<LoginUser, 'userName' | 'isDisturbStatus' | 'disturbTimeStart' | 'disturbTimeEnd'>>>('/platform/center/user/setting', changesNothing)
export const sendFeedback = post<Feedback>('/platform/center/feedback/send', changesNothing)
