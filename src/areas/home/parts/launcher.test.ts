import { beforeEach, expect, it, vi } from 'vitest'
import type { Call } from '../../../kit/page'
import { router } from '../../../core/navigation'
import { routes } from '../../../shell/routes'
import { moduleTab, type App } from './apps'
import { useLauncher } from './launcher'

for (const route of routes) router.addRoute(route)
const push = vi.spyOn(router, 'push').mockResolvedValue(undefined)
const opened = () => push.mock.calls.map(([to]) => decodeURI(router.resolve(to).fullPath))
beforeEach(() => void push.mockClear())

const apps = moduleTab.flatMap(({ apps }) => apps)
const find = (code: string) => apps.find(({ appCode }) => appCode === code)!

/** A page whose counts of buildings the test answers one by one. */
function setUp() {
  const answers: ((data?: object) => Promise<void>)[] = []
  const call = (() => new Promise<object>((resolve) => {
    answers.push(async (data) => {
      resolve(data ? { ok: true, code: 200, msg: '', data } : { ok: false, code: 500, msg: '服务繁忙' })
      await new Promise(done => setTimeout(done))
    })
  })) as unknown as Call
  let here = true
  return { answers, checkApi: useLauncher({ call, shown: () => here }), leave: () => here = false }
}
async function tap(app: App, data: object) {
  const { answers, checkApi } = setUp()
  checkApi(app)
  await answers[0]?.(data)
  return opened().at(-1)!
}
const only = { number: 1, details: { bid: 7, buildName: 'A座' } }

it('each app opens a screen of its own area, with its code', async () => {
  for (const app of apps) {
    const several = await tap(app, { number: 3 })
    const one = await tap(app, only)
    expect(several).toBe(`${app.path}?code=${app.appCode}`)
    expect(one).toMatch(new RegExp(`^/${app.path.split('/')[1]}/.*\\?code=${app.appCode}$`))
    for (const address of [several, one]) expect(router.resolve(address).matched.at(-1)?.redirect, address).toBeUndefined()
  }
})

it.each([
  ['APP_FIRE', only, '/fire/fireinfo/7'],
  ['APP_FIRE', { number: '1', details: { bid: '7' } }, '/fire/fireinfo/7'],
  ['APP_WATER', only, '/watersysterm/watersysterminfo/7/A座'],
  ['APP_SHIFT', only, '/shiftSensor/shiftshiftSensorList/7/A座'],
  ['APP_IM', only, '/maintenance/maintenancelist'],
  ['APP_WATER', { number: 1, details: { bid: 7, buildName: '' } }, '/watersysterm/watersystermlist'],
  ['APP_FIRE', { number: 1, details: null }, '/fire/firelist'],
  ['APP_FIRE', {}, '/fire/firelist'],
])('%s with %j opens %s', async (code, data, address) => {
  expect(await tap(find(code), data)).toBe(`${address}?code=${code}`)
})

it('one tap asks once, and only the app tapped last opens', async () => {
  const { answers, checkApi } = setUp()
  checkApi(find('APP_FIRE'))
  checkApi(find('APP_FIRE'))
  checkApi(find('APP_RISK'))
  expect(answers).toHaveLength(2)
  await answers[1]!({ number: 2 })
  await answers[0]!({ number: 2 })
  expect(opened()).toEqual(['/defect/defectBuild?code=APP_RISK'])
})

it('without an answer, or after the user has left, nothing opens', async () => {
  const { answers, checkApi, leave } = setUp()
  checkApi(find('APP_FIRE'))
  await answers[0]!()
  checkApi(find('APP_FIRE'))
  leave()
  await answers[1]!(only)
  expect(opened()).toEqual([])
})
