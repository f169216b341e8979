// The course of a check in time. The systems are ticked off in their order: all that run count for the one whose turn it is.
import { computed, onUnmounted, ref } from 'vue'
import { listOf, type Id } from '../../../../core/request'
import { same } from '../../../../core/session'
import type { CheckResult } from '../api'

interface Row {
  id?: Id
  name?: string
  /** In milliseconds, how long it takes to come in. */
  time: number
  done: boolean
}
const count = (value: unknown) => Math.max(0, Math.floor(Number(value)) || 0)

export function useCourse() {
  const rows = ref<Row[]>([])
  /** In per cent. */
  const progress = ref(0)
  /** The result can be shown. */
  const completed = ref(false)

  const timers = new Set<ReturnType<typeof setTimeout>>()
  const later = (time: number, act: () => void) => void timers.add(setTimeout(act, time))
  function stop() {
    for (const timer of timers) clearTimeout(timer)
    timers.clear()
  }
  onUnmounted(stop)

  function start({ totalNum, sysList, abnormalSysList, normalSysList }: CheckResult) {
    stop()
    const systems = [
      ...listOf(abnormalSysList).map(system => ({ system, ticks: count(system.totalNum) })),
      ...listOf(normalSysList).map(system => ({ system, ticks: count(system.normalNum) })),
    ]
    rows.value = systems.map(({ system }, k) => ({ id: system.sstypeid, name: system.sstype, time: 1000 + 200 * k, done: false }))
    progress.value = 0
    completed.value = false

    const targets = systems.flatMap(({ system: { sstypeid } }) => listOf(sysList).find(one => same(one.sstypeid, sstypeid)) ?? [])
    let left = systems.reduce((sum, { ticks }) => sum + ticks, 0)
    let step = 0
    /** A system without items is done as soon as its turn comes. */
    function tickOff() {
      while (targets.length && step >= count(targets[0]!.totalNum)) {
        step = 0
        markDone(targets.shift()!.sstypeid)
      }
    }
    function tick() {
      tickOff()
      left--
      if (targets.length) {
        step++
        tickOff()
        const sum = progress.value + 100 / count(totalNum)
        if (progress.value < 100) progress.value = sum < 99 ? sum : 100
      }
      if (!left) progress.value = 100
      if (progress.value === 100) finish()
    }
    let finishing = false
    function finish() {
      if (finishing) return
      finishing = true
      later(1000, () => completed.value = true)
    }

    later(2000, () => {
      for (const [k, { ticks }] of systems.entries()) {
        const begin = Math.round((Math.random() + k) * 1000)
        for (let i = 0; i < ticks; i++) later(begin + i * 1000, tick)
      }
      if (left) return
      progress.value = 100
      finish()
    })
  }

  function markDone(id?: Id) {
    const row = rows.value.find(row => !row.done && same(row.id, id))
    if (!row) return
    row.done = true
    later(1000, () => rows.value = rows.value.filter(other => other !== row))
  }

  return { rows, percent: computed(() => Math.floor(progress.value)), completed, start }
}
