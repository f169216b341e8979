// What a building's card tells of its score and its events: colours, numbers and the lengths of the bars.
import type { IconId } from '../../../kit/icons/sprite'
import type { RouteName } from '../../../core/navigation'
import type { Id } from '../../../core/request'
import type { BuildingCard, CountDetail } from '../api'

export const whole = (value?: Id | null) => Number.parseInt(String(value)) || 0

/** The colour of the score; a building without one is marked -1. */
export function showscore(safetyScore?: Id | null) {
  const score = whole(safetyScore)
  if (!Number(safetyScore ?? 0) || score >= 80) return '#54cf59'
  return score < 60 ? '#F84040' : '#FF9B00'
}

const states = {
  processedNum: { word: '已处理', color: '#72d04d' },
  doingNum: { word: '处理中', color: '#6096E7' },
  untreatedNum: { word: '未处理', color: '#F84040' },
}

function tile(word: string, icon: IconId, route: RouteName, detail: CountDetail | null | undefined, ...names: (keyof CountDetail)[]) {
  const parts = names.map(name => ({ ...states[name], count: detail?.[name] ?? 0 }))
  return { word, icon, route, parts, total: parts.reduce((sum, { count }) => sum + whole(count), 0) }
}

export function eventTiles({ fireDetail, faultDetail, riskDetail }: BuildingCard) {
  const tiles = [
    tile('火警', 'icon-f-alarm', 'fireinfo', fireDetail, 'processedNum', 'untreatedNum'),
    tile('故障', 'icon-f-guzhang', 'faultList', faultDetail, 'processedNum', 'doingNum', 'untreatedNum'),
    tile('隐患', 'icon-defect', 'defectList', riskDetail, 'processedNum', 'doingNum', 'untreatedNum'),
  ]
  // One scale for the whole card, so that its bars can be compared.
  const most = Math.max(...tiles.map(({ total }) => total))
  const computeprogress = (count: Id) => most ? whole(count) / most * 100 : 0
  return tiles.map(tile => ({ ...tile, parts: tile.parts.map(part => ({ ...part, width: computeprogress(part.count) })) }))
}
