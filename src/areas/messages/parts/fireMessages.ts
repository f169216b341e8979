// Fires are decided where their messages stand.
import { ref, type Ref } from 'vue'
import { isDeciding, onDecided, sameAlarm, useFireDecision } from '../../../shared/fire/decision'
import type { PagedList } from '../../../kit/list/list'
import type { Page } from '../../../kit/page'
import type { EventKey } from '../../../shared/api'
import { isBlank } from '../../../kit/tools'
import type { Id } from '../../../core/request'
import { same } from '../../../core/session'
import { toastTip } from '../../../core/toast'
import type { MessageRecord } from '../api'
import { WRONG } from './kinds'

/** The filter for alarms nobody has decided: those with a `flowStatus` of 0, 1 or 2. */
const OPEN = '1'
const isOpen = (flowStatus?: Id) => ['0', '1', '2'].includes(String(flowStatus))
const alarmOf = ({ bid = '', objId = '' }: MessageRecord): EventKey => ({ bid, id: objId })
const about = (decide: (alarm: EventKey) => unknown) => (message: MessageRecord) => {
  if (isBlank(message.bid) || isBlank(message.objId)) toastTip(WRONG)
  else decide(alarmOf(message))
}

export function useFireMessages(page: Page, list: PagedList<MessageRecord>, filter: Ref<string | undefined>) {
  /** Decided since the list was opened. An answer that was on its way meanwhile doesn't open them again. */
  const decided = ref<(EventKey & { flowStatus: Id })[]>([])
  onDecided((alarms, flowStatus) => {
    decided.value.push(...alarms.map(alarm => ({ ...alarm, flowStatus })))
    if (filter.value === OPEN) list.remove(message => alarms.some(alarm => sameAlarm(alarm, alarmOf(message))))
  })

  function statusOf(message: MessageRecord) {
    const { flowStatus } = message
    return isOpen(flowStatus) ? decided.value.find(alarm => sameAlarm(alarm, alarmOf(message)))?.flowStatus ?? flowStatus : flowStatus
  }

  const { processed, distort } = useFireDecision(page)
  return {
    processed: about(processed),
    distort: about(distort),
    isDeciding: (message: MessageRecord) => isDeciding(alarmOf(message)),
    statusOf,
    isOpen: (message: MessageRecord) => isOpen(statusOf(message)),
    /** Whether a message belongs under the chosen filter, now that some have been decided. */
    fits: (message: MessageRecord) => !filter.value || (filter.value === OPEN ? isOpen(statusOf(message)) : same(statusOf(message), filter.value)),
  }
}
