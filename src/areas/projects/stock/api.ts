import { changesNothing, get, post, type Id } from '../../../core/request'
import type { DeviceGroup, ProjectDevice } from '../api'

// Into stock

/** What a device's label says; whatever else stands there goes along. */
export interface StockLabel { type?: string, brand?: string, model?: string, devNo?: string, range?: string }
/** `result`: 0 it may come in, 1 it may not, 2 it was there before. */
export const stockState = get<StockLabel, { result?: Id }>('/platform/ganged/stock/isOutOrInside')
/** `addType`: 1 when it comes in once more. */
export const addToStock = post<StockLabel & { addType?: 1 }>('/platform/ganged/stock/add', changesNothing)

// A project's devices, tested before they leave stock

interface OfGroup { pcid: Id, type: Id, brand?: Id }
/** All of a project's groups, with an empty `type`; with its brand, one of them. */
export const deviceGroups = get<OfGroup, DeviceGroup[]>('/platform/ganged/project/getDevList')
export const groupDevices = get<OfGroup, ProjectDevice[]>('/platform/ganged/project/getDevResultList', { timeout: 60000 })
/** What a tested device changes. */
const tested = { changes: () => [deviceGroups, groupDevices] }
export const release = post<{ pcid: Id }>('/platform/ganged/project/outWarehouse', changesNothing)
export const reportFault = post<Pick<ProjectDevice, 'dsid' | 'devno' | 'sim'> & { pcid: Id, isSpecial?: 1 }>('/platform/ganged/project/reportFault', tested)

// What the form of a device offers

export interface HostBrand { brandId: Id, brandName?: string, catenaDicList?: { catena?: string }[] | null }
/** The host brands of each brand of terminals, which `type` names. */
export const hostDictionary = get<object, { hostDicList?: { type?: string, brandtDicList?: HostBrand[] | null }[] | null }>('/platform/ganged/project/dic')
export interface Supplier { supplierId: Id, name?: string }
export const dtuSuppliers = get<{ stype: 1, type: 2 }, Supplier[]>('/platform/ganged/project/getSupplier')
/** A new user code for a terminal. */
export const newUserCode = get<{ type?: Id }, Id>('/platform/ganged/project/getDevno')

// Registering and editing. A value that is missing is left out, an empty one is sent.

type Value = Id | null | undefined
/** The building that holds all devices until they are installed. */
export const HOLDING = 50
interface Common { status: 'test', did: Value, bid: typeof HOLDING, pcid: Id }
export interface Registration extends Common {
  euipmentBrand: Value
  euipmentModel: Value
  devno: Value
  category: number
  remark: ''
  sn: Value
  brandid: Value
  devnum?: Value
  sim?: Value
}
interface Placed extends Registration {
  name: Value
  devTypeName: string
  devtype: string
  floor: number
  sysid: string
  sysname: string
  comment: string
  unit: string
}
type BoundDevice = Placed & { stype: Value, bindingSn: Value }
type Cabinet = Registration & Supplied
type Terminal = Registration & Hosted
interface Supplied { brandname: Value, dtu: Value, waterno: Value }
interface Hosted { devhost: Value, catena: Value, maxhost: number, maxloop: number, maxpoint: number, method: Value }
export const registerSensor = post<Placed>('/platform/ganged/project/register', tested)
export const registerBound = post<BoundDevice>('/platform/ganged/project/add', tested)
export const registerCabinet = post<Cabinet>('/platform/ganged/project/cabinetRegister', tested)
export const registerTerminal = post<Terminal>('/platform/ganged/project/terminalRegister', tested)

interface DeviceEdit extends Common, Supplied, Hosted {
  devnum: Value
  /** Empty for cabinets. */
  category: number | ''
  brandid: Value
  newDevno: Value
  oldDevno: Value
  newSim: Value
  oldSim: Value
  newSn: Value
  oldSn: Value
  newWaterno: Value
  oldWaterno: Value
  newBindingSn: Value
  oldBindingSn: Value
  isSpecial?: 1
}
export const editDevice = post<DeviceEdit>('/platform/ganged/project/editDev', tested)
