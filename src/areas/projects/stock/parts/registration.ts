// What is sent to register a device, or to change it. A value that is missing stays away, an empty one goes out.
import type { Id } from '../../../../core/request'
import { UNPLACED, type DeviceGroup, type ProjectDevice } from '../../api'
import { classOf } from '../../parts/classes'
import { editDevice, HOLDING, registerBound, registerCabinet, registerSensor, registerTerminal } from '../api'

export type DeviceForm = Pick<ProjectDevice, 'devno' | 'sim' | 'sn' | 'bindingSn' | 'did' | 'waterno' | 'dtu' | 'brandid' | 'catena' | 'method'>
/** The group's type id, and the name of the DTU's supplier. */
interface More { typeId?: Id, brandname?: string }

/** Until it is installed a device has this place. */
const place = { devTypeName: '喷淋主管网压力', devtype: '203', floor: 0, sysid: '128', sysname: '消防水柜控制系统', comment: UNPLACED, unit: '1000' }
const host = { maxhost: 10000, maxloop: 10000, maxpoint: 10000 }

export function registration(group: DeviceGroup, form: DeviceForm, { typeId, brandname }: More) {
  const { devno, sn, sim, bindingSn, did, waterno, dtu, brandid, catena, method } = form
  const { call, category } = classOf(group.type)
  const common = { euipmentBrand: group.brand, euipmentModel: group.model, status: 'test', did, category, bid: HOLDING, remark: '', brandid: group.supplier_id, pcid: group.pcid } as const
  const own = { devno, devnum: devno, sim, sn }
  const calls = {
    register: () => registerSensor({ ...common, ...place, ...own, devno: devno || sn, sn: sn || devno, name: group.brandName }),
    add: () => registerBound({ ...common, ...place, devno: sn || devno, sn: sn || devno, name: group.brandName, stype: group.stype, bindingSn }),
    cabinetRegister: () => registerCabinet({ ...common, ...own, brandname, dtu, waterno }),
    terminalRegister: () => registerTerminal({ ...common, ...own, ...host, devhost: typeId, catena, method, brandid }),
  }
  return calls[call]()
}

export function edit(group: DeviceGroup, device: ProjectDevice, form: DeviceForm, { typeId, brandname }: More) {
  const { devno, sn, sim, bindingSn, did, waterno, dtu, brandid, catena, method } = form
  const { fields, category } = classOf(group.type)
  return editDevice({
    status: 'test', did, devnum: devno, category: fields === 'cabinet' ? '' : category, bid: HOLDING, brandname, dtu, waterno, devhost: typeId, catena, ...host, method, brandid, pcid: group.pcid,
    newDevno: devno, oldDevno: device.devno, newSim: sim, oldSim: device.sim, newSn: sn, oldSn: device.sn,
    newWaterno: waterno, oldWaterno: device.waterno, newBindingSn: bindingSn, oldBindingSn: device.bindingSn,
    ...fields === 'bound' && { isSpecial: 1 },
  })
}
