// What the class of a device decides, by its code.
import type { Id } from '../../../core/request'

export interface DeviceClass {
  word: string
  /** Which numbers and settings it has. */
  fields: 'terminal' | 'cabinet' | 'sensor' | 'bound' | 'dtuSensor'
  /** The call that registers it, and the category that it is registered with. */
  call: 'terminalRegister' | 'cabinetRegister' | 'register' | 'add'
  category: number
  /** What its installation asks for: 1 its place, 2 point type and water cabinet too, 3 the point type too, 4 only the building. Without one it isn't installed here. */
  install?: 1 | 2 | 3 | 4
}

const terminal: DeviceClass = { word: '用户终端', fields: 'terminal', call: 'terminalRegister', category: 0 }

const classes: Record<string, DeviceClass> = {
  14: { ...terminal, install: 4 },
  8: { word: '水柜', fields: 'cabinet', call: 'cabinetRegister', category: 1, install: 4 },
  15: { word: '风柜', fields: 'cabinet', call: 'cabinetRegister', category: 35, install: 4 },
  5: { word: '无线压力表', fields: 'sensor', call: 'register', category: 2, install: 3 },
  11: { word: '液位仪', fields: 'sensor', call: 'register', category: 4, install: 2 },
  10: { word: '消火栓在线检测', fields: 'sensor', call: 'register', category: 40, install: 1 },
  12: { word: '独立烟感', fields: 'sensor', call: 'register', category: 23, install: 1 },
  6: { word: '有线压力表', fields: 'bound', call: 'add', category: 2, install: 2 },
  9: { word: '流量计', fields: 'bound', call: 'add', category: 3, install: 2 },
  3: { word: '在线监测', fields: 'dtuSensor', call: 'register', category: 21, install: 1 },
  4: { word: '故障电弧', fields: 'dtuSensor', call: 'register', category: 22, install: 1 },
}

/** Any other code is a terminal's. */
export const classOf = (type: Id | null | undefined) => classes[String(type)] ?? terminal

/** Groups of these classes have no devices of their own to enter. */
export const hasNoDevices = (type: Id) => [1, 2, 7, 13].includes(Number(type))
