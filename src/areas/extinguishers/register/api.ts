import { changesNothing, get, post, type Id } from '../../../core/request'
import type { UploadEntry } from '../../../kit/photos/photo'

interface Page { limit: number, page: number }
export interface BuildingRow { bid: Id, buildName?: string, num?: Id, pendingNum?: Id }
export const buildings = post<Page & { searchName: string }, BuildingRow[]>('/platform/extinguisher/build/list', changesNothing)

export interface Extinguisher {
  eid: Id
  bid?: Id
  /** 1 handheld, 2 on wheels. */
  typeId?: Id
  filler?: string
  brand?: string
  deliveryTime?: string
  useYear?: Id
  capacify?: Id | null
  units?: string
  location?: string
  fireBoxCode?: string
  pic?: UploadEntry[] | null
  /** 0 nothing is due, 1 the monthly check, 2 it expires soon, 3 it has expired. */
  cutoffStatus?: Id | null
  /** 1 abnormal; it counts only while nothing is due. */
  useStatus?: Id | null
}
export const extinguishers = post<
  Page & { searchName: string, bid: Id, cutoffStatus: string, fillerId: string, typeId: string, useStatus: '0' | '1' }, Extinguisher[]
>('/platform/extinguisher/list', changesNothing)
interface Key { bid: string, eid: string }
export const extinguisher = post<Key, Extinguisher>('/platform/extinguisher/detail', changesNothing)

/** What the platform knows of a label. Code 400 when it doesn't know it. */
export interface Label { code?: string, Manufacturer?: string, model?: string, typeId?: Id, fillerId?: Id, deliveryTime?: string }
export const labelled = get<{ code: string }, Label>('/platform/extinguisher/info')
/** The base data of a new one, on their way to its last page. */
export interface Box {
  code: string
  model: string
  Manufacturer: string
  deliveryTime: string
  useYear: number
  typeId: Id
  fillerId: Id
  units: string
  capacify: string
  /** Of the one that it replaces. */
  oldEid?: Id
}
interface Place { bid: string, location: string, fireBoxCode: string, pic: UploadEntry[] }
const registered = { changes: () => [buildings, extinguishers, extinguisher, checks] }
export const addExtinguisher = post<Omit<Box, 'Manufacturer'> & Place & { brand: string }, { eid: Id, bid?: Id }>('/platform/extinguisher/add', registered)
export const editExtinguisher = post<Place & { eid: string }>('/platform/extinguisher/edit', registered)

// Monthly checks

/** `result`: 1 yes, 2 no; the platform presets it. `hasright` is 1 for another answer. */
export interface Question { topic?: string, result?: Id, hasright?: Id }
export const questions = get<object, { questions?: Question[] | null }>('/platform/extinguisher/monthly/question')
export const sendCheck = post<Key & { questions: Question[], pic: UploadEntry[], remark: string, result: '0' | '1' }>('/platform/extinguisher/monthly/result', registered)
export const checks = post<Key & Page, { id: Id, bid?: Id, startTime?: string, result?: Id }[]>('/platform/extinguisher/monthly/list', changesNothing)
export const checkRecord = post<
  { bid: Id, id?: Id }, { result?: Id, startTime?: string, questions?: Question[] | null, remark?: string | null, pic?: UploadEntry[] | null }
>('/platform/extinguisher/monthly/record', changesNothing)
