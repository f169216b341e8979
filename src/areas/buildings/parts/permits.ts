// The apps that a team may be granted in a building.
import type { IconId } from '../../../kit/icons/sprite'

export interface PermitApp { appCode: string, appName: string, icon: IconId, color: string }

export const allAppList: PermitApp[] = [
  { appCode: 'APP_FIRE', appName: '火警', icon: 'icon-f-alarm-home', color: '#E57373' },
  { appCode: 'APP_FAULT', appName: '故障', icon: 'icon-f-failed-home', color: '#FFB74D' },
  { appCode: 'APP_WB', appName: '维保', icon: 'icon-f-weibao', color: '#9575CD' },
  { appCode: 'APP_JK', appName: '监管', icon: 'icon-f-jianguan', color: '#80CBC4' },
  { appCode: 'APP_LD', appName: '联动', icon: 'icon-link', color: '#80CBC4' },
  { appCode: 'APP_WATER', appName: '水系统', icon: 'icon-watersys', color: '#4FC3F7' },
  { appCode: 'APP_MONTH', appName: '月报', icon: 'icon-yuebao', color: '#BA68C8' },
  { appCode: 'APP_POINT', appName: '点位管理', icon: 'icon-point-position', color: '#EE859B' },
  { appCode: 'APP_ELE_SAFETY', appName: '电气安全', icon: 'icon-electricalsafety', color: '#EE859B' },
  { appCode: 'APP_INSPECTION', appName: '消防巡检', icon: 'icon-f-xunjian', color: '#80CBC4' },
  { appCode: 'APP_VIDEO', appName: '视频', icon: 'icon-o-shipin', color: '#4DD0E1' },
  { appCode: 'APP_COMBUSTGAS', appName: '可燃气体探测', icon: 'icon-f-keranqiti', color: '#FF8A65' },
  { appCode: 'APP_SMOKE', appName: '智能烟感', icon: 'icon-smokeDetector', color: '#4CD9FF' },
]
