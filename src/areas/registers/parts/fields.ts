// What a form changes of a stored record. Somebody else may save the same one meanwhile: `catchUp`, before each save, takes that in,
// and only what was changed here stays.
import { reactive } from 'vue'
import { merged } from './merged'
import type { Placed, usePlace } from './place'

/** `copyOf` gives the fields, each time a copy of their own, and `renew` the record as it is stored by now, or nothing without an answer. */
export function useFields<Stored extends Placed, Fields extends object>(
  record: Stored, copyOf: (record: Stored) => Fields, place: ReturnType<typeof usePlace>, renew: () => Promise<Stored | undefined>,
) {
  let before = copyOf(record)
  const fields = reactive(copyOf(record)) as Fields
  return {
    fields,
    /** Whether the record could be had. What came with it may be incomplete. */
    async catchUp() {
      const now = await renew()
      if (!now) return false
      place.renew(now)
      Object.assign(fields, merged({ ...fields }, before, copyOf(now)))
      before = copyOf(now)
      return true
    },
  }
}
