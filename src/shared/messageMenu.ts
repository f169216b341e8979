import { get, type Id } from '../core/request'

/** A kind of messages. */
export interface MenuEntry {
  typeId: Id
  /** Its latest message. */
  last?: { content?: string, createTime?: string } | null
  /** 1: the user doesn't want to be disturbed by them. */
  disturb?: Id
  unReadCount?: Id
}
/** The number beside a class of messages, and whether it gets a dot: muted kinds count for the dot only. */
type ClassCounts = { [Count in `${'unReadCount' | 'allUnReadCount'}${1 | 2 | 3 | 4}`]?: Id }
export interface MessageMenu extends ClassCounts {
  msgMenu?: MenuEntry[] | null
  /** All that is unread in the team. */
  personOrganMsgCount?: Id
}
/** `type` is a class of messages; 0 stands for all. */
export const msgClassify = get<{ orgCode: Id, type: Id }, MessageMenu>('/platform/msg/msgClassify')
