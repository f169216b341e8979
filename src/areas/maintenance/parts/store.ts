// The people of the job that is being started.
import { defineModule } from '../../../core/store'
import type { PersonRow } from '../api'

export const { state: maintenance, set: setMaintenance, kept: keptMaintenance } = defineModule(() => ({
  /** In the order chosen, the user first. */
  memselected: [] as PersonRow[],
}))
