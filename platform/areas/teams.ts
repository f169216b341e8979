// Teams: creating, joining and leaving them, and what their administrators do. Calls below `org` act on the team of the
// header, those below `orgsign` on the one that they name.
import { randomBytes } from 'node:crypto'
import type { Id } from '../../src/core/request.ts'
import * as api from '../../src/areas/teams/api.ts'
import { teamList } from './account.ts'
import { answer, paged, refuse, Said, teamOf, type Who } from '../answer.ts'
import { publish } from '../bus.ts'
import { framed, webPage } from '../framed.ts'
import { tell } from './messages.ts'
import { mixed, newId, same } from '../ids.ts'
import { buildingsOf, crewOf, findPerson, findTeam, state, type Building, type Team } from '../state.ts'
import { daysAgo, now } from '../time.ts'
import { sign } from '../tokens.ts'

type Role = Team['members'][number]['roleCode']
const memberOf = ({ members }: Team, userid: Id) => members.find(member => same(member.userid, userid))
const administrators = ({ members }: Team) => members.filter(({ roleCode }) => roleCode === 'MANAGER')
const findMember = (team: Team, userid: Id) => memberOf(team, userid) ?? refuse('该人员不在团队中！')

/** The team that somebody administers. */
export function administered(who: Who, orgSign?: Id) {
  const team = teamOf(who, orgSign)
  return memberOf(team, who.person.userid)?.roleCode === 'MANAGER' ? team : refuse('您不是该团队的管理员！')
}

/** Whoever is online learns at once that his teams, or his role in one, have changed. */
function notify(userid: Id) {
  const person = findPerson(userid)
  if (person) publish(`${userid}/user/org/jwt/client`, { organs: sign(teamList(person)) })
}

/** Gives somebody a role in a team, or takes the person out of it and its buildings. */
export function setMembership(team: Team, userid: number, roleCode?: Role) {
  const member = memberOf(team, userid)
  if (!roleCode) {
    team.members = team.members.filter(other => other !== member)
    for (const building of buildingsOf(team.orgCode)) release(building, team, userid)
  } else if (member) member.roleCode = roleCode
  else team.members.push({ userid, roleCode })
  notify(userid)
}

// Creating and joining

const info = (team: Team): api.TeamInfo => {
  const manager = administrators(team).map(({ userid }) => ({ userid, userName: findPerson(userid)?.userName, phone: findPerson(userid)?.phone }))
  return { orgCode: team.orgCode, orgid: team.orgid, orgName: team.orgName, wholeAddress: team.address, ...manager[0], manager }
}
const findByCode = (code: Id) => findTeam(String(code).trim()) ?? refuse('没有找到该团队，请核对团队编号！')

answer(api.createTeam, ({ orgName }, { person }) => {
  if (!orgName?.trim()) refuse('请填写团队名称！')
  const orgid = newId()
  const team: Team = {
    orgid, orgCode: `10${orgid}`, orgName: orgName.trim(), address: '',
    members: [{ userid: person.userid, roleCode: 'MANAGER' }],
  }
  state.teams.push(team)
  return info(team)
})
answer(api.findByCode, ({ findCode }) => info(findByCode(findCode)))

interface Application { applyid: number, orgCode: string, userid: number, result: 0 | 1 | 2 }
let applyid = 700
const application = (orgCode: string, userid: number, result: Application['result'] = 0): Application => ({ applyid: ++applyid, orgCode, userid, result })
/** Applications to join a team, the oldest first. 0 waits, 1 is approved, 2 refused. */
const applications = [
  ...[127, 126, 125, 124, 123, 122, 121, 120, 119, 118].map(userid => application('100001', userid, 1)),
  application('100001', 130, 2), application('100001', 129), application('100001', 128),
  application('100003', 108, 1), application('100003', 130), application('100002', 129),
]

answer(api.joinTeam, ({ applyCode }, { person }) => {
  const team = findByCode(applyCode)
  if (memberOf(team, person.userid)) refuse('您已经是该团队的成员！')
  if (applications.some(other => other.orgCode === team.orgCode && other.userid === person.userid && !other.result)) refuse('您已申请加入该团队，请等待管理员审核！')
  applications.push(application(team.orgCode, person.userid))
  return info(team)
})

