import type { Id } from '../../../core/request'
import type { Call } from '../../../kit/page'
import { appStatus } from '../api'
import { setBuildings } from './store'

/** Asks for the numbers of a building's points, for its home and for the pages after it. What didn't load is asked for again. */
export async function loadPointNumbers(call: Call, bid: Id) {
  setBuildings({ name: 'point_refresh', pa: '0', of: bid })
  const reply = await call(appStatus({ bid }))
  setBuildings({ name: 'point_management', pa: reply.ok ? reply.data ?? {} : undefined, of: bid })
  return reply
}
