import { changesNothing, get, post, type Id } from '../../../core/request'

/** An empty `areaCode`: there is nothing to show for it. */
export interface Understood { text?: string, areaCode?: string }
export const uploadVoice = post<FormData, Understood>('/platform/file/uploadVoice', changesNothing)
export const analyzeText = post<{ ocode: Id, text: string }, Understood>('/platform/center/voice/analyzeTextByEdit', changesNothing)
export const suggestions = get<object, { list?: { text?: string }[] }>('/platform/center/voice/getList')
