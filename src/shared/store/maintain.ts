import type { Id } from '../../core/request'
import { defineModule } from './module'
import type { UploadEntry } from '../../kit/photos/photo'
import type { Flag, PersonRow } from './records'

/** The choices and photos of one form. */
const form = () => ({
  sysselected: [] as SystemEntry[],
  sysCodeselected: [] as Id[],
  memselected: [] as PersonRow[],
  useridselected: [] as Id[],
  maintainEndPhoto: [] as UploadEntry[],
})

export const { state: maintain, set: setMaintain, kept: keptMaintain, init: initMaintain } = defineModule(() => ({
  ...form(),
  /** The points of one item of the report. */
  pointlist: [] as ReportPoint[],
  maintainReport_refresh: '0' as Flag,
  maintainList_refresh: '0' as Flag,
}))

export interface SystemEntry { sysCode: number, sysid: number, sysName: string }

export interface ReportPoint {
  hTime?: string
  devnum?: string
  comment?: string
  firePointStatus?: string
  faultPointStatus?: string
  gangedPointStatus?: string
  supervisePointStatus?: string
}

export const clearMaintain = () => { Object.assign(maintain, form()) }
