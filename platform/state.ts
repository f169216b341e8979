// The one state that all areas of the demo platform act on: people, teams and buildings.
// An area keeps its own records (alarms, messages, …) in its own file and refers to these by their ids.
import { moduleTab } from '../src/areas/home/parts/apps.ts'
import type { Id } from '../src/core/request.ts'
import { same } from './ids.ts'

export interface Person {
  userid: number
  userName: string
  phone: string
  password: string
  /** Do not disturb: "1" on, with its hours. */
  isDisturbStatus: string
  disturbTimeStart: string
  disturbTimeEnd: string
}
export interface Team {
  orgid: number
  orgCode: string
  orgName: string
  address: string
  members: { userid: number, roleCode: 'MANAGER' | 'GENERAL' }[]
}
export interface Building {
  bid: number
  buildingName: string
  address: string
  /** "1" when certified. */
  approve: string
  /** The safety score; -1 and null stand for none. */
  score: number | null
  upperNum: number
  downNum: number
  area: number
  /** The teams that look after it; the first one is the owner. */
  teams: Crew[]
}
/** A team's part in a building: its people there, and the apps that it may use. */
export interface Crew { orgCode: string, apps: string[], people: { userid: number, roleCode: 'MANAGER' | 'GENERAL' }[] }

const names = [
  '张伟', '李娜', '王强', '刘洋', '陈静', '杨帆', '赵磊', '黄敏', '周杰', '吴桐', '徐丽', '孙浩', '胡月', '朱峰', '高翔', '林雪', '何勇',
  '郭靖宇', '马超', '罗兰', '梁栋', '宋佳', '郑凯', '谢婷', '韩冰', '唐糖', '冯远', '于洋', '董洁', '萧山', '方正', '石磊', '白洁',
]

const people: Person[] = names.map((userName, i) => ({
  userid: 101 + i, userName, phone: `138000000${String(i + 1).padStart(2, '0')}`, password: 'demo1234',
  isDisturbStatus: '0', disturbTimeStart: '', disturbTimeEnd: '',
}))
Object.assign(people[3]!, { isDisturbStatus: '1', disturbTimeStart: '22:00:00', disturbTimeEnd: '06:59:59' })

const team = (orgid: number, orgCode: string, orgName: string, managers: number[], members: number[]): Team => ({
  orgid, orgCode, orgName, address: '滨江市高新区创新大道',
  members: [...managers.map(userid => ({ userid, roleCode: 'MANAGER' as const })), ...members.map(userid => ({ userid, roleCode: 'GENERAL' as const }))],
})
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i)

// 102 (李娜) is in no team: she creates or joins one.
const teams: Team[] = [
  team(11, '100001', '滨江园区安全管理部', [101, 103], range(104, 127)),
  team(12, '100002', '市第三人民医院保卫科', [104], [101, 105, 106]),
  team(13, '100003', '云栖酒店工程部', [101], [107, 108]),
  team(14, '100004', '城东志愿消防队', [101], []),
  team(15, '100005', '安盾消防维保有限公司', [131], [132, 133, 107]),
]

/** Every app that a building can have, by its code. */
const APPS = [...moduleTab.flatMap(({ apps }) => apps.map(({ appCode }) => appCode)), 'APP_POINT']

let bid = 200
function building(buildingName: string, orgCode: string, approve: string, score: number | null, people: number[], more: Partial<Building> = {}): Building {
  return {
    bid: ++bid, buildingName, address: `滨江市高新区创新大道${bid - 200}号`, approve, score, upperNum: 18, downNum: 2, area: 36500,
    teams: [{ orgCode, apps: [...APPS], people: people.map((userid, i) => ({ userid, roleCode: i ? 'GENERAL' : 'MANAGER' })) }],
    ...more,
  }
}
const buildings: Building[] = [
  building('滨江商务中心A座', '100001', '1', 95, [101, 103, 104, 105]),
  building('高新区科技孵化园二期综合服务中心及地下停车场', '100001', '1', 79.5, [101, 106]),
  building('星河购物广场', '100001', '1', 59, [103, 101, 107]),
  building('新区图书馆', '100001', '1', 60, [101, 108]),
  building('城东中学教学楼', '100001', '1', 0, [103, 109]),
  building('长乐社区养老服务中心', '100001', '0', null, [101]),
  building('滨江商务中心B座', '100001', '1', 88, [101, 110], { upperNum: 24 }),
  building('高新区人才公寓1号楼', '100001', '1', -1, [103]),
  building('高新区人才公寓2号楼', '100001', '0', -1, [101], { upperNum: 0, area: 0 }),
  building('滨江体育馆', '100001', '1', 91, [101, 111], { upperNum: 3, downNum: 1 }),
  building('创新大道地下综合管廊', '100001', '1', 72, [103], { upperNum: 0, downNum: 3 }),
  building('滨江园区数据中心', '100001', '1', 97.5, [101, 112], { upperNum: 4, downNum: 0 }),
  building('市第三人民医院门诊楼', '100002', '1', 83, [104, 101]),
  building('市第三人民医院住院部', '100002', '1', 66, [104, 105, 106]),
  building('云栖酒店', '100003', '1', 90, [101, 107]),
]
buildings[9]!.teams[0]!.people[1]!.roleCode = 'MANAGER' // two people are in charge

// The maintenance company's part in some of them; in the last one somebody is there for the owner, too
for (const [building, ...people] of [[buildings[0]!, 131, 132], [buildings[2]!, 131, 132], [buildings[14]!, 131, 107]] as const) {
  building.teams.push({ orgCode: '100005', apps: ['APP_FAULT', 'APP_RISK', 'APP_WB', 'APP_IM', 'APP_POINT'], people: people.map((userid, i) => ({ userid, roleCode: i ? 'GENERAL' : 'MANAGER' })) })
}

export const state = { people, teams, buildings }

export const findPerson = (userid: Id | null | undefined) => state.people.find(person => same(person.userid, userid))
export const findTeam = (orgCode: Id | null | undefined) => state.teams.find(team => same(team.orgCode, orgCode))
export const findBuilding = (bid: Id | null | undefined) => state.buildings.find(building => same(building.bid, bid))
/** The buildings that a team looks after, with the given app if one is named. */
export const buildingsOf = (orgCode: Id | null | undefined, appCode?: string) =>
  state.buildings.filter(building => building.teams.some(team => same(team.orgCode, orgCode) && (!appCode || team.apps.includes(appCode))))
export const crewOf = ({ teams }: Building, orgCode: Id) => teams.find(crew => same(crew.orgCode, orgCode))
/** Whether somebody is in charge of a building for a team. */
export const isInCharge = (building: Building, orgCode: Id, userid: Id) =>
  !!crewOf(building, orgCode)?.people.some(one => same(one.userid, userid) && one.roleCode === 'MANAGER')
