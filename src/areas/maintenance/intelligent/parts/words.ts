// How the results of options are worded and coloured.
import type { Id } from '../../../../core/request'

export const statusWords = ['未检查', '故障', '无此项', '正常', '未完成', '已完成']
/** By value; what is unknown hasn't been checked. */
export const statusText = (status?: Id) => statusWords[Number(status ?? 0)] ?? statusWords[0]!

export const periods = [
  { letter: '月', title: '月度检查', key: 'moonPlan' },
  { letter: '季', title: '季度检查', key: 'quarterPlan' },
  { letter: '年', title: '年度检查', key: 'yearPlan' },
] as const
