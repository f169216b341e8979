// Results that the platform doesn't have yet. Pump rooms have no signal: they stay on the phone, under the user's and the
// building's ids, until a save is through, for a month at most. When their job ends first, the building's next one goes on with
// them. An option shows what was noted about it, else what the platform was last heard to have: so every checklist of a building
// (a notification opens a second one) shows the same.
import { computed, ref, shallowReactive, shallowRef } from 'vue'
import { alert } from '../../../../core/box'
import { isRefused, listOf, type Id, type Reply } from '../../../../core/request'
import { currentUser, same } from '../../../../core/session'
import { toastTip } from '../../../../core/toast'
import type { Page } from '../../../../kit/page'
import type { Call } from '../../../../kit/page/page'
import { photosArrived } from '../../../../kit/photos/photos'
import { maintenanceKind } from '../../../../shared/api'
import { checklistView, saveResults, type ChecklistPlan, type Result } from '../api'
import { useOptionPhotos } from './photos'
import { periods } from './words'

const MONTH = 31 * 86_400_000

/** Without a system, an area's first one. */
interface Place { area: number, sysid?: Id }
interface PlacedResult extends Result, Place {
  /** The option's. */
  name?: string
}
interface Draft extends PlacedResult {
  /** When it was touched last. */
  at: number
  /** What the platform may have of it without a colleague's doing: what it had at first, and what was sent since without an answer. */
  before: string[]
}
/** What was tapped: it comes once the results are saved. */
interface Next { area?: number, sysid?: Id, end?: boolean }

/** What the platform has, by building and option. */
const stored = shallowReactive(new Map<string, PlacedResult>())
/** When drafts were written last: localStorage itself tells only other windows. No number: two writes may share a millisecond. */
const written = shallowRef(new Date())
addEventListener('storage', () => written.value = new Date())

// A save or a question may hang while the user opens the checklist again and goes on there.

/** The results on their way, one save after the other: the platform might get the older ones last. */
let sending: Promise<unknown> = Promise.resolve()
/** How many saves are through. */
let saves = 0
/** As `call`, but what was answered before a save is old by then, and asked again. */
export const fresh = (call: Call): Call => async (...question) => {
  const before = saves
  const reply = await call(...question)
  return saves === before ? reply : fresh(call)(...question)
}

const sign = ({ status, faultdesc, pictures }: Result) => JSON.stringify([Number(status), faultdesc, pictures.map(({ url, path }) => url ?? path)])
/** Results that can't be saved, with what was written about them: nobody else has that. */
const listed = (results: Draft[]) => results.map(({ name, faultdesc }) => [name, faultdesc].filter(Boolean).join('：')).join('\n')

export type Drafts = ReturnType<typeof useDrafts>

