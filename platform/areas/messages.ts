// Messages: what people are told about the records of the other areas.
import * as api from '../../src/areas/messages/api.ts'
import type { Id } from '../../src/core/request.ts'
import { countMessages } from './account.ts'
import { answer, paged, Paged, refuse, teamOf, type Who } from '../answer.ts'
import { isAsked, mixed, same } from '../ids.ts'
import { buildingsOf, findBuilding, findTeam, state, type Team } from '../state.ts'
import { ago, daysAgo } from '../time.ts'
import { msgClassify } from '../../src/shared/api.ts'

/** After so many minutes an untreated fault or hidden danger is overdue. */
export const RULE_TIME = 120

type Message = api.MessageRecord & { createTime: string }
type Source = (team: Team, who: Who) => Message[]
const sources = new Map<string, Source>()

/** An area says here which messages its records make. They are read newest first. */
export const tell = (typeId: Id, source: Source) =>
  sources.set(String(typeId), (team, who) => source(team, who).toSorted((a, b) => b.createTime.localeCompare(a.createTime)))

tell(1, () => [
  { title: '系统消息', subTitle: '版本更新', content: '新版本已发布：火警列表支持长按批量处理。', createTime: daysAgo(1, '10:00:00') },
  { title: '系统消息', subTitle: '系统维护', content: '平台将于本周日凌晨2:00至4:00升级，期间报警电话通知不受影响。', createTime: daysAgo(9, '16:30:00') },
  { title: '系统消息', subTitle: '欢迎使用', content: '欢迎使用消防云平台。', createTime: daysAgo(64, '09:12:00') },
])

// The rest is about buildings: a month of messages of each type, until an area tells its own

const kinds: Record<string, [subTitle: string, content: string][]> = {
  3: [['建筑资料', '建筑资料已更新，请核对。'], ['建筑认证', '建筑认证已通过审核。']],
}
for (const [typeId, says] of Object.entries(kinds)) {
  const messages = Array.from({ length: 40 }, (_, n): Message => {
    const { bid, buildingName } = state.buildings[(n * 7 + Number(typeId)) % 15]!
    const [subTitle, content] = says[n % says.length]!
    return { title: buildingName, subTitle, content, createTime: ago(12 + Number(typeId) * 3 + n * n * 29), bid }
  })
  tell(typeId, ({ orgCode }) => messages.filter(({ bid }) => buildingsOf(orgCode).some(building => building.bid === bid)))
}

// Lists

const messagesOf = (typeId: Id, who: Who, orgCode?: Id) => sources.get(String(typeId))?.(teamOf(who, orgCode), who) ?? []
const list = (query: api.MessageQuery, who: Who, fits: (message: Message) => unknown = Boolean) => paged(messagesOf(query.typeId, who, query.orgCode).filter(fits), query)
for (const endpoint of [api.msgList, api.wbMsgList, api.imMsgList, api.videos]) answer(endpoint, (query, who) => list(query, who))

// 1 asks for every alarm that waits
answer(api.fireMsgs, (query, who) => list(query, who, ({ flowStatus }) => same(query.flowStatus, 1) ? Number(flowStatus) < 3 : isAsked(query.flowStatus, flowStatus)))

function ruled(query: api.MessageQuery, who: Who, fits: (message: Message) => boolean) {
  const { data, page } = list(query, who, fits)
  return new Paged({ untreatedFaultList: data, ruleTime: RULE_TIME }, page)
}
// A fault under repair is in state 2 or 3
answer(api.faultMsgs, (query, who) => ruled(query, who, ({ flowStatus }) => isAsked(query.flowStatus, flowStatus) || same(query.flowStatus, 3) && same(flowStatus, 2)))
answer(api.riskMsgs, (query, who) => ruled(query, who, ({ flowStatus }) => same(query.flowStatus, 10) || same(flowStatus, query.flowStatus)))

// Settings, for each person and team

