import { choose } from '../../../kit/ask/ask'
import { open } from '../../../core/navigation'
import type { Id } from '../../../core/request'
import { currentOrg, same } from '../../../core/session'
import { manage } from './managed'

const colors = { 移交管理权限: '#2088EC', 团队申请管理: '#2088EC', 解散团队: '#F56960', 设置为管理员: '#546472', 取消管理员权限: '#546472', 移除该人员: '#F56960' }
type Name = keyof typeof colors

/** A sheet of what an administrator may do; nothing when it is closed. */
export const chooseAction = (...names: Name[]) => choose(...names.map(name => ({ name, color: colors[name] })))

/** What an administrator may do with a team as a whole. Only that of the current one can be handed over. */
export async function administer(orgSign: Id, dissolve: () => Promise<unknown>) {
  const action = await chooseAction(...same(orgSign, currentOrg.value) ? ['移交管理权限'] as const : [], '团队申请管理', '解散团队')
  if (action === '移交管理权限') await open('/menu/mine/handoverlist')
  if (action === '团队申请管理') await open('/menu/mine/teammanagelist', undefined, { query: { orgSign: manage(orgSign).orgSign } })
  if (action === '解散团队') await dissolve()
}
