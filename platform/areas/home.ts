// The home page: each team's apps, and those that its people put there.
import * as api from '../../src/areas/home/api.ts'
import { moduleTab } from '../../src/areas/home/parts/apps.ts'
import type { AppRecord } from '../../src/core/session.ts'
import { answer, refuse, teamOf } from '../answer.ts'
import { buildingsOf } from '../state.ts'

/**
 * Flattens the tabs into one list and works out which apps a team and a person see. appsOf is the
 * gate for both calls on a person's apps: myApps drops chosen codes the team lacks, and modifyApps
 * refuses them. Choices live in memory only and are gone after a restart.
 */
const all: AppRecord[] = moduleTab.flatMap(({ apps }, appType) => apps.map(({ appCode, appName }) => ({ appId: 0, appCode, appName, appType })))
// Numbered after flattening, because the inner index starts again in each tab; the first app gets
// 301.
all.forEach((app, i) => app.appId = 301 + i)

/** These need no building. */
const common = ['APP_FIRESTATION', 'APP_FIRECOCK', 'APP_NINESMALL', 'KNOWLEDGE_BASE']
export const appsOf = (orgCode: string) => all.filter(({ appCode }) => common.includes(appCode) || buildingsOf(orgCode, appCode).length)

const first = ['APP_FIRE', 'APP_FAULT', 'APP_RISK', 'APP_INSPECTION', 'APP_WATER', 'APP_SMOKE', 'APP_WB', 'KNOWLEDGE_BASE']
/** What people have chosen, by user and team. */
const chosen = new Map<string, api.MyAppEntry[]>()

// The order of the codes is the order shown. A code the team has no building for disappears from
// the answer but stays in the stored choice.
answer(api.myApps, (_, who) => {
  const { orgCode } = teamOf(who)
  const codes = chosen.get(`${who.person.userid} ${orgCode}`)?.map(({ appcode }) => appcode) ?? first
  return codes.flatMap(code => appsOf(orgCode).find(({ appCode }) => appCode === code) ?? [])
})
answer(api.modifyApps, ({ applist }, who) => {
  const { orgCode } = teamOf(who)
  // Must come first: the next line reads applist without a check.
  if (!applist?.length) refuse('最少需要一个应用')
  if (applist.some(({ appcode }) => !appsOf(orgCode).some(({ appCode }) => appCode === appcode))) refuse('该团队没有此应用')
  // Replaces the whole earlier choice; nothing is merged.
  chosen.set(`${who.person.userid} ${orgCode}`, applist)
})

// details is filled only for exactly one building; none or several give null.
answer(api.listNum, ({ appCode }, who) => {
  const buildings = buildingsOf(teamOf(who).orgCode, appCode)
  const [only] = buildings
  return { number: buildings.length, details: only && buildings.length === 1 ? { bid: only.bid, buildName: only.buildingName } : null }
})

/** Whether the users' data has moved to a new application. */
export const move = { moveStatus: false, downloadUrl: 'https://example.com/app' }
answer(api.moveStatus, () => move)