const keyOf = (who: Who, orgCode?: Id) => `${who.person.userid} ${teamOf(who, orgCode).orgCode}`
const settings = new Map<string, Map<string, api.Setting>>()
function settingsOf(key: string) {
  const own = settings.get(key) ?? new Map<string, api.Setting>([...sources.keys()].map(typeid => [typeid, { typeid, disturb: ['1', '10'].includes(typeid) ? '1' : '0' }]))
  settings.set(key, own)
  return own
}
answer(api.settings, (_, who) => [...settingsOf(keyOf(who)).values()])
answer(api.saveRule, ({ msgCodeId, disturb, level1disturb, level2disturb, level3disturb }, who) => {
  const own = settingsOf(keyOf(who))
  const levels = same(msgCodeId, 4) && { level1disturb, level2disturb, level3disturb }
  if (!own.has(msgCodeId)) refuse('没有该消息类型！')
  own.set(msgCodeId, { typeid: msgCodeId, disturb, ...levels })
})

/** How many messages a building's owner was told about it in a time. */
export const countTold = (bid: number, from: string, until: string) => {
  const team = findTeam(findBuilding(bid)?.teams[0]?.orgCode)
  const [person] = state.people
  if (!team) return 0
  const told = [...sources.values()].flatMap(source => source(team, { person: person!, token: '', origin: '' }))
  return told.filter(message => same(message.bid, bid) && message.createTime >= from && message.createTime < until).length
}

// What is unread. Muted types count only for the dot of their class

const texts = (messages: Message[]) => messages.map(({ createTime, title, content }) => createTime + title + content)
/** What somebody has seen of a type. */
const seen = new Map<string, Set<string>>()
answer(api.setReaded, ({ typeId }, who) => {
  seen.set(`${keyOf(who)} ${typeId}`, new Set(texts(messagesOf(typeId, who))))
})

const START = ago(4 * 60)
/** Before the first look everybody has seen what is some hours old in the own team, and nothing in the others. */
function countNew(typeId: Id, who: Who, orgCode?: Id) {
  const messages = messagesOf(typeId, who, orgCode)
  const looked = seen.get(`${keyOf(who, orgCode)} ${typeId}`)
  if (looked) return texts(messages).filter(text => !looked.has(text)).length
  const own = state.teams.find(({ members }) => members.some(({ userid }) => userid === who.person.userid))
  return messages.filter(({ createTime }) => own !== teamOf(who, orgCode) || createTime > START).length
}
const isMuted = (typeId: Id, who: Who, orgCode?: Id) => !same(settingsOf(keyOf(who, orgCode)).get(String(typeId))?.disturb, 0)

/** The types of each class, in the order in which the menu shows them: alarms first. */
const classes: [one: 1 | 2 | 3 | 4, types: number[]][] = [[4, [4, 5, 20, 13, 12, 11, 23, 24, 9, 25, 15, 6]], [1, [10, 22, 7, 2, 14]], [2, [8]], [3, [1, 3, 21, 19]]]

answer(msgClassify, ({ orgCode, type }, who) => {
  const entry = (typeId: number) => {
    const [last] = messagesOf(typeId, who, orgCode)
    return {
      typeId: mixed(typeId), disturb: Number(isMuted(typeId, who, orgCode)), unReadCount: countNew(typeId, who, orgCode),
      ...last && { last: { content: last.content?.replaceAll(';', ' '), createTime: last.createTime } },
    }
  }
  const menu = classes.map(([one, types]) => ({ one, entries: types.map(entry) }))
  const sum = (entries: ReturnType<typeof entry>[]) => entries.reduce((all, { unReadCount }) => all + unReadCount, 0)
  const loud = (entries: ReturnType<typeof entry>[]) => sum(entries.filter(({ disturb }) => !disturb))
  return {
    msgMenu: menu.filter(({ one }) => same(type, 0) || same(type, one)).flatMap(({ entries }) => entries),
    personOrganMsgCount: loud(menu.flatMap(({ entries }) => entries)),
    ...Object.fromEntries(menu.flatMap(({ one, entries }) => [[`unReadCount${one}`, loud(entries)], [`allUnReadCount${one}`, sum(entries)]])),
  }
})

countMessages((person, { orgCode }) => {
  const who = { person, token: '', origin: '' }
  const loud = classes.flatMap(([, types]) => types).filter(typeId => !isMuted(typeId, who, orgCode))
  return loud.reduce((all, typeId) => all + countNew(typeId, who, orgCode), 0)
})
