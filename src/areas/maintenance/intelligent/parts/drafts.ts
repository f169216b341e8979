// Results that the platform doesn't have yet. Pump rooms have no signal: they stay on the phone, under the user's and the
// building's ids, until a save is through, for a day at most.
import { ref } from 'vue'
import type { Id } from '../../../../core/request'
import { currentUser, same } from '../../../../core/session'
import { toastTip } from '../../../../core/toast'
import type { usePage } from '../../../../kit/page'
import { summaryChanges } from '../../../../shared/buildings/summary'
import { checklistView, saveResults, type ChecklistOption, type OptionPhoto, type Result } from '../../api'

const DAY = 86_400_000

interface Draft extends Result {
  area: number
  sysid: Id
  /** What the platform had when the result was first touched. */
  before: string
}

const keyOf = (bid: Id) => `checklist ${currentUser.value.userid} ${bid}`
const forgetDrafts = (bid: Id) => localStorage.removeItem(keyOf(bid))
/** A job has begun or ended: what was noted for an earlier one is of no use any more. */
export function jobChanged(bid: Id) {
  forgetDrafts(bid)
  summaryChanges.value++
}
function storedDrafts(bid: Id): Draft[] {
  try {
    const { at, drafts } = JSON.parse(localStorage.getItem(keyOf(bid)) ?? '')
    return Date.now() - at < DAY && Array.isArray(drafts) ? drafts : []
  } catch {
    return []
  }
}

const sign = ({ status, faultdesc, intellectWbEnclosureList }: ChecklistOption) =>
  JSON.stringify([Number(status) || 0, faultdesc ?? '', (intellectWbEnclosureList ?? []).map(({ url, path }) => url ?? path)])

export type Drafts = ReturnType<typeof useDrafts>

/** The unsaved results of a building's checklist, in the order last touched. */
export function useDrafts({ call }: Pick<ReturnType<typeof usePage>, 'call'>, bid: Id) {
  let drafts = storedDrafts(bid)
  /** What the platform has of the options loaded since. */
  const known = new Map<string, string>()
  /** The rows on the screen, each with a way to wait for its photos. */
  const rows = new Set<() => Promise<OptionPhoto[] | undefined>>()
  const saving = ref(false)

  function keep(left: Draft[]) {
    drafts = left
    if (left.length) localStorage.setItem(keyOf(bid), JSON.stringify({ at: Date.now(), drafts }))
    else forgetDrafts(bid)
  }

  /** Goes on with what was noted about these options, unless a colleague has changed them meanwhile. */
  function apply(options: ChecklistOption[]) {
    for (const option of options) {
      const id = String(option.id)
      known.set(id, sign(option))
      const draft = drafts.find(one => same(one.id, id))
      if (!draft) continue
      if (draft.before === known.get(id)) Object.assign(option, { status: draft.status, faultdesc: draft.faultdesc, intellectWbEnclosureList: draft.pictures })
      else keep(drafts.filter(one => one !== draft))
    }
  }

  function touch(option: ChecklistOption, area: number, sysid: Id) {
    const { id, status = 0, faultdesc, intellectWbEnclosureList, planid } = option
    const before = drafts.find(one => same(one.id, id))?.before ?? known.get(String(id)) ?? ''
    keep([...drafts.filter(one => !same(one.id, id)), { id, status, faultdesc: faultdesc ?? '', pictures: intellectWbEnclosureList ?? [], planid, area, sysid, before }])
  }

  /** What was noted on an earlier visit is compared with what the platform has by now. */
  async function compareEarlier() {
    for (const { id, area, sysid } of drafts) {
      if (known.has(String(id))) continue
      const reply = await call(checklistView({ bid, area, sysid }))
      if (!reply.ok) return false
      apply([reply.data?.moonPlan, reply.data?.quarterPlan, reply.data?.yearPlan].flatMap(period => period?.intellectWbOptionList ?? []))
      if (!known.has(String(id))) keep(drafts.filter(one => !same(one.id, id))) // no longer in the plan
    }
    return true
  }

  /** Sends what was noted, photos on their way included. False when something is missing or lost: then everything stays as it is. */
  async function save() {
    if (drafts.some(({ status, faultdesc }) => same(status, 1) && !faultdesc)) {
      toastTip('请完善故障项的描述信息')
      return false
    }
    saving.value = true
    try {
      const photos = await Promise.all([...rows].map(uploaded => uploaded()))
      if (photos.includes(undefined) || !await compareEarlier()) return false
      if (!drafts.length) return true
      const sent = drafts
      const reply = await call(saveResults({ bid, options: sent.map(({ id, status, faultdesc, pictures, planid }) => ({ id, status, faultdesc, pictures, planid })) }))
      if (!reply.ok) return false
      toastTip(reply.msg)
      for (const { id, status, faultdesc, pictures } of sent) known.set(String(id), sign({ id, status, faultdesc, intellectWbEnclosureList: pictures }))
      keep([])
      return true
    } finally {
      saving.value = false
    }
  }
  return { apply, touch, save, saving, rows }
}
