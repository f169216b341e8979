import type { Id } from '../../core/request'
import { defineModule } from './module'
import type { PersonRow } from './records'

export const { state: maintenance, set: setMaintenance, kept: keptMaintenance, init: initMaintenance } = defineModule(() => ({
  /** The people of the job, and their ids. */
  memselected: [] as PersonRow[],
  useridselected: [] as Id[],
}))
