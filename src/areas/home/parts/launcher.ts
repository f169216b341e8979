// A tap on an app leads into its only building, or to its first screen, which lists the buildings.
import type { Page } from '../../../kit/page'
import { isBlank } from '../../../kit/tools'
import { open, router, type Values } from '../../../core/navigation'
import { same } from '../../../core/session'
import { listNum } from '../api'
import type { App } from './apps'

/** Whether all that stands in the address of the screen is known. */
function complete(screen: string, values: Values) {
  const path = router.getRoutes().find(({ name }) => name === screen)?.path ?? ''
  return [...path.matchAll(/:(\w+)/g)].every(([, key = '']) => !isBlank(values[key]))
}

export function useLauncher({ call, shown }: Pick<Page, 'call' | 'shown'>) {
  /** The app tapped last, until its buildings are counted. */
  let asked: App | undefined

  return async function checkApi(app: App) {
    if (app === asked) return
    asked = app
    const { appCode, path, one } = app
    const reply = one ? await call(listNum({ appCode })) : undefined
    if (app !== asked) return
    asked = undefined
    if (!shown() || reply?.ok === false) return

    const { number, details } = reply?.data ?? {}
    const values = { bid: details?.bid, buildName: details?.buildName, buildingName: details?.buildName }
    const query = { code: appCode }
    if (one && same(number, 1) && complete(one, values)) open(one, values, { query })
    else open(path, undefined, { query })
  }
}
