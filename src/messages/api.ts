import { get, type Id } from '../shell/request'

export interface MessageRecord {
  id: Id
  title: string
  subTitle?: string
  content?: string
  createTime: string
}
export interface MessageQuery { page: number, limit: number, typeId: Id, orgCode?: Id }

export const msgList = get<MessageQuery, MessageRecord[]>('/platform/msg/msgList')
