import type { Id } from '../../core/request'
import { same } from '../../core/session'
import { defineModule } from './module'
import type { AlarmRow, EventKey } from './records'

export const { state: fire, init: initFire } = defineModule(() => ({
  /** The unhandled alarms of the open building. */
  resultArray: [] as AlarmRow[],
  /** The alarm opened from them. */
  fireinfo: {} as { index?: number, bid?: Id },
  /** An alarm was handled. */
  flag: false,
}))

export const setFire = (alarms: AlarmRow[]) => { fire.resultArray = alarms }
export const setindex = (opened: typeof fire.fireinfo) => { fire.fireinfo = opened }
export const setflag = (handled: boolean) => { fire.flag = handled }

export function delfire({ bid, id }: EventKey) {
  fire.resultArray = fire.resultArray.filter(alarm => !(same(alarm.bid, bid) && same(alarm.id, id)))
}
