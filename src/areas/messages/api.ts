import { changesNothing, get, post, writeByGet, type Id } from '../../core/request'
import { faultMessages, maintenanceMessages, riskMessages } from '../../shared/buildings/summary'

/** Only what its type needs is filled in. */
export interface MessageRecord {
  /** Of most types: the building. */
  title?: string
  subTitle?: string
  content?: string
  createTime?: string
  /** What the message is about: an application, an alarm, a fault, a maintenance job, … */
  objId?: Id
  /** That thing's state. */
  flowStatus?: Id
  bid?: Id
  pid?: Id | null
  pointid?: Id
  devtype?: Id
  /** A camera and its stream. */
  vid?: Id
  path?: string
  /** Of a maintenance job: "0" running, "2" finished. */
  wbstatus?: Id
  /** 0: a job of intelligent maintenance. */
  isold?: Id
  /** The month of a report, or the number of an application. */
  target?: Id
}
export interface MessageQuery { page: number, limit: number, typeId: Id, orgCode?: Id, flowStatus?: Id, ruleTime?: Id }
/** The messages together with the rule after how many minutes something unhandled is overdue; the next request sends it back. */
export interface Ruled { untreatedFaultList?: MessageRecord[] | null, ruleTime?: Id }

export const msgList = get<MessageQuery, MessageRecord[]>('/platform/msg/msgList')
/** A `flowStatus` of 1 stands for every open alarm: 0, 1 and 2. */
export const fireMsgs = get<MessageQuery, MessageRecord[]>('/platform/msg/fireMsgs')
export const faultMsgs = get<MessageQuery, Ruled>(faultMessages.path)
/** A `flowStatus` of 10 stands for all. */
export const riskMsgs = get<MessageQuery, Ruled>(riskMessages.path)
export const wbMsgList = get<MessageQuery, MessageRecord[]>(maintenanceMessages.path)
export const imMsgList = get<MessageQuery, MessageRecord[]>('/platform/msg/imMsgList')
export const videos = get<MessageQuery, MessageRecord[]>('/platform/msg/videos')

/** The user has seen the messages of a type. Their counts load on each return. */
export const setReaded = writeByGet<{ typeId: Id }>('/platform/msg/setReaded', changesNothing)

interface Levels { level1disturb?: Id, level2disturb?: Id, level3disturb?: Id }
/** Do not disturb: "1" on, "0" off; for fires by level, too. */
export interface Setting extends Levels { typeid: Id, disturb?: Id }
interface Rule extends Required<Levels> { msgCode: string, msgCodeId: string, disturb: Id, stick: '0' }

export const settings = get<object, Setting[]>('/platform/msg/setting/all/receive/get')
export const saveRule = post<Rule>('/platform/msg/setting/receive/rule', changesNothing)
