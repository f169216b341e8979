// What is known about buildings: scores, records, guarantees, and the sums of what other areas keep of them.
import * as api from '../../src/areas/buildings/api.ts'
import type { Id } from '../../src/core/request.ts'
import { maintenanceKind, searchBuildings, type MaintenanceKind } from '../../src/shared/api.ts'
import { answer, paged, refuse, teamOf, type Who } from '../answer.ts'
import { framed, webPage } from '../framed.ts'
import { newId, same } from '../ids.ts'
import { buildingsOf, findBuilding, findTeam, isInCharge, state, type Building } from '../state.ts'

/** A building that the current team looks after. */
export function ownBuilding(bid: Id, who: Who) {
  return buildingsOf(teamOf(who).orgCode).find(building => same(building.bid, bid)) ?? refuse('该建筑不存在！')
}

/** Whether one of the person's teams looks after a building: messages of another team lead to it, too. */
export const isKnown = (bid: Id, { person }: Who) =>
  !!findBuilding(bid)?.teams.some(({ orgCode }) => findTeam(orgCode)?.members.some(({ userid }) => userid === person.userid))
/** Such a building. */
export const knownBuilding = (bid: Id, who: Who) => isKnown(bid, who) ? findBuilding(bid)! : refuse('该建筑不存在！')

// Scores

const scored = ({ score }: Building) => score != null && score >= 0
const inForce = (building: Building) => same(building.approve, 1) && (building.score ?? 0) >= 60

/** Its place among the platform's buildings, and how many percent of them it beats. */
function standing({ score }: Building) {
  const all = state.buildings.filter(scored)
  const better = all.filter(other => other.score! > (score ?? -1)).length
  const worse = all.filter(other => other.score! < (score ?? -1)).length
  return { rank: better + 1, ranking: Math.round(worse / all.length * 100) }
}

// Lists

const row = (building: Building) => ({
  bid: building.bid, buildName: building.buildingName, orgName: findTeam(building.teams[0]?.orgCode)?.orgName,
  approve: building.approve, safetyScore: building.score, isGrard: inForce(building),
})
answer(api.buildingNumber, (_, who) => buildingsOf(teamOf(who).orgCode).length)
answer(api.buildingList, (query, who) => paged(buildingsOf(teamOf(who).orgCode).map(row), query))
answer(searchBuildings, (query, who) => paged(
  buildingsOf(teamOf(who).orgCode).map(row).filter(({ buildName }) => buildName.includes(query.buildName?.trim() ?? '')), query,
))

// Cards

type CardParts = Pick<api.BuildingCard, 'fireDetail' | 'faultDetail' | 'riskDetail' | 'dayDetail' | 'moonDetail'> & { maintenance: MaintenanceKind }
const parts: { [Part in keyof CardParts]?: (bid: number, who: Who) => CardParts[Part] } = {}

/** An area says here what a building's card tells of its records. */
export function sumUp<Part extends keyof CardParts>(part: Part, sum: (bid: number, who: Who) => CardParts[Part]) {
  Object.assign(parts, { [part]: sum })
}

const maintenanceOf = (bid: number, who: Who) => parts.maintenance?.(bid, who) ?? { isold: 2 }
const none = { processedNum: 0, doingNum: 0, untreatedNum: 0 }
const card = (building: Building, who: Who): api.BuildingCard => ({
  bid: building.bid, buildName: building.buildingName, safetyScore: building.score, scoreDetail: standing(building),
  fireDetail: parts.fireDetail?.(building.bid, who), faultDetail: parts.faultDetail?.(building.bid, who) ?? none, riskDetail: parts.riskDetail?.(building.bid, who) ?? none,
  dayDetail: parts.dayDetail?.(building.bid, who) ?? { isDo: false }, moonDetail: parts.moonDetail?.(building.bid, who) ?? { isDo: false },
  bstatus: Number(maintenanceOf(building.bid, who).isold) < 2 ? '3' : '1',
})
answer(api.cardList, (query, who) => paged(buildingsOf(teamOf(who).orgCode).map(building => card(building, who)), query))
answer(maintenanceKind, ({ bid }, who) => maintenanceOf(ownBuilding(bid, who).bid, who))

// One building

answer(api.buildingInfo, ({ bid }, who) => {
  const building = ownBuilding(bid, who)
  const { orgid, orgCode } = teamOf(who)
  return {
    base: { buildName: building.buildingName, approve: building.approve, safetyScore: building.score ?? undefined, ...standing(building) },
    auth: { userId: who.person.userid, orgId: orgid, orgCode, userIsMain: isInCharge(building, orgCode, who.person.userid) ? '1' : '0', orgIsMain: building.teams[0]?.orgCode === orgCode ? '1' : '0' },
  }
})