/** The results of a building's checklist. */
export function useDrafts({ call, leave }: Pick<Page, 'call' | 'leave'>, bid: Id) {
  const key = `checklist ${currentUser.value.userid} ${bid}`
  /** In the order last touched. */
  const drafts = computed<Draft[]>({
    get() {
      const now = written.value.getTime()
      return JSON.parse(localStorage.getItem(key) ?? '[]').filter(({ at }: Draft) => now - at < MONTH)
    },
    set(left) {
      if (left.length) localStorage.setItem(key, JSON.stringify(left))
      else localStorage.removeItem(key)
      written.value = new Date()
    },
  })
  const draftOf = (id: Id) => drafts.value.find(draft => same(draft.id, id))
  /** Those touched again since stay. */
  const drop = (done: Draft[]) => drafts.value = drafts.value.filter(({ id, at }) => !done.some(one => same(one.id, id) && one.at === at))

  /** Opened again, the checklist goes on where something stayed unsaved. */
  const place = ref<Place>(drafts.value.at(-1) ?? { area: 1 })
  /** The system on the screen, with a way to load it again. */
  const shown = shallowRef<Place & { ask: () => Promise<Reply<ChecklistPlan>> }>()
  const isShown = ({ area, sysid }: Place) => shown.value?.area === area && same(shown.value.sysid, sysid)
  const saving = ref<Next>()

  const resultOf = (id: Id) => draftOf(id) ?? stored.get(`${bid} ${id}`)!
  function note(id: Id, change?: Partial<Result>) {
    const result = resultOf(id)
    const before = draftOf(id)?.before ?? [sign(result)]
    drafts.value = [...drafts.value.filter(draft => !same(draft.id, id)), { ...result, ...change, at: Date.now(), before }]
  }

  /** All photos on their way are under this name, each option's with its id behind it. */
  const photos = `checklist ${bid} `
  function photosOf(id: Id) {
    const pictures = computed({ get: () => resultOf(id).pictures, set: pictures => note(id, { pictures }) })
    return useOptionPhotos(call, bid, photos + id, pictures)
  }
  // Those kept over a reload go with their results, although their options may not be on the screen yet.
  for (const { id } of drafts.value) photosOf(id)

  /** Takes in what the platform has of a system, and gives its options. What a colleague has changed meanwhile stays as it is stored. */
  function hear(plan: ChecklistPlan | null | undefined, { area, sysid }: Place) {
    const options = periods.map(({ key }) => listOf(plan?.[key]?.intellectWbOptionList))
    const overtaken = options.flat().flatMap(({ id, status, faultdesc, intellectWbEnclosureList, planid, intellectWbDicOption }) => {
      const result = { id, status: status || 0, faultdesc: faultdesc ?? '', pictures: listOf(intellectWbEnclosureList), planid, name: intellectWbDicOption?.name, area, sysid }
      stored.set(`${bid} ${id}`, result)
      const draft = draftOf(id)
      return draft && ![...draft.before, sign(draft)].includes(sign(result)) ? draft : []
    })
    if (overtaken.length) {
      drop(overtaken)
      alert(`以下检查项已有他人提交的新结果，您的记录未保存，请核对：\n${listed(overtaken)}`)
    }
    return options
  }

  /** Compares what was noted with what the platform has by now. Gives what is still in the plan; nothing when that isn't known, or the user has to look. */
  async function compare() {
    const noted = drafts.value
    const planned: Id[] = []
    for (const at of new Map(noted.map(draft => [`${draft.area} ${draft.sysid}`, draft])).values()) {
      const reply = await (isShown(at) ? shown.value!.ask() : fresh(call)(checklistView({ bid, area: at.area, sysid: at.sysid! })))
      if (!reply.ok) return
      planned.push(...hear(reply.data, at).flat().map(({ id }) => id))
    }
    if (noted.some(({ id }) => !draftOf(id))) return // a colleague was quicker, or the checklist that was opened again
    const isPlanned = ({ id }: Draft) => planned.some(one => same(one, id))
    const over = noted.filter(draft => !isPlanned(draft))
    if (planned.length && over.length) { // what was due last month can't be stored any more
      drop(over)
      alert(`以下结果所属的维保计划已到期，无法保存：\n${listed(over)}`)
    }
    return drafts.value.filter(isPlanned)
  }

  /** A fault needs its text: the checklist goes to where it is missing. */
  function isIncomplete(results: Draft[]) {
    const incomplete = results.find(({ status, faultdesc }) => same(status, 1) && !faultdesc)
    if (!incomplete) return false
    place.value = incomplete
    toastTip('请完善故障项的描述信息')
    return true
  }

  /** Sends what was noted, photos on their way included. False when something is missing or lost: then everything stays as it is. */
  async function save(next: Next) {
    if (saving.value) return false
    saving.value = next
    try {
      if (isIncomplete(drafts.value.filter(isShown))) return false
      if (!await photosArrived(photos)) return false // also those of options that aren't on the screen any more
      const sent = await compare()
      if (!sent || isIncomplete(sent)) return false
      if (!sent.length) {
        if (!next.end) leaveIfOver()
        return true
      }
      drafts.value = drafts.value.map(draft => ({ ...draft, before: [...new Set([...draft.before, sign(draft)])] })) // the answer may get lost
      const options = sent.map(({ id, status, faultdesc, pictures, planid }) => ({ id, status, faultdesc, pictures, planid }))
      const answer = sending.then(() => call(saveResults({ bid, options })))
      const reply = await (sending = answer)
      if (!reply.ok) {
        await leaveIfOver(reply)
        return false
      }
      toastTip(reply.msg)
      saves++
      for (const result of sent) stored.set(`${bid} ${result.id}`, result)
      drop(sent)
      return true
    } finally {
      saving.value = undefined
    }
  }

  /** A job that somebody else or the clock has ended takes nothing any more, and a device that is tested after it raises a real alarm. */
  async function leaveIfOver(refusal?: Reply<unknown>) {
    if (refusal && !isRefused(refusal)) return
    const job = await call(maintenanceKind({ bid }), { quiet: true })
    if (!job.ok || job.data?.isold == null || same(job.data.isold, 0) && (!refusal || job.data.haslist)) return
    await leaveOver(() => alert(`本次维保已结束${drafts.value.length ? '，未保存的结果将留到下次维保' : ''}。`))
  }
  let over = false
  /** Several answers may tell that the job is over. */
  async function leaveOver(tell: () => unknown) {
    if (over) return
    over = true
    tell()
    await leave()
  }

  return { place, shown, saving, photosOf, resultOf, note, hear, save, leaveIfOver, leaveOver }
}
