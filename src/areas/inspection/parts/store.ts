// What one patrol screen leaves for another.
import { watch } from 'vue'
import { defineModule } from '../../../core/store'
import { summaryChanges } from '../../../shared/buildings/summary'
import type { DailyRecord, MonthlyCheck, Participant } from '../api'

export const { state: inspection, set: setInspection, kept: keptInspection } = defineModule(() => ({
  /** Each change makes the list load again. */
  daily_refresh: 0,
  monthly_refresh: 0,
  positionlist_refresh: 0,
  /** Records to be edited, each kept under its own id. */
  dailydetail: undefined as DailyRecord | undefined,
  monthlydetail: undefined as MonthlyCheck | undefined,
  /** Those of the monthly check being written, in the order chosen. */
  memselected: [] as Participant[],
  /** The account on the outside register that was bound last. */
  censusregisterAcc: '',
}), ['daily_refresh', 'monthly_refresh', 'positionlist_refresh'])

watch(() => [inspection.daily_refresh, inspection.monthly_refresh, inspection.positionlist_refresh], () => summaryChanges.value++)
