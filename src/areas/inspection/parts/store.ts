// What one patrol screen leaves for another.
import { defineModule } from '../../../core/store'
import type { DailyRecord, MonthlyCheck, Participant } from '../api'

export const { state: inspection, set: setInspection, kept: keptInspection } = defineModule(() => ({
  /** Records to be edited, each kept under its own id. */
  dailydetail: undefined as DailyRecord | undefined,
  monthlydetail: undefined as MonthlyCheck | undefined,
  /** Those of the monthly check being written, in the order chosen. */
  memselected: [] as Participant[],
}))
