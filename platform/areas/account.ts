// Logins and the user's own data.
import * as api from '../../src/areas/account/api.ts'
import { myOrgans } from '../../src/core/api.ts'
import { answer, answerAnyone, refuse } from '../answer.ts'
import { acceptCode, captchaFor, sendCode, useProof } from '../codes.ts'
import { appsOf } from './home.ts'
import { newId } from '../ids.ts'
import { buildingsOf, isInCharge, state, type Person, type Team } from '../state.ts'
import { end, issue } from '../tokens.ts'

const withPhone = (phone = '') => state.people.find(person => person.phone === phone)

/** How many messages wait for a person in a team, which the messages know. */
let unread = (_person: Person, _team: Team) => 0
export function countMessages(count: typeof unread) {
  unread = count
}

/** The teams of a person, in a stable order. */
export function teamList(person: Person) {
  const { userid } = person
  return {
    organs: state.teams.flatMap((team) => {
      const { orgCode, orgName, orgid, members } = team
      const member = members.find(member => member.userid === userid)
      if (!member) return []
      const buildingNum = buildingsOf(orgCode).filter(building => isInCharge(building, orgCode, userid)).length
      return { base: { orgCode, orgName, orgid, roleCode: member.roleCode, orgMsgCount: unread(person, team), buildingNum }, apps: appsOf(orgCode) }
    }),
  }
}

answerAnyone(api.logIn, ({ phone, password }) => {
  const person = withPhone(phone)
  return person?.password === password ? { Authorization: issue(person) } : refuse('手机号或密码错误！')
})
answer(api.logOut, (_, { token }) => end(token))
answer(myOrgans, (_, { person }) => teamList(person))

// Whoever changes a password or opens an account has proved to hold the phone shortly before.

answerAnyone(api.captcha, ({ phone }) => captchaFor(phone))

answerAnyone(api.resetSend, ({ phone = '', imgCode }) => withPhone(phone) ? sendCode(phone, imgCode) : refuse('该手机号尚未注册！'))
answerAnyone(api.resetCheck, ({ phone = '', vertifyCode }) => acceptCode(phone, vertifyCode))
answerAnyone(api.resetPassword, ({ phone, password }) => {
  useProof(phone)
  setPassword(withPhone(phone), password)
})

answerAnyone(api.registerSend, ({ phone = '', imgCode }) => withPhone(phone) ? refuse('该手机号已注册，请直接登录！') : sendCode(phone, imgCode))
answerAnyone(api.registerCheck, ({ phone = '', vertifyCode }) => acceptCode(phone, vertifyCode))
answerAnyone(api.register, ({ phone, password, userName }) => {
  if (withPhone(phone)) refuse('该手机号已注册，请直接登录！') // also whoever sends it again after a lost answer
  useProof(phone)
  const person = { userid: newId(), userName, phone, password: '', isDisturbStatus: '0', disturbTimeStart: '', disturbTimeEnd: '' }
  setPassword(person, password)
  state.people.push(person)
})

answer(api.changeSend, ({ imgCode }, { person }) => sendCode(person.phone, imgCode))
answer(api.changeCheck, ({ vertifyCode }, { person }) => acceptCode(person.phone, vertifyCode))
answer(api.changePassword, ({ password }, { person }) => {
  useProof(person.phone)
  setPassword(person, password)
})

function setPassword(person: Person | undefined, password: string) {
  if (!person || password.length < 6) refuse('密码至少需要6位！')
  person.password = password
}

answer(api.userSetting, ({ userName = '', ...quiet }, { person }) => {
  if (userName.trim()) person.userName = userName
  for (const field of ['isDisturbStatus', 'disturbTimeStart', 'disturbTimeEnd'] as const) if (quiet[field] != null) person[field] = String(quiet[field])
})

/** What users have written, the latest last. */
export const feedbacks: (api.Feedback & { userid: number })[] = []
answer(api.sendFeedback, ({ content, files }, { person }) => {
  feedbacks.push({ userid: person.userid, content, files })
})
