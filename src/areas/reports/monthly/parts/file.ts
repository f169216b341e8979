import { computed } from 'vue'
import type { Id } from '../../../../core/request'
import { toastTip } from '../../../../core/toast'
import { useRecord } from '../../../../kit/page'
import type { Call } from '../../../../kit/page/page'
import { isEmptyObject } from '../../../../kit/tools'
import { reportFile, type Files } from '../api'

export type ReportFile = ReturnType<typeof useFile>

/** One of a report's files. `topic` begins what is said when it fails, `none` is said when nothing stands in it. */
export function useFile<Name extends keyof Files>(call: Call, name: Name, month: string, bid: Id, topic = '', none = '') {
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
