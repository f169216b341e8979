import type { Id } from '../../core/request'
import { same } from '../../core/session'
import { defineModule } from '../../core/store'
import type { MemberRow } from './records'

export const { state: team } = defineModule(() => ({
  /** The member who has just become administrator, or -1. */
  selectId: -1 as Id,
  pernamelist: [] as MemberRow[],
  teammanagelist: [] as JoinApplication[],
  /** A member's buildings: "1" some were added, "2" one was removed. */
  setPerFlag: {} as { pa?: '0' | '1' | '2' },
}), ['setPerFlag'])

export interface JoinApplication {
  applyid: Id
  applicant?: string
  phone?: string
  /** 0 pending, 1 approved, 2 refused. */
  result?: Id
}

export const selectId = (userid: Id) => { team.selectId = userid }
export const uploadPerlist = (members: MemberRow[]) => { team.pernamelist = members }
export const uploadTeamManagelist = (applications: JoinApplication[]) => { team.teammanagelist = applications }
export const setPerFlag = (flag: typeof team.setPerFlag) => { team.setPerFlag = flag }

export function deleteUser(userid: Id) {
  team.pernamelist = team.pernamelist.filter(member => !same(member.userid, userid))
}

export function checkResult({ applyid, result }: { applyid: Id, result: Id }) {
  for (const application of team.teammanagelist) if (same(application.applyid, applyid)) application.result = result
}
