// Results that the platform doesn't have yet. Pump rooms have no signal: they stay on the phone, under the user's and the
// building's ids, until a save is through, for a month at most. When their job ends first, the building's next one goes on with
// them. They stand nowhere else, so that two checklists of a building (a notification opens a second one) go on with the same.
import { ref, shallowRef } from 'vue'
import { alert } from '../../../../core/box'
import { isRefused, listOf, type Id, type Reply } from '../../../../core/request'
import { currentUser, same } from '../../../../core/session'
import { toastTip } from '../../../../core/toast'
import type { Page } from '../../../../kit/page'
import { news } from '../../../../kit/page/news'
import { photosArrived } from '../../../../kit/photos/photos'
import { maintenanceKind } from '../../../../shared/api'
import { checklistView, saveResults, type ChecklistOption, type ChecklistPlan, type OptionPhoto, type Result } from '../api'
import { periods } from './words'

const MONTH = 31 * 86_400_000

interface Draft extends Result {
  /** The option's. */
  name?: string
  area: number
  sysid: Id
  /** When it was touched last. */
  at: number
  /** What the platform may have of it without a colleague's doing: what it had at first, and what was sent since without an answer. */
  before: string[]
}

const keyOf = (bid: Id) => `checklist ${currentUser.value.userid} ${bid}`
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

/** Results that can't be saved, with what was written about them: nobody else has that. */
const listed = (results: Draft[]) => results.map(({ name, faultdesc }) => [name, faultdesc].filter(Boolean).join('：')).join('\n')

function isIncomplete(results: Result[]) {
  const incomplete = results.some(({ status, faultdesc }) => same(status, 1) && !faultdesc)
  if (incomplete) toastTip('请完善故障项的描述信息')
  return incomplete
}

/** What was tapped: it comes once the results are saved. */
interface Next { area?: number, sysid?: Id, end?: boolean }

export type Drafts = ReturnType<typeof useDrafts>
/** The checklist that was opened or shown again last. */
let latest: object

/** A photo has come after its checklist was left. The option may be on the screen again. */
const late = news<[option: Id, photo: OptionPhoto]>()

