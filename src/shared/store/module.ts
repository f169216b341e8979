// The store: thirteen modules of named slots, in which one screen leaves a value for another.
// A screen reads a slot from its module's record and watches it; the named actions change it.
import { reactive } from 'vue'
import { onClear } from '../../shell/session'

type Slots = object

const resets: (() => void)[] = []

/** Every module back to its initial values, as at logout. */
export function initALL() {
  for (const reset of resets) reset()
}
onClear(initALL)

/** A module's slots with the two actions that most modules have. Slots named in `kept` outlive `init`. */
export function defineModule<T extends Slots>(initial: () => T, kept: (keyof T)[] = []) {
  const state = reactive(initial()) as T
  function init() {
    const fresh = initial()
    for (const name of kept) delete fresh[name]
    Object.assign(state, fresh)
  }
  function set<K extends keyof T>({ name, pa }: { name: K, pa: T[K] }) {
    state[name] = pa
  }
  resets.push(init)
  return { state, init, set }
}
