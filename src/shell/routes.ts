// The route table: every screen under its address. Each area lists its own pages in its routes.ts.
import type { RouteRecordRaw } from 'vue-router'
import account from '../areas/account/routes'
import alarms from '../areas/alarms/routes'
import buildings from '../areas/buildings/routes'
import electrical from '../areas/electrical/routes'
import extinguishers from '../areas/extinguishers/routes'
import faults from '../areas/faults/routes'
import gasfire from '../areas/gasfire/routes'
import home from '../areas/home/routes'
import inspection from '../areas/inspection/routes'
import maintenance from '../areas/maintenance/routes'
import messages from '../areas/messages/routes'
import projects from '../areas/projects/routes'
import registers from '../areas/registers/routes'
import renovation from '../areas/renovation/routes'
import reports from '../areas/reports/routes'
import sensors from '../areas/sensors/routes'
import teams from '../areas/teams/routes'
import video from '../areas/video/routes'
import water from '../areas/water/routes'
import { HOME } from '../core/navigation'
import { area, page } from '../core/table'

const entries = [
  account, teams, home, buildings, alarms, messages, faults, water, inspection, maintenance,
  electrical, sensors, gasfire, extinguishers, video, registers, reports, renovation, projects,
].flat()

declare module '../core/navigation' {
  interface Routes { name: Exclude<NonNullable<(typeof entries)[number]['named']>, null> }
}

// Two areas may have pages under one address, as in the tab "我的": they stand in one root.
const roots = new Map<string, RouteRecordRaw>()
for (const entry of entries) {
  const other = roots.get(entry.path)
  roots.set(entry.path, other ? area(entry.path, [other, entry].flatMap(({ children = [] }) => children)) : entry)
}
const top = [...roots.values()]
const isTab = ({ path }: RouteRecordRaw) => path.startsWith('/menu/')
const errorPage = () => import('./ErrorPage.vue')

export const routes: RouteRecordRaw[] = [
  page('/403', errorPage, { name: null, title: '没有权限' }),
  page('/404', errorPage, { name: null, title: '页面不存在' }),
  page('/viewsvg', () => import('./viewsvg.vue'), { name: null, auth: true }),
  { path: '/menu', redirect: HOME, component: () => import('../areas/home/tabs.vue'), meta: { auth: true }, children: top.filter(isTab) },
  ...top.filter(route => !isTab(route)),
  { path: '/:unknown(.*)*', redirect: '/default' },
]
