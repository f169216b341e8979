import { computed } from 'vue'
import type { Id } from '../../../../core/request'
import { toastTip } from '../../../../core/toast'
import { useRecord } from '../../../../kit/page'
import type { Call } from '../../../../kit/page/page'
import { isEmptyObject } from '../../../../kit/tools'
import { reportFile, type Files } from '../api'

export type ReportFile = ReturnType<ReturnType<typeof useFiles>>

/** The files of a report, by their names. `topic` begins what is said when one fails, `none` is said when nothing stands in it. */
export const useFiles = (call: Call, month: string, bid: Id) => <Name extends keyof Files>(name: Name, topic = '', none = '') => {
  const { record, loaded, failed, ask: load } = useRecord(call, () => reportFile(name, month, bid))
  async function ask() {
    const reply = await load({ quiet: true })
    if (!reply.ok) toastTip(topic && reply.msg && topic + reply.msg)
    else if (isEmptyObject(reply.data?.basisData)) toastTip(none)
  }
  if (month) ask()
  const file = computed<Files[Name]>(() => record.value ?? {})
  const figures = computed<NonNullable<Files[Name]['basisData']>>(() => record.value?.basisData ?? {})
  return { file, figures, some: computed(() => !!record.value), loaded, failed, ask }
}
