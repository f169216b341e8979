import { choose } from '../shared/ask'

const colors = { 移交管理权限: '#2088EC', 团队申请管理: '#2088EC', 解散团队: '#F56960', 设置为管理员: '#546472', 取消管理员权限: '#546472', 移除该人员: '#F56960' }
type Name = keyof typeof colors

/** A sheet of what an administrator may do; nothing when it is closed. */
export const chooseAction = (...names: Name[]) => choose(...names.map(name => ({ name, color: colors[name] })))
