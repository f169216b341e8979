import { get, type Id } from '../../core/request'

export interface DeviceType { devType: Id, devtypeName?: string }
/** A fire system that a monitoring point may belong to, with its types of device. */
export interface FireSystem {
  sysid: Id
  sysName?: string
  type?: DeviceType[] | null
}
/** The systems for points of a class, `stype`. */
export const fireSystems = get<{ stype?: Id }, FireSystem[]>('/platform/point/base/develop/listApp')
