import { get, post, type Id } from '../../../core/request'
import { steps, type ContractItem } from '../contracts/api'

// The points of bought equipment on the building's alarm host

interface PointEntry { devnum: string, pointdesc: string }
export interface RecordedItem extends ContractItem { pointList: PointEntry[] }
/** The contract's key is spelled so here. */
export const recordPoints = post<{ bid?: Id, contrcatId: Id, offerList: RecordedItem[] }>('/platform/contract/offerpoint/workingpoint', steps)

export interface ContractPoint {
  contractPointId: Id
  devNum?: string
  pointDesc?: string
  /** 1: it works. */
  status?: Id
}
interface Grouped<Row> { typeName?: string, optionList?: Row[] | null }
/** A contract without points has its bought items instead. */
interface ContractPoints {
  pointResultList?: Grouped<ContractPoint>[] | null
  selectResultList?: Grouped<{ offerName?: string, num?: Id, tprice?: Id }>[] | null
}
export const contractPoints = get<{ contractId: Id }, ContractPoints>('/platform/contract/offerpoint/device/point/list')
export const correctPoint = post<{ contractPointId: Id, devnum: string, pointDesc: string }>('/platform/contract/offerpoint/update/point/info', { changes: () => [contractPoints] })
export const finishWorks = post<{ contractId: Id, phone?: string }>('/platform/contract/offerpoint/update/point', { changes: done => [contractPoints, ...steps.changes(done)] })

// Who is told by SMS of an order made outside the platform

export interface Recipient {
  userid: Id
  userName?: string
  /** 1: is told. */
  isSelect?: Id
  /** The key under which this person is told. */
  alertUserId?: Id | null
}
export const notifiesUsers = get<Record<string, never>, Recipient[]>('/platform/contract/offer/getNotifiesUsers')
export const addRecipients = post<{ noticeUsers: Pick<Recipient, 'userid' | 'userName'>[] }>('/platform/contract/offer/addNotifiesList', { changes: () => [notifiesUsers] })
export const removeRecipient = post<{ alertUserId: Id }>('/platform/contract/offer/deleteNotifiesList', { changes: () => [notifiesUsers] })
