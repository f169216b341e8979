// What the forms of a job leave for their choosers and photo page, and take back.
import { shallowRef, watch } from 'vue'
import type { Id } from '../../../core/request'
import { defineModule } from '../../../core/store'
import type { UploadEntry } from '../../../kit/photos/photo'
import type { PersonRow } from '../api'
import type { System } from '../classic/api'

const slots = () => ({
  /** In the order chosen. */
  memselected: [] as PersonRow[],
  sysselected: [] as System[],
  maintainEndPhoto: [] as UploadEntry[],
})
export const { set: setMaintenance, kept: keptMaintenance } = defineModule(slots)

/** A form's own part: `hand` leaves it for the page that changes it, and what that page leaves for this form comes back. What comes to the form meanwhile, such as a photo on its way, is there for both. */
export function useHanded<Name extends keyof ReturnType<typeof slots>>(name: Name, of: Id, first: ReturnType<typeof slots>[Name]) {
  const value = shallowRef(first)
  watch(() => keptMaintenance(name, of), (handed) => {
    if (handed) value.value = handed
  })
  const hand = () => setMaintenance({ name, pa: value.value, of })
  watch(value, (now) => {
    if (keptMaintenance(name, of)) setMaintenance({ name, pa: now, of })
  })
  return { value, hand }
}
