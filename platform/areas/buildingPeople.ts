// The teams that work on a building: their people there, and the apps that they may use in it.
import * as api from '../../src/areas/buildings/api.ts'
import { allAppList } from '../../src/areas/buildings/parts/permits.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, refuse, Said, teamOf, type Who } from '../answer.ts'
import { knownBuilding, ownBuilding } from './buildings.ts'
import { same } from '../ids.ts'
import { crewOf, findPerson, findTeam, isInCharge, type Crew } from '../state.ts'
import { allOrgs, type BuildingTeam } from '../../src/shared/api.ts'

const roleIn = (orgCode: Id, userid: Id) => findTeam(orgCode)?.members.find(member => same(member.userid, userid))?.roleCode
const named = (team: BuildingTeam, search: string) => [team.orgName, ...team.orgUsers?.map(({ userName }) => userName) ?? []].some(name => name?.includes(search))

function show({ orgCode, people }: Crew, place: number): BuildingTeam[] {
  const team = findTeam(orgCode)
  const orgUsers = people.flatMap(({ userid, roleCode }) => {
    const person = findPerson(userid)
    return person ? [{ userid, userName: person.userName, phone: person.phone, roleCodeInBd: roleCode, roleCodeInOrg: roleIn(orgCode, userid) }] : []
  })
  return team ? [{ orgid: team.orgid, orgCode, orgName: team.orgName, teamTag: place ? '协作单位' : undefined, userCount: orgUsers.length, orgUsers }] : []
}
answer(allOrgs, (query, who) => paged(knownBuilding(query.bid, who).teams.flatMap(show).filter(team => named(team, query.search ?? '')), query))

/** The current team's people on a building, for somebody who is in charge of it. */
function managed(bid: Id, who: Who): Crew {
  const { orgCode } = teamOf(who)
  const building = ownBuilding(bid, who)
  const crew = crewOf(building, orgCode)
  return crew && isInCharge(building, orgCode, who.person.userid) ? crew : refuse('您不是该建筑的负责人！')
}
/** Somebody on a building whom its person in charge may act on. */
function other(crew: Crew, userid: Id, who: Who) {
  if (same(userid, who.person.userid)) refuse('不能对自己进行该操作！')
  return crew.people.find(one => same(one.userid, userid)) ?? refuse('该人员不在该建筑中！')
}

answer(api.noUsers, (query, who) => {
  const { orgCode, members } = teamOf(who)
  const crew = crewOf(ownBuilding(query.bid, who), orgCode)
  const free = members.filter(({ userid }) => !crew?.people.some(one => one.userid === userid))
  return paged(free.map(({ userid, roleCode }) => ({ userid, name: findPerson(userid)?.userName, roleCodeInOrg: roleCode })), query)
})
answer(api.addPeople, ({ bid, userids = [] }, who) => {
  const crew = managed(bid, who)
  if (!userids.length || !userids.every(userid => roleIn(crew.orgCode, userid))) refuse('该人员不在团队中！')
  for (const userid of userids) if (!crew.people.some(one => same(one.userid, userid))) crew.people.push({ userid: Number(userid), roleCode: 'GENERAL' })
  return new Said('添加成功')
})
answer(api.removePerson, ({ bid, assistId }, who) => {
  const crew = managed(bid, who)
  const gone = other(crew, assistId, who)
  crew.people = crew.people.filter(one => one !== gone)
  return new Said('移除成功')
})
answer(api.addManage, ({ bid, userids = [] }, who) => {
  const crew = managed(bid, who)
  for (const one of userids.map(userid => other(crew, userid, who))) one.roleCode = 'MANAGER'
})
answer(api.removeManage, ({ bid, assistId }, who) => {
  other(managed(bid, who), assistId, who).roleCode = 'GENERAL'
  return new Said('取消成功')
})

// Apps

const numberOf = (place: number) => 40 + 3 * place
const codeOf = (appid: Id) => allAppList.find((_, place) => same(numberOf(place), appid))?.appCode ?? refuse('该应用不存在！')

answer(api.authorizedApps, ({ bid, targetOrgCode }, who) => {
  const apps = crewOf(ownBuilding(bid, who), targetOrgCode)?.apps ?? []
  return allAppList.map(({ appCode }, place) => ({ appCode, appid: numberOf(place), selected: apps.includes(appCode) ? '1' : 0 }))
})

function grant({ bid, targetOrgCode, appid = [] }: { bid: Id, targetOrgCode: Id, appid?: Id[] }, who: Who) {
  managed(bid, who)
  const building = ownBuilding(bid, who)
  const { orgCode } = findTeam(targetOrgCode) ?? refuse('该团队不存在！')
  const codes = appid.map(codeOf)
  const crew = crewOf(building, orgCode)
  if (!crew) building.teams.push({ orgCode, apps: codes, people: [] })
  else crew.apps = [...crew.apps.filter(code => !allAppList.some(({ appCode }) => appCode === code)), ...codes]
  // Without any app a team has no access left; the owner stays.
  building.teams = building.teams.filter((team, place) => !place || team.apps.length)
}
answer(api.addApp, grant)
answer(api.editApp, grant)
