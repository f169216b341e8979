import { askGravely } from '../../../kit/ask/ask'
import type { Call } from '../../../kit/page'
import { alert } from '../../../core/box'
import { open } from '../../../core/navigation'
import type { Id, Request } from '../../../core/request'
import { hasTeam, organs, same, setOrgans, switchTeam } from '../../../core/session'
import { fetchTeams } from '../../../core/teamlist'
import { toastTip } from '../../../core/toast'
import type { Check } from '../api'

/** How the server is asked about this team. */
interface Way { check: () => Request<Check>, dissolve: () => Request<unknown> }

/** Dissolves a team if the server allows it and the user agrees. The application then starts over with the first team left. */
export async function dissolveTeam(call: Call, orgCode: Id, way: Way, shown: () => boolean) {
  const checked = await call(way.check())
  if (!checked.ok || !shown()) return
  const flag = checked.data?.flag
  if (Number(flag) > 0) return alert('解散团队前，请将团队负责已认证建筑移交其他团队！')
  if (!same(flag, 0)) return toastTip('服务器错误')
  if (!await askGravely('解散团队后，将清除所有建筑、人员及应用的数据', 'icon-gantan')) return
  const reply = await call(way.dissolve())
  if (reply.ok) toastTip(reply.msg)
  else {
    const teams = await fetchTeams(call) // it may be gone all the same
    if (!teams.ok || teams.data.some(({ base }) => same(base.orgCode, orgCode))) return
  }
  setOrgans(organs().filter(({ base }) => !same(base.orgCode, orgCode)))
  switchTeam(organs()[0])
  if (shown() || !hasTeam()) await open('/default')
}
