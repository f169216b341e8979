/*
 * Runs the dissolving of a team against a fake `call` that answers by request path, while the
 * session functions are the real ones. The tests then look at three things: which requests went
 * out, which team is current afterwards, and whether the default page was opened. Every test
 * starts from the same two teams, with team 1 current.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { askGravely } from '../../../kit/ask/ask'
import type { Call } from '../../../kit/page'
import { myOrgans } from '../../../core/api'
import { alert } from '../../../core/box'
import { router } from '../../../core/navigation'
import { currentOrg, currentRoles, login, organs, readHeaders, storeOrgans, switchTeam, type OrganEntry } from '../../../core/session'
import { popupinfo } from '../../../core/toast'
import { dissolve, dissolveBefore } from '../api'
import { dissolveTeam } from './dissolve'

vi.mock('../../../kit/ask/ask', () => ({ askGravely: vi.fn() }))
vi.mock('../../../core/box', () => ({ alert: vi.fn() }))
/**
 * Navigation is only recorded; resolving at once lets `dissolveTeam` run to its end.
 */
const push = vi.spyOn(router, 'push').mockResolvedValue()

const team = (orgCode: string, roleCode: string) => ({ base: { orgCode, orgName: orgCode, roleCode } })
/**
 * The paths requested so far, in order, without their first two segments:
 * "/platform/center/orgsign/dissolve" is kept as "orgsign/dissolve".
 */
const sent: string[] = []

/** Dissolves a team; `flag` is what the check answers. With `left`, the answer to it gets lost, and the platform has these teams then. */
async function run(orgSign: string, flag: unknown, agrees = true, left?: OrganEntry[]) {
  vi.mocked(askGravely).mockResolvedValue(agrees)
  const call = (async ({ path }) => {
    sent.push(path.split('/').slice(3).join('/'))
    if (path === myOrgans.path) return { ok: true, code: 200, msg: '', data: { organs: left } }
    // With `left` given, dissolving fails, which makes `dissolveTeam` ask for the teams; the
    // branch above then answers with `left`.
    if (left && path === dissolve.path) return { ok: false, code: 0, msg: '' }
    return { ok: true, code: 200, msg: '团队已解散', data: { flag } }
  }) as Call
  await dissolveTeam(call, orgSign, { check: () => dissolveBefore({ orgSign }), dissolve: () => dissolve({ orgSign }) }, () => true)
}

// Session, toast and recorded requests outlive a single test, so all are set anew here.
beforeEach(() => {
  vi.clearAllMocks()
  sent.length = 0
  popupinfo.value = { popupvisible: false, popupvalue: '' }
  const first = team('1', 'GENERAL')
  storeOrgans({ organs: [first, team('2', 'MANAGER')] })
  login({ user: { userid: 1, userName: '张伟', phone: '' }, roles: [] })
  switchTeam(first)
})

// An empty text and null would both turn into 0 by `Number`, and 0 is the answer that permits
// dissolving. They must end in the error instead, with nothing sent after the check.
it.each([[undefined], [null], [''], [-1], ['x']])('takes %j for no answer to whether a team may go', async (flag) => {
  await run('2', flag)
  expect(popupinfo.value.popupvalue).toBe('服务器错误')
  expect(sent).toEqual(['orgsign/dissolve/before'])
})

// A flag of "2" stops at the alert, and a refusal stops at the question. Both runs therefore send
// only the check, and both teams stay.
it('sends nothing for a team with certified buildings, or against the user\'s will', async () => {
  await run('2', '2')
  expect(alert).toHaveBeenCalledWith('解散团队前，请将团队负责已认证建筑移交其他团队！')
  await run('2', 0, false)
  expect(sent).toEqual(['orgsign/dissolve/before', 'orgsign/dissolve/before'])
  expect(organs()).toHaveLength(2)
})

// The permitting 0 is tried as a text and as a number. Team 2 takes over from team 1; once it is
// gone too, the current team is -1 and no roles remain.
it('goes on with the first team left, and without one with none', async () => {
  await run('1', '0')
  expect([readHeaders().orgCode, currentOrg.value, currentRoles(), organs().length]).toEqual(['2', '2', ['MANAGER'], 1])
  await run('2', 0)
  expect([readHeaders().orgCode, String(currentOrg.value), currentRoles(), organs().length]).toEqual(['-1', '-1', [], 0])
  expect(push.mock.calls).toEqual([[expect.objectContaining({ path: '/default' })], [expect.objectContaining({ path: '/default' })]])
})

// If team 1 is still listed, it stays current and nothing opens. If only team 2 is listed, the
// dissolving counts as done despite the failed reply.
it.each([['1', '1'], ['2', '2']])('after a lost answer the teams tell whether it is gone: %s is left', async (left, current) => {
  await run('1', 0, true, [team(left, 'MANAGER')])
  expect([String(currentOrg.value), push.mock.calls.length]).toEqual([current, left === '2' ? 1 : 0])
})
