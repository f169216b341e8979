// Modules of named slots, in which one screen leaves a value for another.
// A screen reads a slot from its module's record and watches it; the named actions change it.
import { reactive, shallowRef, watch } from 'vue'
import type { Id } from './request'
import { onClear, same } from './session'

/** A module's slots with the actions that most modules have. A logout brings back their initial values. */
export function defineModule<T extends object>(initial: () => T) {
  const state = reactive(initial()) as T
  const owners: Map<keyof T, Id | undefined> = reactive(new Map())

  /** Replaces a slot. What belongs to one record or form (its photos, a choice for it) is kept with that one's id, `of`. */
  function set<K extends keyof T>({ name, pa, of }: { name: K, pa: T[K], of?: Id }) {
    state[name] = pa
    owners.set(name, of)
  }
  /** A slot's value if it was kept for this record or form, never another's. */
  function kept<K extends keyof T>(name: K, of: Id): T[K] | undefined {
    return same(owners.get(name), of) ? state[name] : undefined
  }
  onClear(() => {
    const fresh = initial()
    for (const name in fresh) set({ name, pa: fresh[name] })
  })
  /**
   * A form's own part: `hand` leaves it for the page that changes it, and what that page leaves for this form comes back.
   * What comes to the form meanwhile, such as a photo on its way, is there for both.
   */
  function useHanded<K extends keyof T>(name: K, of: Id, first: T[K]) {
    const value = shallowRef(first)
    watch(() => kept(name, of), (handed) => {
      if (handed !== undefined) value.value = handed
    })
    const hand = () => set({ name, pa: value.value, of })
    watch(value, () => kept(name, of) !== undefined && hand(), { flush: 'sync' }) // before what was handed comes back
    return { value, hand }
  }
  return { state, set, kept, useHanded }
}
