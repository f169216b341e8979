// What the forms of a job leave for their choosers, and take back.
import { defineModule } from '../../../core/store'
import type { PersonRow } from '../intelligent/api'
import type { System } from '../classic/api'

export const { set: setMaintenance, kept: keptMaintenance, useHanded } = defineModule(() => ({
  /** In the order chosen. */
  memselected: [] as PersonRow[],
  sysselected: [] as System[],
}))
