import { expect, it } from 'vitest'
import { createMemoryHistory, createRouter, type RouteRecordRaw } from 'vue-router'
import { open, router as application, type RouteName } from '../core/navigation'
import { routes } from './routes'

const router = createRouter({ history: createMemoryHistory(), routes })
const all = (entries: RouteRecordRaw[]): RouteRecordRaw[] => entries.flatMap(entry => [entry, ...all(entry.children ?? [])])

it('every screen stands in the table once', () => {
  const names = all(routes).flatMap(({ name }) => name ?? [])
  const paths = router.getRoutes().map(({ path }) => path)
  for (const list of [names, paths]) expect(list).toEqual([...new Set(list)])
})

it('every address leads to its own screen, with and without the texts that may be empty', () => {
  for (const { path, redirect } of router.getRoutes()) {
    if (redirect) continue
    for (const address of [path.replace(/:\w+\??/g, '7'), path.replace(/\/:\w+\?/g, '').replace(/:\w+/g, '7')])
      expect(router.resolve(address).matched.at(-1)?.path, address).toBe(path)
  }
})

it('no root stands on the screen without a page in it', () => {
  expect(all(routes).filter(({ children, redirect }) => children && !redirect).map(({ path }) => path)).toEqual([])
})

it.each([
  ['/maintainReport/7/12', 'maintainReport', ['/maintain']],
  ['/fault/faultstatisticstail/7', 'faultstatisticsdetail', ['/fault']],
  ['/shiftSensor/shiftshiftSensorList/7/B', 'shiftSensorList', ['/shiftSensor']],
  ['/menu/buildings/buildingcert/7', 'buildingCert', ['/menu', '/menu/buildings']],
  ['/menu/buildings', undefined, ['/menu']],
  // one root with the pages of two areas
  ['/menu/mine/setting', 'setting', ['/menu', '/menu/mine']],
  ['/menu/mine/teamper', 'teamper', ['/menu', '/menu/mine']],
])('%s is the route %s inside %s', (address, name, roots) => {
  const route = router.resolve(address)
  expect([route.name, route.matched.slice(0, -1).map(({ path }) => path)]).toEqual([name, roots])
})

it.each(['', '/', '/fire/fireinfo', '/fire/fireinfo/7/8', '/no/such/page'])('"%s" leads to the start page', (address) => {
  expect(router.resolve(address).matched.at(-1)?.redirect).toBe('/default')
})

it('only the start, login and error pages open without a login', () => {
  const free = router.getRoutes().filter(({ path, redirect }) => !redirect && !router.resolve(path.replace(/:\w+\??/g, '7')).meta.auth)
  expect(free.map(({ path }) => path).sort()).toEqual([
    '/403', '/404', '/default', '/login', '/passwordForget', '/passwordModify/:phone', '/register', '/registerCompleted/:phone',
  ])
})

it.each(['A/B 大厦', '100%', ''])('a page opened for the building "%s" has its values, and its address leads back to it', async (buildName) => {
  application.addRoute({ path: '/gas/:bid/:buildName?/:unit?', name: 'gas', component: {} })
  const values = { bid: 7, buildName, unit: '%LEL', from: 'msg' }
  await open('gas' as RouteName, values)
  const { fullPath, meta } = application.currentRoute.value
  expect(meta.page?.values).toEqual(values)
  expect(application.resolve(fullPath).name).toBe('gas')
})
