// The fields of an extinguisher's form: what they begin with, and what they can't do without.
import type { Id } from '../../../../core/request'
import { isBlank } from '../../../../kit/tools'
import type { DeviceForm, Extinguisher } from '../api'

const text = (value?: Id | null) => isBlank(value) ? '' : String(value)

export function fieldsOf(device?: Extinguisher): DeviceForm {
  const { gIotExtinguisherLocation: location, gIotExtinguisherProperty: sensor } = device ?? {}
  return {
    floor: text(location?.floor), buildingNo: location?.buildingNo ?? '',
    devName: device?.devName ?? '', devKind: text(device?.devKind ?? (device ? '' : 0)), plainCode: device?.plainCode ?? '',
    devtype: text(device?.devtype), devtypeName: device?.devtypeName ?? '', deviceModel: device?.deviceModel ?? '', standards: device?.standards ?? '',
    productionTime: device?.productionTime ?? '', lastFillingTime: '', serviceLife: device?.serviceLife ?? '',
    checkCycle: text(device?.checkCycle), fillingCycle: device?.fillingCycle ?? '', supplierId: text(device?.supplierId),
    imeiNo: sensor?.imeiNo ?? '', unit: text(sensor?.unit), minval: sensor?.minval ?? '', maxval: sensor?.maxval ?? '',
    simNo: sensor?.simNo ?? '', operatorId: text(sensor?.operatorId),
  }
}

export const isSmart = ({ devKind }: DeviceForm) => devKind === '1'

/** The first gap, in the order of the form. What can't be changed of a stored one isn't asked for. */
export function gapIn(form: DeviceForm, supplier: string, stored: boolean) {
  const gaps: [is: boolean, words: string, forNew?: boolean][] = [
    [!form.floor, '请选择楼层！'],
    [!form.devKind, '请选择设备属性！', true],
    [!form.buildingNo, '请输入房间号区域！'],
    [!form.plainCode, '请输入标志明码！', true],
    [!form.devtype, '请选择设备类型！'],
    [!form.productionTime, '请选择出厂日期！'],
    [!form.lastFillingTime, '请选择最后充剂日期！', true],
    [form.lastFillingTime < form.productionTime, '最后充剂时间必须大于出厂时间！', true],
    [isBlank(form.serviceLife), '请输入使用年限！'],
    [!form.checkCycle, '请选择巡检周期！'],
    [isBlank(form.fillingCycle), '请输入充剂周期！'],
    [!supplier, '请选择供应商！', true],
    [!form.supplierId, '请选择品牌！', true],
  ]
  if (isSmart(form)) {
    gaps.push(
      [!form.imeiNo, '请输入压力表设备号！', true],
      [!form.unit, '请选择单位！'],
      [isBlank(form.minval), '请输入阈值最小值！'],
      [isBlank(form.maxval), '请输入阈值最大值！'],
      [!(Number(form.maxval) > Number(form.minval)), '阈值最大值必须大于最小值！'],
      [!form.simNo, '请输入流量卡号！', true],
      [!form.operatorId, '请选择对接方式！', true],
    )
  }
  return gaps.find(([is, , forNew]) => is && !(forNew && stored))?.[1]
}
