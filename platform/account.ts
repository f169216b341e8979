// Logins and the user's own data.
import * as api from '../src/account/api.ts'
import { myOrgans } from '../src/shell/api.ts'
import { answer, answerAnyone, refuse } from './answer.ts'
import { buildingsOf, state, type Person } from './state.ts'
import { end, issue } from './tokens.ts'
import { same } from './ids.ts'

/** The teams of a person, in a stable order. */
export function teamList({ userid }: Person) {
  return {
    organs: state.teams.flatMap(({ orgCode, orgName, orgid, members }) => {
      const member = members.find(member => member.userid === userid)
      if (!member) return []
      const buildingNum = buildingsOf(orgCode).filter(({ teams }) => teams.some(team => team.orgCode === orgCode && team.people.some(one => one.userid === userid && one.roleCode === 'MANAGER'))).length
      return { base: { orgCode, orgName, orgid, roleCode: member.roleCode, orgMsgCount: 0, buildingNum }, apps: [] }
    }),
  }
}

answerAnyone(api.logIn, ({ phone, password }) => {
  const person = state.people.find(person => same(person.phone, phone) && person.password === password)
  return person ? { Authorization: issue(person) } : refuse('手机号或密码错误！')
})

answer(api.logOut, (_, { token }) => end(token))

answer(myOrgans, (_, { person }) => teamList(person))

answer(api.userSetting, ({ userName = '', ...quiet }, { person }) => {
  if (userName.trim()) person.userName = userName
  for (const field of ['isDisturbStatus', 'disturbTimeStart', 'disturbTimeEnd'] as const) if (quiet[field] != null) person[field] = String(quiet[field])
})
