import { ActionSheet } from 'vant/es/action-sheet'
import 'vant/es/action-sheet/style/index'
import { h } from 'vue'
import { ask } from '../shared/ask'

const colors = { 移交管理权限: '#2088EC', 团队申请管理: '#2088EC', 解散团队: '#F56960', 设置为管理员: '#546472', 取消管理员权限: '#546472', 移除该人员: '#F56960' }
type Name = keyof typeof colors

/** A sheet of what an administrator may do; nothing when it is closed. */
export const chooseAction = (...names: Name[]) => ask<Name>((show, answer) => h(ActionSheet, {
  show,
  actions: names.map(name => ({ name, color: colors[name] })),
  cancelText: '取消',
  'onUpdate:show': () => answer(),
  onSelect: (action: { name?: string }) => answer(names.find(name => name === action.name)),
}))
