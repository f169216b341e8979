// What one screen of the buildings leaves for another.
import { defineModule } from '../../../core/store'
import type { BuildingAuth } from '../api'

export const { state: buildings, set: setBuildings, kept: keptBuildings } = defineModule(() => ({
  /** The app permissions are granted to a new team ("0"), viewed ("1") or edited ("2"). */
  permitssettingstatus: '0' as '0' | '1' | '2',
  /** The user's rights in the open building; nothing until they have loaded. */
  userincurrentbuilding: undefined as BuildingAuth | undefined,
}))
