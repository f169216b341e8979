import { changesNothing, get, post, type Id } from '../../../core/request'
import type { ProjectDevice } from '../api'

/** A page of devices, with both counts for the whole project. */
export interface InstallPage { unInstalledNum?: Id, installedNum?: Id, list?: ProjectDevice[] | null }
export const installDevices = get<{ pcid: Id, search: string, page: number, isinstall: 0 | 1 }, InstallPage>('/platform/ganged/project/getInstallDev')

const slow = { timeout: 10000 }
export interface ProjectBuilding { bid: Id, buildingName?: string }
export const projectBuildings = get<{ pcid: Id }, ProjectBuilding[]>('/platform/ganged/project/getBuildingList', slow)
interface PointType { devtype: Id, devTypeName?: string }
/** The types that a system's points can have. */
export const pointTypes = get<{ type?: Id }, PointType[]>('/platform/ganged/project/getType', slow)
export const deviceDetail = get<{ dsid: Id }, ProjectDevice>('/platform/ganged/project/getDevDetail', slow)

interface Installation {
  pcid: Id
  dsid: Id
  floor: Id
  /** "0" for a device that is bound to a water cabinet. */
  isSpecial: '0' | '1'
  bid: Id
  did: Id
  comment: string
  installPicUrl: string
  devtype: Id
  devTypeName: string
  bindingSn: Id
}
export const installDevice = post<Installation>('/platform/ganged/project/InstallDev', { changes: () => [installDevices] })

/** Gives the address of the completion report. */
export const finishInstall = post<{ pcid: Id }, { outPath?: string }>('/platform/ganged/project/finishInstall', changesNothing)
/** `qmurl` is the customer's signature. */
export const signReport = post<{ qmurl: string, pcid: Id }>('/platform/ganged/project/createqm', changesNothing)
