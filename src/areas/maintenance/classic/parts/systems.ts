import type { Id } from '../../../../core/request'
import type { System } from '../api'

/** What a job can be about. */
export const purposes = ['维护保养', '设备维修', '二次装修', '定期检测']

export const systems: System[] = [
  { sysCode: 1, sysid: 2, sysName: '火灾自动报警系统' },
  { sysCode: 11, sysid: 4, sysName: '室内外消火栓系统' },
  { sysCode: 12, sysid: 5, sysName: '自动灭火器喷淋系统' },
  { sysCode: 13, sysid: 6, sysName: '气体灭火系统' },
  { sysCode: 22, sysid: 15, sysName: '应急照明,应急疏散指示系统' },
  { sysCode: 18, sysid: 11, sysName: '防烟排烟系统' },
  { sysCode: 19, sysid: 12, sysName: '防火卷帘系统' },
  { sysCode: 21, sysid: 14, sysName: '消防应急广播系统' },
  { sysCode: 24, sysid: 17, sysName: '消防专用电话' },
  { sysCode: 14, sysid: 7, sysName: '细水雾灭火系统' },
  { sysCode: 16, sysid: 9, sysName: '泡沫灭火系统' },
  { sysCode: 17, sysid: 10, sysName: '干粉灭火系统' },
  { sysCode: 0, sysid: 0, sysName: '灭火器' },
]

/** What a job came to, in words. */
export const facts = (complete?: Id, changed?: Id) => [{ 0: '未完成', 1: '已完成' }[String(complete)], { 0: '未更换设备', 1: '更换设备' }[String(changed)]].filter(Boolean)
