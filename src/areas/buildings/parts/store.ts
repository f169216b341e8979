// What one screen of the buildings leaves for another.
import { defineModule } from '../../../core/store'
import type { AppStatus, BuildingAuth } from '../api'

export const { state: buildings, set: setBuildings, kept: keptBuildings } = defineModule(() => ({
  /** Each change makes a list load again: the buildings, or the teams and people of one. */
  building_refresh: 0,
  addteam_refresh: 0,
  addPeople_refresh: 0,
  /** "1" since a point of the building was changed, until its home or its overview has asked for the numbers again. */
  point_refresh: '0' as '0' | '1',
  /** The app permissions are granted to a new team ("0"), viewed ("1") or edited ("2"). */
  permitssettingstatus: '0' as '0' | '1' | '2',
  /** The user's rights in the open building, and the numbers of its points; nothing until they have loaded. */
  userincurrentbuilding: undefined as BuildingAuth | undefined,
  point_management: undefined as AppStatus | undefined,
}), ['building_refresh', 'addteam_refresh', 'addPeople_refresh'])
