// Results that the platform doesn't have yet. Pump rooms have no signal: they stay on the phone, under the user's and the
// building's ids, until a save is through, for a day at most. They stand nowhere else, so that two checklists of a building
// (a notification opens a second one) go on with the same.
import { ref, shallowRef } from 'vue'
import { listOf, type Id } from '../../../../core/request'
import { currentUser, same } from '../../../../core/session'
import { toastTip } from '../../../../core/toast'
import type { usePage } from '../../../../kit/page'
import { checklistView, saveResults, type ChecklistOption, type ChecklistPlan, type OptionPhoto, type Result } from '../../api'
import { periods } from './words'

const DAY = 86_400_000

interface Draft extends Result {
  area: number
  sysid: Id
  /** When it was touched last. */
  at: number
  /** What the platform may have of it without a colleague's doing: what it had at first, and what was sent since without an answer. */
  before: string[]
}

const keyOf = (bid: Id) => `checklist ${currentUser.value.userid} ${bid}`
/** When a job begins or ends, what was noted for an earlier one is of no use any more. */
export const forgetDrafts = (bid: Id) => localStorage.removeItem(keyOf(bid))
function storedDrafts(bid: Id): Draft[] {
  try {
    return listOf(JSON.parse(localStorage.getItem(keyOf(bid)) ?? ''))
  } catch {
    return []
  }
}

const sign = (status: Id | undefined, faultdesc: string | null | undefined, photos: OptionPhoto[] | null | undefined) =>
  JSON.stringify([Number(status) || 0, faultdesc ?? '', listOf(photos).map(({ url, path }) => url ?? path)])
const signOf = ({ status, faultdesc, pictures }: Result) => sign(status, faultdesc, pictures)

/** What is due in a system: this month, this quarter, this year. */
export const optionsOf = (plan?: ChecklistPlan | null) => periods.map(({ key }) => listOf(plan?.[key]?.intellectWbOptionList))

export type Drafts = ReturnType<typeof useDrafts>
/** The checklist that was opened or shown again last. */
let latest: object

/** The unsaved results of a building's checklist, in the order last touched. */
export function useDrafts({ call }: Pick<ReturnType<typeof usePage>, 'call'>, bid: Id) {
  const drafts = () => storedDrafts(bid)
  const keep = (left: Draft[]) => left.length ? localStorage.setItem(keyOf(bid), JSON.stringify(left)) : forgetDrafts(bid)
  keep(drafts().filter(({ at }) => Date.now() - at < DAY))
  /** What the platform has of the options loaded since. */
  const known = new Map<string, string>()
  const isKnown = ({ id }: Draft) => known.has(String(id))
  latest = known
  /** The options on their way to the screen. */
  const loading = shallowRef<Promise<unknown>>()
  /** The rows on the screen, each with a way to wait for its photos. */
  const rows = new Set<() => Promise<OptionPhoto[] | undefined>>()
  const saving = ref(false)

  /** Goes on with what was noted about these options, unless a colleague has changed them meanwhile. */
  function apply(options: ChecklistOption[]) {
    let noted = drafts()
    for (const option of options) {
      const now = sign(option.status, option.faultdesc, option.intellectWbEnclosureList)
      known.set(String(option.id), now)
      const draft = noted.find(({ id }) => same(id, option.id))
      if (draft?.before.includes(now)) Object.assign(option, { status: draft.status, faultdesc: draft.faultdesc, intellectWbEnclosureList: draft.pictures })
      else noted = noted.filter(one => one !== draft)
    }
    keep(noted)
  }

  function touch(option: ChecklistOption, area: number, sysid: Id) {
    const { id, status = 0, faultdesc, intellectWbEnclosureList, planid } = option
    const noted = drafts()
    const before = noted.find(one => same(one.id, id))?.before ?? [known.get(String(id)) ?? '']
    keep([...noted.filter(one => !same(one.id, id)), { id, status, faultdesc: faultdesc ?? '', pictures: intellectWbEnclosureList ?? [], planid, area, sysid, at: Date.now(), before }])
  }

  /** A photo that arrived after the checklist was left. */
  const addLate = ({ id }: ChecklistOption, photo: OptionPhoto) =>
    keep(drafts().map(draft => same(draft.id, id) ? { ...draft, pictures: [...draft.pictures, photo], at: Date.now() } : draft))

  /** What was noted on an earlier visit is compared with what the platform has by now. */
  async function compareEarlier() {
    if (!drafts().every(isKnown)) await loading.value
    for (const draft of drafts()) {
      if (isKnown(draft)) continue
      const { area, sysid } = draft
      const reply = await call(checklistView({ bid, area, sysid }))
      if (!reply.ok) return false
      apply(optionsOf(reply.data).flat())
    }
    return true
  }

  /** Sends what was noted, photos on their way included. False when something is missing or lost: then everything stays as it is. */
  async function save() {
    if (saving.value) return false
    saving.value = true
    try {
      if (!await compareEarlier()) return false
      const noted = () => drafts().filter(isKnown) // the others are no longer in the plan
      if (noted().some(({ status, faultdesc }) => same(status, 1) && !faultdesc)) {
        toastTip('请完善故障项的描述信息')
        return false
      }
      const photos = await Promise.all([...rows].map(uploaded => uploaded()))
      if (photos.includes(undefined)) return false
      const sent = noted()
      if (!sent.length) return true
      keep(drafts().map(draft => ({ ...draft, before: [...new Set([...draft.before, signOf(draft)])] }))) // the answer may get lost
      const reply = await call(saveResults({ bid, options: sent.map(({ id, status, faultdesc, pictures, planid }) => ({ id, status, faultdesc, pictures, planid })) }))
      if (!reply.ok) return false
      toastTip(reply.msg)
      for (const result of sent) known.set(String(result.id), signOf(result))
      keep(drafts().filter(({ id, at }) => !sent.some(one => same(one.id, id) && one.at === at)))
      return true
    } finally {
      saving.value = false
    }
  }

  /** Where the user was when something stayed unsaved. */
  const place = () => drafts().at(-1)
  /** Whether another checklist has been at work since this one was shown. Then what is known here may be old. */
  function isOld() {
    const old = latest !== known
    latest = known
    if (old) known.clear()
    return old
  }
  return { apply, touch, addLate, save, saving, rows, loading, place, isOld }
}
