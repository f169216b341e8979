import type { Id } from '../../../core/request'
import { isBlank } from '../../../kit/tools'

/** Keeps on the phone which device was opened last; without one the keys go. */
export function handOver({ bid, pid, pointid, genre }: { bid?: Id, pid?: Id, pointid?: Id, genre?: Id | null }) {
  for (const [key, value] of Object.entries({ buildbid: bid, buildpid: pid, buildpointid: pointid, genre })) {
    if (isBlank(value)) localStorage.removeItem(key)
    else localStorage.setItem(key, String(value))
  }
}
