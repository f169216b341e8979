// Times relative to the start, so that the data is always of today; by the clock of the phones that it serves.
process.env.TZ ??= 'Asia/Shanghai'

export const MINUTE = 60_000
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

const two = (n: number) => String(n).padStart(2, '0')

export const day = (date: Date) => `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
const time = (date: Date) => `${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`
export const text = (date: Date) => `${day(date)} ${time(date)}`
export const now = () => text(new Date())
/** The moment that such a text tells. */
export const momentOf = (text = '') => Date.parse(text.replace(' ', 'T'))

/** The moment so many minutes ago, as the platform writes it. */
export const ago = (minutes: number) => text(new Date(Date.now() - minutes * MINUTE))
/** A time of day, so many days ago. */
export const daysAgo = (days: number, clock = '09:30:00') => `${day(new Date(Date.now() - days * DAY))} ${clock}`

/** A row for each of the last days, today last: `count` gets the day and a test for times on it. */
export function lastDays<Row>(period: unknown, count: (day: string, isThen: (time?: string) => boolean) => Row) {
  return Array.from({ length: Number(period) }, (_, i) => {
    const then = day(new Date(Date.now() - (Number(period) - 1 - i) * DAY))
    return count(then, time => !!time?.startsWith(then))
  })
}
