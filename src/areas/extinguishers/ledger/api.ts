import { get, post, type Id } from '../../../core/request'
import type { UploadEntry } from '../../../kit/photos/photo'

type Code = Id | null
/** What the platform works out of an extinguisher's dates and sensor. Days are below 0 once something is overdue. */
export interface DeviceState {
  /** 0 normal, 1 about to expire, 2 scrapped, 3 expired. */
  lifeCycleState?: Code
  lifeCycleDay?: number | null
  /** When it was scrapped. */
  lifeCycleTime?: string
  /** 0 normal, 1 due, 2 overdue. */
  fillingState?: Code
  fillingDay?: number | null
  lastFillingTime?: string
  /** 0 normal, 1 due, 2 overdue. */
  checkState?: Code
  checkDay?: number | null
  /** The last check. */
  lastLifeCycleTime?: string
  /** 0 normal, else its last check found something. */
  deviceState?: Code
  /** 0 is normal, as with the next ones; a sensor that hasn't reported yet has none of them. */
  runningState?: Code
  /** 0 is online. */
  isonline?: Code
  value?: Id | null
  /** 1 too low, 2 too high. */
  tag?: Code
  temp?: Code
  press?: Code
  move?: Code
  rsrp?: number
  batteryLevel?: number
}
/** The pressure sensor of a smart one. */
interface SensorData { imeiNo?: Id, unit?: Id, minval?: Id, maxval?: Id, simNo?: Id, operatorId?: Id }
interface Attached { path: string }
export interface Check {
  id?: Id
  /** 0 normal, 1 abnormal, like the results of its items. */
  checkResult?: Id
  checkTime?: string
  gIotExtinguisherCheckItemList?: { title?: string, itemName?: string, result?: Id }[] | null
  gIotExtinguisherCheckAttacheList?: Attached[] | null
  /** What was done about it. */
  suggest?: string | null
  affirmTime?: string
  affirmantName?: string
}
export interface Extinguisher {
  id: Id
  bid?: Id
  devName?: string
  /** 0 plain, 1 smart. */
  devKind?: number
  plainCode?: string
  devtype?: Id
  devtypeName?: string
  deviceModel?: string
  standards?: Id
  productionTime?: string
  serviceLife?: Id
  fillingCycle?: Id
  checkCycle?: number
  supplierId?: Id
  gIotBrandSupplier?: { name?: string, brandName?: string, manufacturer?: string } | null
  gIotExtinguisherLocation?: { floor?: number | null, buildingNo?: string } | null
  gIotExtinguisherProperty?: SensorData | null
  gIotExtinguisherAttaches?: UploadEntry[] | null
  gIotExtinguisherState?: DeviceState | null
  gIotExtinguisherCheck?: Check | null
}

interface ListQuery { bid: Id, page: number, limit: number, search: string, floor: string, devtype: string, devKind: string }
export const extinguishers = get<ListQuery & { type: '', life: true, check: true | '', checkState: 1 | '' }, Extinguisher[]>('/platform/annihilator/dev/select/extinguishers')
/** `type`: 0 to be scrapped, 1 to be refilled, 2 to be maintained. */
export const needingService = get<ListQuery & { type: number }, Extinguisher[]>('/platform/annihilator/dev/select/extinguishersByfault')
export const serviceCounts = get<{ bid: Id }, { life?: Id, filling?: Id, device?: Id }>('/platform/annihilator/dev/select/extinguishersCount')
export const floors = get<{ bid: Id }, { downnum?: Id, uppernum?: Id }>('/platform/building/buildingService/getFloorList')
export const deviceTypes = get<{ bid: Id }, { id: Id, val?: string }[]>('/platform/annihilator/dev/select/extinguisherDevtype')

/** `addCheck` brings the last check. */
export const extinguisher = get<{ id: Id, addCheck?: true | '' }, Extinguisher>('/platform/annihilator/dev/select/extinguisherinfo')
/** What is registered, corrected, checked or serviced. */
const serviced = () => [extinguishers, needingService, serviceCounts, extinguisher, checks, refills]
/** `type`: 0 scrapped, 1 refilled on a day, 2 a failed check is handled. */
export const service = post<
  { deviceId: Id } & ({ type: 0 | 1, lastFillingTime: string } | { type: 2, checkId?: Id, suggest: string })
>('/platform/annihilator/check/update/state', { timeout: 10000, changes: serviced })

// Registration

/** What the platform knows of a label. */
export interface Label { code?: string, model?: string, deliveryTime?: string }
export const labelled = get<{ code: string }, Label>('/platform/annihilator/dev/info')
export const suppliers = get<object, { code?: string, val: string }[]>('/platform/annihilator/supplier/select/suppliergroup')
export const brands = get<{ name: string }, { id: Id, brand_name?: string }[]>('/platform/annihilator/supplier/select/supplierbrand')
export type FormField = 'floor' | 'buildingNo' | 'devName' | 'devKind' | 'plainCode' | 'devtype' | 'devtypeName' | 'deviceModel' | 'standards' | 'productionTime'
  | 'lastFillingTime' | 'serviceLife' | 'checkCycle' | 'fillingCycle' | 'supplierId' | 'imeiNo' | 'unit' | 'minval' | 'maxval' | 'simNo' | 'operatorId'
export type DeviceForm = Record<FormField, Id>
interface Sent { bid: Id, attaches: Partial<UploadEntry>[] }
export const addExtinguisher = post<DeviceForm & Sent>('/platform/annihilator/dev/add/extinguisher', { timeout: 10000, changes: serviced })
export const updateExtinguisher = post<Omit<DeviceForm, 'lastFillingTime'> & Sent & { id: Id }>('/platform/annihilator/dev/update/extinguisher', { timeout: 10000, changes: serviced })

// Checks and records

export const checkItems = get<object, { id: Id, title?: string }[]>('/platform/annihilator/check/dic/list')
export const addCheck = post<{
  deviceId: Id, checkResult: 0 | 1, checkCycle?: Id, remark: string
  checkItemList: { itemId: Id, result: 0 | 1, title?: string }[], checkAttacheList: Partial<UploadEntry>[]
}>('/platform/annihilator/check/add', { timeout: 10000, changes: serviced })
interface RecordQuery { deviceId: Id, handleType: 1, page: number, time: '', limit: number }
export const checks = get<RecordQuery, { id: Id, examinerName?: string, checkResult?: Id, checkTime?: string }[]>('/platform/annihilator/check/list')
export const checkRecord = get<{ id: Id }, Check>('/platform/annihilator/check/details')
export const refills = get<RecordQuery, { operatorName?: string, modifyTime?: string }[]>('/platform/annihilator/check/handle/list')
export const sensorLog = get<{ id: Id, page: number, time: '', limit: number }, { faultInfo?: string, value?: Id, logtime?: string }[]>('/platform/annihilator/dev/select/extinguishersLog')
