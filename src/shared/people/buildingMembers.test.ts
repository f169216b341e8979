import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import type { Reply, Request } from '../../core/request'
import { useBuildingMembers } from './buildingMembers'
import type { Call } from '../../kit/page'
import type { BuildingTeam } from '../api'

const people = (...names: string[]) => names.map((userName, userid) => ({ userid, userName }))
const data = (): BuildingTeam[] => [
  { orgid: 1, orgCode: 'a', orgName: '滨江管理部', userCount: 3, orgUsers: people('张伟', '李娜', 'Ann') },
  { orgid: 2, orgCode: 'b', orgName: '安盾维保', userCount: 2, orgUsers: people('李江', '王强') },
  { orgid: 3, orgCode: 'c', orgName: '志愿队', orgUsers: null },
]

async function setUp(choosing = false, answer: unknown = data()) {
  const searches: string[] = []
  const call = (async ({ pa }: Request<BuildingTeam[]>): Promise<Reply<unknown>> => {
    searches.push((pa as { search: string }).search)
    return { ok: true, code: 200, msg: '', data: answer, nopage: 1, pagetotal: 2 }
  }) as Call
  const members = useBuildingMembers(call, 7, choosing)
  await members.list.ask()
  const open = () => members.list.rows.value.filter(members.isOpen).map(({ orgCode }) => orgCode)
  return { members, searches, open }
}

it.each([
  ['', { a: 3, b: 2, c: 0 }],
  ['江', { a: 3, b: 1 }], // a team by its own name stands with all its people
  ['李', { a: 1, b: 1 }],
  ['ann', {}],
  ['李 ', {}],
  ['志愿', { c: 0 }],
])('a search for "%s" leaves these teams with so many people', async (text, counts) => {
  const { members } = await setUp()
  members.searchValue.value = text
  expect(Object.fromEntries(members.list.rows.value.map(team => [team.orgCode, members.count(team)]))).toEqual(counts)
})

it('opens what a search finds, and leaves it open', async () => {
  const { members, open } = await setUp()
  expect(open()).toEqual([])
  members.searchValue.value = '强'
  await nextTick()
  members.toggle(members.list.rows.value[0]!)
  expect(open()).toEqual(['b'])
  members.searchValue.value = ''
  await nextTick()
  expect(open()).toEqual(['b'])
  members.toggle(members.list.rows.value[1]!)
  expect(open()).toEqual([])
})

it.each(['', {}, [{ orgid: 1, orgCode: 'a', orgUsers: '' }]])('takes what is no list for an empty one: %o', async (answer) => {
  const { members } = await setUp(false, answer)
  expect(members.list.loaded.value).toBe(true)
  expect(members.list.rows.value.map(members.count)).toEqual(Array.isArray(answer) ? [0] : [])
})

it('asks for all teams, whatever is searched for', async () => {
  const { members, searches } = await setUp()
  members.searchValue.value = '李'
  await members.list.refresh()
  expect(searches).toEqual(['', ''])
})

it('stands open to choose from, and counts everybody', async () => {
  const { members, open } = await setUp(true)
  expect(open()).toEqual(['a', 'b', 'c'])
  members.searchValue.value = '李'
  expect(members.list.rows.value.map(members.count)).toEqual([3, 2])
})