/** What a building is used for, and its kind; in the order of the buildings. */
const uses: [useNature: string, useType: string][] = [
  ['6711', '11121'], ['6614', '11121'], ['6131', '1101'], ['6411', '1101'], ['6211', '1101'], ['6312', '1101'], ['6711', '11121'], ['6712', '11122'],
  ['6712', '11122'], ['6141', '1101'], ['6A10', '1125'], ['6ZZZ', '1104'], ['6311', '11121'], ['6311', '11121'], ['6121', '11121'],
]
answer(api.buildingDetail, ({ bid }, who) => {
  const building = ownBuilding(bid, who)
  const { upperNum, downNum, area, approve } = building
  const place = state.buildings.indexOf(building)
  const [useNature, useType] = uses[place] ?? []
  return {
    base: {
      name: building.buildingName, wholeAddress: building.address, area, upperNum, downNum,
      height: upperNum * 3.9, floorArea: Math.round(area / Math.max(1, upperNum)),
    },
    other: approve === '0' ? null : {
      structType: place % 3 ? 4 : '5', useNature, useType, fireRate: '1', fireDangerRate: '6',
      ctrlPhone: `0571-8800${1200 + place}`, ctrlNo: `XK-${building.bid}`,
      alarmHostBrand: ['安盾', '华讯'].slice(0, 1 + place % 2), alarmHostCode: ['AD-5000', 'HX-11S'].slice(0, 1 + place % 2),
      isDanger: 0, isKeyunit: place % 2 ? 0 : '1', usedDate: 2008 + place,
    },
  }
})

// Guarantees

answer(api.isGuarded, ({ bid }, who) => inForce(ownBuilding(bid, who)))
answer(api.insuranceList, ({ bid }, who) => {
  const building = ownBuilding(bid, who)
  if (!same(building.approve, 1)) return []
  return [
    { insuranceId: 2, gurad: inForce(building), guardPlanInsurance: { insuranceName: '火灾意外保障', description: '安全评分高于60分自动生效', securityLimit: 50 } },
    { insuranceId: '1', gurad: true, guardPlanInsurance: { insuranceName: '平台功能保障', description: '平台或设备未正常报警的损失', securityLimit: 100 } },
  ]
})

const terms: Record<string, [title: string, covers: string, limit: string]> = {
  fireguard: ['火灾意外保障须知', '建筑内发生火灾造成的建筑、设备损失以及救火费用', '50万元'],
  platformguard: ['平台功能保障须知', '发生火灾时平台或设备未能正常报警所造成的损失', '100万元'],
}
framed.get('/guardNotice.html', (context) => {
  const [title, covers, limit] = terms[context.req.query('type') ?? ''] ?? terms.fireguard!
  return context.html(webPage(title, `
    <h1>${title}</h1>
    <h2>一、保障范围</h2><p>${covers}。</p>
    <h2>二、保障额度</h2><p>每栋建筑每年累计最高${limit}。</p>
    <h2>三、不予保障的情形</h2><ol><li>故意纵火或故意破坏消防设施；</li><li>擅自关停、屏蔽报警设备；</li><li>未在48小时内报案。</li></ol>
    <h2>四、理赔材料</h2><ol><li>消防部门出具的火灾事故认定书；</li><li>损失清单与现场照片；</li><li>物业合同或营业执照。</li></ol>`))
})

// What people ask for

answer(api.createBuilding, ({ name = '', wholeAddress = '' }, who) => {
  const { orgCode } = teamOf(who)
  if (!name.trim() || !wholeAddress.trim()) refuse('请填写建筑名称和地址！')
  if (buildingsOf(orgCode).some(building => building.buildingName === name.trim())) refuse('该建筑已存在！')
  state.buildings.push({
    bid: newId(), buildingName: name.trim(), address: wholeAddress.trim(), approve: '0', score: null, upperNum: 0, downNum: 0, area: 0,
    teams: [{ orgCode, apps: [], people: [{ userid: who.person.userid, roleCode: 'MANAGER' }] }],
  })
})

// People of the platform take up an application and call back: until then the building stays as it is.
answer(api.sendVerify, ({ bid }, who) => {
  if (same(ownBuilding(bid, who).approve, 1)) refuse('该建筑已认证！')
})
answer(api.transfer, ({ bid }, who) => void ownBuilding(bid, who))
