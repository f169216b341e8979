// The buildings on which an app opens, with the number of its open items in each.
import type { Id } from '../../src/core/request.ts'
import { answer, paged, teamOf } from '../answer.ts'
import { same } from '../ids.ts'
import { buildingsOf } from '../state.ts'
import { appBuildingList } from '../../src/shared/api.ts'

const counts = new Map<string, (bid: Id) => number>()

/** An area says here how many open items of its app a building has. */
export const countOpenItems = (appCode: string, count: (bid: Id) => number) => counts.set(appCode, count)

let cameraCount: (bid: Id) => number = () => 0
/** Whoever has the cameras says here how many there are. */
export const countCameras = (count: typeof cameraCount) => cameraCount = count

answer(appBuildingList, (query, who) => {
  const { appCode = '', search = '' } = query
  const rows = buildingsOf(teamOf(who).orgCode, appCode).filter(({ buildingName }) => buildingName.includes(search.trim()))
  return paged(rows.map(({ bid, buildingName }) => ({ bid, buildingName, unTreatedNum: counts.get(appCode)?.(bid) ?? 0, videoNum: cameraCount(bid) })), query)
})

/** An app's records of a team's buildings, or of one of them, the newest first; -1 means all. */
export function recordsOf<Row extends { bid: number, reported: Date }>(records: Row[], appCode: string, orgCode: Id, bid: Id = -1) {
  const own = buildingsOf(orgCode, appCode).filter(building => same(bid, -1) || same(bid, building.bid))
  return records.filter(record => own.some(building => building.bid === record.bid)).sort((a, b) => b.reported.getTime() - a.reported.getTime())
}
