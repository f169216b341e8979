// The route table: every screen under its address. Each area lists its own pages in its routes.ts.
import type { RouteRecordRaw } from 'vue-router'
import account from '../account/routes'
import alarms from '../alarms/routes'
import buildings from '../buildings/routes'
import electrical from '../electrical/routes'
import extinguishers from '../extinguishers/routes'
import faults from '../faults/routes'
import gasfire from '../gasfire/routes'
import home from '../home/routes'
import inspection from '../inspection/routes'
import maintenance from '../maintenance/routes'
import messages from '../messages/routes'
import projects from '../projects/routes'
import registers from '../registers/routes'
import renovation from '../renovation/routes'
import reports from '../reports/routes'
import sensors from '../sensors/routes'
import teams from '../teams/routes'
import video from '../video/routes'
import water from '../water/routes'
import { area, page } from './table'

const entries = [
  account, teams, home, buildings, alarms, messages, faults, water, inspection, maintenance,
  electrical, sensors, gasfire, extinguishers, video, registers, reports, renovation, projects,
].flat()

// Two areas may have pages under one address, as in the tab "我的": they stand in one root.
const roots = new Map<string, RouteRecordRaw>()
for (const entry of entries) {
  const other = roots.get(entry.path)
  roots.set(entry.path, other ? area(entry.path, [other, entry].flatMap(({ children = [] }) => children)) : entry)
}
const top = [...roots.values()]
const isTab = ({ path }: RouteRecordRaw) => path.startsWith('/menu/')
const errorPage = () => import('./ErrorPage.vue').then(screen => screen.default)

export const routes: RouteRecordRaw[] = [
  page('/403', errorPage, { name: null, title: '没有权限' }),
  page('/404', errorPage, { name: null, title: '页面不存在' }),
  page('/viewsvg', () => import('../shared/viewsvg.vue').then(screen => screen.default), { name: null, auth: true }),
  { path: '/menu', component: () => import('../home/tabs.vue'), meta: { auth: true }, children: top.filter(isTab) },
  ...top.filter(route => !isTab(route)),
  { path: '/:unknown(.*)*', redirect: '/default' },
]
