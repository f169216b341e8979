import type { AppRecord } from '../../core/session'
import { defineModule } from '../../core/store'

export const { state: home, set: setHome } = defineModule(() => ({
  /** The current team's apps. */
  module: [] as AppRecord[],
  /** The choice of home apps was saved. */
  appList_refresh: false,
  /** Counts changes of a camera's related points. */
  refres_count: 0,
}), ['appList_refresh', 'refres_count'])

export const setAppList = setHome
export const refresCount = () => { home.refres_count++ }
