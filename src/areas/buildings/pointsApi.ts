import type { PointRecord } from '../../shared/store/buildings'
import { get, post, type Id } from '../../core/request'

interface Query { bid: Id, page: number, limit: number }
/** The points of a category: 1 normal, 2 faulty, 3 shielded, 4 to be completed; new and changed ones of the month 5 and 6, of the quarter 7 and 8. */
export const listSpecial = get<Query & { sid: Id }, PointRecord[]>('/platform/point/base/listSpecial')
/** Finds points by number, description and type of device. */
export const listApp = get<Query & { search: string }, PointRecord[]>('/platform/point/base/listApp')

export type PointEdit = Pick<PointRecord, 'comment' | 'zone' | 'floor' | 'sysid' | 'sysName' | 'devType' | 'devtypeName'>
export const editPoint = post<PointEdit & { bid: Id, pid: Id, id: Id }>('/platform/point/base/editApp')