/** The unsaved results of a building's checklist, in the order last touched. */
export function useDrafts({ call, leave }: Pick<Page, 'call' | 'leave'>, bid: Id) {
  const drafts = () => storedDrafts(bid)
  const keep = (left: Draft[]) => left.length ? localStorage.setItem(keyOf(bid), JSON.stringify(left)) : localStorage.removeItem(keyOf(bid))
  keep(drafts().filter(({ at }) => Date.now() - at < MONTH))
  /** What the platform has of the options loaded since. */
  const known = new Map<string, string>()
  latest = known
  /** The system on the screen, with a way to load it again. */
  const shown = shallowRef<{ area: number, sysid: Id, ask: () => Promise<Reply<ChecklistPlan>> }>()
  const saving = ref<Next>()

  /** What is due, with what was noted about it. What a colleague has changed meanwhile stays as it is stored. */
  function apply(plan?: ChecklistPlan | null) {
    const overtaken: Draft[] = []
    const applied = periods.map(({ key }) => listOf(plan?.[key]?.intellectWbOptionList).map((option): ChecklistOption => {
      const now = sign(option.status, option.faultdesc, option.intellectWbEnclosureList)
      known.set(String(option.id), now)
      const draft = drafts().find(({ id }) => same(id, option.id))
      if (!draft) return { ...option }
      if ([...draft.before, signOf(draft)].includes(now)) return { ...option, status: draft.status, faultdesc: draft.faultdesc, intellectWbEnclosureList: draft.pictures }
      keep(drafts().filter(({ id }) => !same(id, option.id)))
      overtaken.push(draft)
      return { ...option }
    }))
    if (overtaken.length) alert(`以下检查项已有他人提交的新结果，您的记录未保存，请核对：\n${listed(overtaken)}`)
    return applied
  }

  function touch(option: ChecklistOption, area: number, sysid: Id) {
    const { id, status = 0, faultdesc, intellectWbEnclosureList, planid, intellectWbDicOption } = option
    const noted = drafts()
    const before = noted.find(one => same(one.id, id))?.before ?? [known.get(String(id)) ?? '']
    keep([...noted.filter(one => !same(one.id, id)), {
      id, name: intellectWbDicOption?.name, status, faultdesc: faultdesc ?? '', pictures: intellectWbEnclosureList ?? [],
      planid, area, sysid, at: Date.now(), before,
    }])
  }

  /** The name under which an option's photos are on their way. */
  const photosOf = (id: Id) => `checklist ${bid} ${id}`

  function addLate({ id }: ChecklistOption, photo: OptionPhoto) {
    keep(drafts().map(draft => same(draft.id, id) ? { ...draft, pictures: [...draft.pictures, photo], at: Date.now() } : draft))
    late.tell(id, photo)
  }

  /** Compares what was noted with what the platform has by now. Gives what is still in the plan; nothing when that isn't known, or the user has to look. */
  async function compare() {
    const noted = drafts()
    const planned: ChecklistOption[] = []
    for (const { area, sysid } of new Map(noted.map(draft => [`${draft.area} ${draft.sysid}`, draft])).values()) {
      const isShown = shown.value?.area === area && same(shown.value.sysid, sysid)
      const reply = await (isShown ? shown.value!.ask() : call(checklistView({ bid, area, sysid })))
      if (!reply.ok) return
      planned.push(...apply(reply.data).flat())
    }
    if (drafts().length < noted.length) return
    const isDue = ({ id }: Draft) => planned.some(option => same(option.id, id))
    const [left, over] = [drafts().filter(isDue), drafts().filter(draft => !isDue(draft))]
    if (planned.length && over.length) { // what was due last month can't be stored any more
      keep(left)
      alert(`以下结果所属的维保计划已到期，无法保存：\n${listed(over)}`)
    }
    return left
  }

  /** Sends what was noted, photos on their way included. False when something is missing or lost: then everything stays as it is. */
  async function save(next: Next) {
    if (saving.value) return false
    saving.value = next
    try {
      if (isIncomplete(drafts().filter(({ id }) => known.has(String(id))))) return false
      if (!await photosArrived(photosOf(''))) return false // also those of options that aren't on the screen any more
      const sent = await compare()
      if (!sent || isIncomplete(sent)) return false
      if (!sent.length) {
        if (!next.end) leaveIfOver()
        return true
      }
      keep(drafts().map(draft => ({ ...draft, before: [...new Set([...draft.before, signOf(draft)])] }))) // the answer may get lost
      const reply = await call(saveResults({ bid, options: sent.map(({ id, status, faultdesc, pictures, planid }) => ({ id, status, faultdesc, pictures, planid })) }))
      if (!reply.ok) {
        await leaveIfOver(reply)
        return false
      }
      toastTip(reply.msg)
      for (const result of sent) known.set(String(result.id), signOf(result))
      keep(drafts().filter(({ id, at }) => !sent.some(one => same(one.id, id) && one.at === at)))
      return true
    } finally {
      saving.value = undefined
    }
  }

  let over = false
  /** A job that somebody else or the clock has ended takes nothing any more, and a device that is tested after it raises a real alarm. */
  async function leaveIfOver(refusal?: Reply<unknown>) {
    if (refusal && !isRefused(refusal)) return
    const job = await call(maintenanceKind({ bid }), { quiet: true })
    if (over || !job.ok || !job.data || same(job.data.isold, 0) && (!refusal || job.data.haslist)) return
    over = true
    alert(`本次维保已结束${drafts().length ? '，未保存的结果将留到下次维保' : ''}。`)
    await leave()
  }

  /** Where the user was when something stayed unsaved. */
  const place = () => drafts().at(-1)
  /** Whether another checklist lies over this one: what was noted last stands there. */
  const isCovered = () => latest !== known
  /** Whether another checklist has been at work since this one was shown. Then what is known here may be old. */
  function isOld() {
    const old = isCovered()
    latest = known
    if (old) known.clear()
    return old
  }
  return { apply, touch, addLate, save, saving, photosOf, late, shown, place, isCovered, isOld, leaveIfOver }
}