const invitations = new Map<string, string>()
answer(api.sendInvite, (_, who) => {
  const security = randomBytes(9).toString('base64url')
  invitations.set(security, teamOf(who).orgCode)
  return { security }
})
framed.get('/invitationone', (context) => {
  const orgCode = invitations.get(context.req.query('inviteCode') ?? '')
  return context.html(webPage('加入团队', orgCode
    ? `<h1>邀请您加入团队</h1><p>请登录应用，选择“加入团队”，输入团队编号：</p><h1>${orgCode}</h1>`
    : '<h1>邀请已失效</h1><p>请联系邀请人重新发送。</p>'))
})

// Members

const memberRow = (team: Team): api.MemberRow[] => team.members.flatMap(({ userid, roleCode }) => {
  const person = findPerson(userid)
  return person ? [{ userid, userName: person.userName, roleCode, disturb: person.isDisturbStatus, startTime: person.disturbTimeStart, endTime: person.disturbTimeEnd }] : []
})
const found = (rows: api.MemberRow[], search = '') => rows.filter(({ userName = '' }) => userName.includes(search.trim()))

answer(api.allMembers, (query, who) => paged(found(memberRow(teamOf(who)), query.search), query))
answer(api.otherMembers, (query, who) => paged(found(memberRow(teamOf(who)), query.search).filter(({ userid }) => userid !== who.person.userid), query))
answer(api.members, ({ orgSign }, who) => memberRow(teamOf(who, orgSign)))
answer(api.memberInfo, ({ orgSign, userid }, who) => {
  const { roleCode } = findMember(teamOf(who, orgSign), userid)
  const { userName, phone } = findPerson(userid)!
  return { userName, phone, roleCodeInOrg: roleCode }
})

answer(api.transfer, ({ userid }, who) => {
  const team = administered(who)
  const member = findMember(team, userid)
  if (member.userid === who.person.userid) refuse('不能移交给自己！')
  memberOf(team, who.person.userid)!.roleCode = 'GENERAL'
  setMembership(team, member.userid, 'MANAGER')
  return new Said('移交成功')
})
answer(api.setManager, ({ orgSign, targetUserId }, who) => {
  const team = administered(who, orgSign)
  setMembership(team, findMember(team, targetUserId).userid, 'MANAGER')
  return new Said('设置成功')
})

/** A team is never without an administrator. */
function keepsOne(team: Team, userid: Id) {
  if (administrators(team).every(member => same(member.userid, userid))) refuse('团队至少需要一名管理员！')
}
answer(api.removeManager, ({ orgSign, targetUserId }, who) => {
  const team = administered(who, orgSign)
  keepsOne(team, targetUserId)
  setMembership(team, findMember(team, targetUserId).userid, 'GENERAL')
  return new Said('取消成功')
})
answer(api.removeMember, ({ orgSign, userid }, who) => {
  const team = administered(who, orgSign)
  const member = findMember(team, userid)
  keepsOne(team, userid)
  if (buildingsOf(team.orgCode).some(building => isOnlyOne(building, team, userid))) refuse('请先到相关建筑下移除该人员建筑负责人权限！')
  setMembership(team, member.userid)
  return new Said('移除成功')
})

// Applications

/** An application doesn't say when it came; those of before the start came a day apart. */
const cameAt = new Map(applications.map(({ applyid }, i) => [applyid, daysAgo(applications.length - 1 - i, '08:45:00')]))
tell(2, ({ orgCode, members }, { person }) => {
  const decides = members.some(member => member.userid === person.userid && member.roleCode === 'MANAGER')
  return applications.filter(one => decides && one.orgCode === orgCode).map(({ applyid, userid, result }) => {
    if (!cameAt.has(applyid)) cameAt.set(applyid, now())
    return { title: '团队消息', subTitle: '加入团队申请', content: `${findPerson(userid)?.userName}申请加入团队`, createTime: cameAt.get(applyid)!, objId: applyid, flowStatus: mixed(result) }
  }).toReversed()
})

const applicationRow = ({ applyid, userid, result }: Application) => ({ applyid, applicant: findPerson(userid)?.userName, phone: findPerson(userid)?.phone, result })
const findApplication = (team: Team, applyid: Id) => applications.find(one => one.orgCode === team.orgCode && same(one.applyid, applyid)) ?? refuse('该申请不存在！', 400)

