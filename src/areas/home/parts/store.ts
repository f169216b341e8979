import { defineModule } from '../../../core/store'

export const { state: home } = defineModule(() => ({
  /** Each saved choice of the home page's apps makes that page load them again. */
  appList_refresh: 0,
}), ['appList_refresh'])
