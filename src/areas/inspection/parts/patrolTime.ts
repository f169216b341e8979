import { getFormatDate } from '../../../kit/tools'

/** When a patrol was: a day of this month by its word or date, with hours and minutes; another month's time as it came. */
export function patrolTime(text?: string | null) {
  const whole = (text ?? '').replaceAll('/', '-')
  const [day = '', clock = ''] = whole.split(' ')
  const today = getFormatDate(new Date()).slice(0, 10)
  if (day.slice(0, 7) !== today.slice(0, 7)) return whole
  const age = Number(today.slice(8)) - Number(day.slice(8))
  return `${age === 0 ? '今天' : age === 1 ? '昨天' : day} ${clock.slice(0, 5)}`
}