answer(api.applications, (query, who) => {
  const { orgCode } = administered(who, query.orgSign)
  return paged(applications.filter(one => one.orgCode === orgCode).map(applicationRow).toReversed(), query)
})
answer(api.applicationInfo, ({ orgSign, applyid }, who) => {
  const team = administered(who, orgSign)
  const one = findApplication(team, applyid)
  return { ...applicationRow(one), applicantid: one.userid, organName: team.orgName }
})
answer(api.decide, ({ orgSign, applyid, result }, who) => {
  const team = administered(who, orgSign)
  const one = findApplication(team, applyid)
  if (one.result) refuse('该申请已被处理！')
  one.result = same(result, 1) ? 1 : 2
  if (one.result === 1 && !memberOf(team, one.userid)) setMembership(team, one.userid, 'GENERAL')
  return new Said(one.result === 1 ? '已同意' : '已拒绝')
})

// The members' buildings

const staffOf = (building: Building, { orgCode }: Team) => crewOf(building, orgCode)?.people ?? []
const roleIn = (building: Building, team: Team, userid: Id) => staffOf(building, team).find(one => same(one.userid, userid))?.roleCode
const inCharge = (building: Building, team: Team) => staffOf(building, team).filter(({ roleCode }) => roleCode === 'MANAGER')
function isOnlyOne(building: Building, team: Team, userid: Id) {
  const [one, another] = inCharge(building, team)
  return same(one?.userid, userid) && !another
}
function release(building: Building, { orgCode }: Team, userid: Id) {
  const crew = crewOf(building, orgCode)
  if (crew) crew.people = crew.people.filter(one => !same(one.userid, userid))
}

answer(api.memberBuildings, (query, who) => {
  const team = teamOf(who, query.orgSign)
  return paged(buildingsOf(team.orgCode).flatMap((building) => {
    const roleCode = roleIn(building, team, query.userid)
    return roleCode ? [{ bid: building.bid, buildingName: building.buildingName, roleCode, orgName: team.orgName }] : []
  }), query)
})
answer(api.assignedBuildings, ({ orgSign, userid, type, searchName = '' }, who) => {
  const team = administered(who, orgSign)
  return buildingsOf(team.orgCode)
    .filter(building => building.buildingName.includes(searchName.trim()) && !!roleIn(building, team, userid) === (type === 'yes'))
    .map((building) => {
      const isMain = roleIn(building, team, userid) === 'MANAGER'
      // The count is that of the others in charge.
      return { bid: building.bid, buildingName: building.buildingName, orgName: team.orgName, roleId: isMain ? 1 : 2, managerCount: inCharge(building, team).length - Number(isMain) }
    })
})
answer(api.unassign, ({ orgSign, userid, bid }, who) => {
  const team = administered(who, orgSign)
  const building = buildingsOf(team.orgCode).find(building => same(building.bid, bid)) ?? refuse('该建筑不存在！')
  if (isOnlyOne(building, team, userid)) refuse('该人员是建筑唯一的负责人，不能移除！')
  release(building, team, userid)
})
answer(api.assign, ({ orgSign, userid, bids }, who) => {
  const team = administered(who, orgSign)
  const member = findMember(team, userid)
  for (const building of buildingsOf(team.orgCode)) {
    if (bids.some(bid => same(bid, building.bid)) && !roleIn(building, team, userid)) staffOf(building, team).push({ userid: member.userid, roleCode: 'GENERAL' })
  }
})

// The end of a team

const owned = ({ orgCode }: Team) => state.buildings.filter(({ teams }) => teams[0]?.orgCode === orgCode)
const certified = (team: Team) => owned(team).filter(({ approve }) => same(approve, 1)).length

function dissolve(team: Team, { person }: Who) {
  if (certified(team)) refuse('解散团队前，请将团队负责已认证建筑移交其他团队！')
  const gone = owned(team)
  state.buildings = state.buildings.filter(building => !gone.includes(building))
  for (const building of state.buildings) building.teams = building.teams.filter(({ orgCode }) => orgCode !== team.orgCode)
  state.teams = state.teams.filter(other => other !== team)
  for (const { userid } of team.members) if (userid !== person.userid) notify(userid)
  return new Said('团队已解散')
}
answer(api.dissolveBefore, ({ orgSign }, who) => ({ flag: certified(administered(who, orgSign)) }))
answer(api.dissolve, ({ orgSign }, who) => dissolve(administered(who, orgSign), who))
answer(api.dissolveCurrentBefore, (_, who) => ({ flag: certified(administered(who)) }))
answer(api.dissolveCurrent, (_, who) => dissolve(administered(who), who))
