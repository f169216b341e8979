// Who can be told to deal with something on a building, and who may do so.
import type { Id } from '../../src/core/request.ts'
import { refuse, type Who } from '../answer.ts'
import { isAsked, same } from '../ids.ts'
import { findBuilding, findPerson, findTeam, type Person } from '../state.ts'

/** Somebody who is to deal with it, for one of the building's teams. */
export interface Assignee { person: Person, orgCode: Id }

/** The people who work on a building; somebody who is there for two teams stands there twice. */
export const peopleOn = (bid: Id): Assignee[] =>
  findBuilding(bid)!.teams.flatMap(({ orgCode, people }) => people.map(({ userid }) => ({ person: findPerson(userid)!, orgCode })))

/** One of them, for the team named or the first that they are there for. */
export const assigneeOf = (bid: Id, userid: Id, orgCode?: Id) =>
  peopleOn(bid).find(one => same(one.person.userid, userid) && isAsked(orgCode, one.orgCode)) ?? refuse('该人员不在该建筑中！')

/** Those who work on the building, and the team that is to deal with it. */
export function mayHandle({ bid, assignee }: { bid: Id, assignee?: Assignee }, { person }: Who) {
  const people = [...peopleOn(bid).map(one => one.person), ...findTeam(assignee?.orgCode)?.members ?? []]
  return people.some(({ userid }) => userid === person.userid)
}
