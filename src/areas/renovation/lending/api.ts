import { get, post, type Id } from '../../../core/request'

/** Sensors that a building lends an owner for the time of the works. */
interface Lending {
  orderId: Id
  /** Where the works are: the one thing that can be changed later. */
  describe?: string
  returnTime?: string
  num?: Id
}
export interface OrderRow extends Lending { bid: Id, logTime?: string, enableNum?: Id }
/** A building with its orders, and how many sensors it has and has lent. */
interface BuildingOrders { buildingName?: string, thalposisTotal?: Id, collarNum?: Id, optionList?: OrderRow[] | null }
export const orders = get<{ search: string }, BuildingOrders[]>('/platform/thalposis/order/list')

interface OrderDetail extends Omit<Lending, 'orderId'> { buildingName?: string, area?: Id, recipient?: string, phone?: string }
export const orderDetail = get<{ orderId: Id }, OrderDetail>('/platform/thalposis/order/detail')
export const changeOrder = post<{ orderId: Id, describe: string }>('/platform/thalposis/order/change', { changes: () => [orders] })

export interface Sensor {
  pointId?: string
  /** 0: enabled. */
  enableStatus?: Id
  startTime?: string
  endTime?: string
  temperature?: Id | null
  power?: Id | null
  signals?: Id | null
  /** 1: it reports a fault. */
  faultStatus?: Id
}
/** A page of an order's sensors, with the counts of the whole order. */
export interface OrderSensors { pointidByOrderid?: Sensor[] | null, enableNum?: Id, totalNum?: Id }
export const orderSensors = get<{ orderId: Id, bid: Id, page: number, limit: number }, OrderSensors>('/platform/thalposis/order/point/list')

/** What an owner has asked for; `type` 4 is passed, 5 rejected, any other awaits its decision. */
export interface Application extends OrderDetail { seq: Id, orderId: Id, logtime?: string, type?: Id }
export const application = get<{ seq: Id }, Application>('/platform/thalposis/handle/info')
/** `confirm` 1 passes it, 2 rejects it. */
export const decide = post<{ orderId: Id, seq: Id, confirm: 1 | 2 }>('/platform/thalposis/handle/confirm', { changes: () => [application] })
