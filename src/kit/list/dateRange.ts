import { ref } from 'vue'
import { getFormatDate } from '../tools'

export const dayText = (date: Date) => getFormatDate(date).slice(0, 10)
const daysAgo = (days: number) => {
  const today = new Date()
  return dayText(new Date(today.getFullYear(), today.getMonth(), today.getDate() - days))
}

/**
 * The days that a list asks for. Until somebody picks one, they are the last week up to today, whatever day that is by then;
 * or more than a week, so that a given moment lies in them.
 */
export function useDateRange(since?: string) {
  const day = since?.slice(0, 10) || daysAgo(0)
  const week = () => ({ start: day < daysAgo(7) ? day : daysAgo(7), end: daysAgo(0) })
  const range = ref(week())
  let picked = false
  return {
    range,
    /** The range for the request of a page: a list that is read on past midnight stays with its days. */
    asked: (page: number) => picked || page > 1 ? range.value : range.value = week(),
    choose(end: 'start' | 'end', day: string) {
      picked = true
      range.value = { ...range.value, [end]: day }
      if (range.value.start > range.value.end) range.value = { start: day, end: day }
    },
  }
}
