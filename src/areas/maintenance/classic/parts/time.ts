// How long jobs take, and the clock of those that run.
import { onActivated, onDeactivated, onUnmounted, ref } from 'vue'

/** Some phones read a date only with slashes. */
const moment = (time: string) => new Date(time.replaceAll('-', '/')).getTime()

/** Between two times, as hours and minutes with the present minute counted. Nothing when one is missing or no date; `before` for an end before the start. */
export function timeBetween(start: string | null | undefined, end: string | number | null | undefined) {
  const passed = (typeof end === 'number' ? end : moment(end ?? '')) - moment(start ?? '')
  if (Number.isNaN(passed)) return
  if (passed < 0) return { before: true, hours: 0, minutes: 0 }
  return { before: false, hours: Math.floor(passed / 3_600_000), minutes: Math.floor(passed / 60_000) % 60 + 1 }
}

/** The two figures of a running clock: a full hour never reads as 60 minutes. */
export function clockOf(start: string | null | undefined, now: number) {
  const time = timeBetween(start, now)
  if (!time) return ['--', '--']
  return time.minutes === 60 ? [time.hours + 1, 0] : [time.hours, time.minutes]
}

/** The present time, moving on each second while the page is shown. */
export function useNow() {
  const now = ref(Date.now())
  let timer = 0
  const stop = () => clearInterval(timer)
  onActivated(() => {
    now.value = Date.now()
    stop()
    timer = window.setInterval(() => now.value = Date.now(), 1000)
  })
  onDeactivated(stop)
  onUnmounted(stop)
  return now
}
