// What a building's plan asks for. The options of a month, a quarter and a year are its own: a new period starts open, and an
// earlier one keeps its results.
import type { OptionPhoto } from '../../src/areas/maintenance/intelligent/api.ts'
import type { Id } from '../../src/core/request.ts'
import { pointsOf, systems } from './points.ts'

export interface Option {
  id: string
  bid: number
  period: 'month' | 'quarter' | 'year'
  /** 1 control room, 2 pump room, 3 floors; there is nothing to do outdoors. */
  area: number
  sysid: Id
  system: string
  name: string
  method: string
  /** Checked point by point: the ids of its points. */
  points?: number[]
}
export interface Result { status: number, faultdesc: string, pictures: OptionPhoto[], done: Set<number> }

export const allSystems = Object.values(systems).flat()
const areas = ['', '控制室', '水泵房', '楼层']
const checks = {
  month: ['外观检查', '设备表面清洁、标识清晰，指示灯状态正确，无破损锈蚀。'],
  quarter: ['功能试验', '按操作规程启动一次，核对动作反馈与联动关系。'],
  year: ['全面检修', '紧固接线端子，测量绝缘与接地，更换到期部件。'],
} as const

const keyOf = (date: Date) => {
  const [year, month] = [date.getFullYear(), date.getMonth()]
  return { month: `m${year}${String(month + 1).padStart(2, '0')}`, quarter: `q${year}${Math.floor(month / 3) + 1}`, year: `y${year}` }
}
export function optionsAt(bid: number, sysids: Id[], date: Date): Option[] {
  const keys = keyOf(date)
  const points = pointsOf(bid)
  return (['month', 'quarter', 'year'] as const).flatMap(period => [1, 2, 3].flatMap(area => sysids.flatMap((sysid) => {
    const system = allSystems.find(one => String(one.sysid) === String(sysid))?.sysName ?? ''
    const [what, method] = checks[period]
    const base = { bid, period, area, sysid, system, method }
    const own = points.filter((point, i) => String(point.sysid) === String(sysid) && i % 3 === area - 1).map(({ id }) => Number(id))
    return [
      { ...base, id: `${bid}-${keys[period]}-${area}${sysid}a`, name: `${areas[area]}${system}${what}` },
      ...own.length ? [{ ...base, id: `${bid}-${keys[period]}-${area}${sysid}p`, name: `${areas[area]}${system}点位测试`, method: '逐个触发点位，核对主机收到的编号、位置与动作信号。', points: own }] : [],
    ]
  })))
}

const results = new Map<string, Result>()
const now = keyOf(new Date())
/** How far the present month had come in a building before the start, in per cent. */
const reached: Record<number, number> = { 205: 0, 212: 0, 210: 100, 215: 100 }
export function resultOf({ id, bid, points }: Option): Result {
  const known = results.get(id)
  if (known) return known
  const chance = [...id].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 997, 7) % 100
  const isPast = !id.includes(`-${now.month}-`) && !id.includes(`-${now.quarter}-`) && !id.includes(`-${now.year}-`)
  const share = isPast ? 96 : reached[bid] ?? 50
  const fault = chance < share && chance % 9 === 4 && share < 100
  const result: Result = {
    status: points || chance >= share ? 0 : fault ? 1 : chance % 13 === 5 ? 2 : 3, faultdesc: fault && !points ? '指示灯不亮，已通知厂家更换。' : '',
    pictures: fault && !points ? [{ url: '/static/img/zixun.png' }] : [], done: new Set(points?.slice(0, Math.round(points.length * share / 100))),
  }
  results.set(id, result)
  return result
}

const part = (option: Option, { status, done }: Result) => option.points ? done.size / option.points.length : Number([1, 2, 3].includes(status))
/** How many per cent of some options are done. */
export function shareOf(options: Option[], of?: Map<string, Result>) {
  return options.length && Math.round(options.reduce((sum, option) => sum + part(option, of?.get(option.id) ?? resultOf(option)), 0) / options.length * 100)
}
