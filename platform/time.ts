// Times relative to the start, so that the data is always of today; by the clock of the phones that it serves.
process.env.TZ ??= 'Asia/Shanghai'

const two = (n: number) => String(n).padStart(2, '0')

export const day = (date: Date) => `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
export const time = (date: Date) => `${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`
export const text = (date: Date) => `${day(date)} ${time(date)}`
export const now = () => text(new Date())

/** The moment so many minutes ago, as the platform writes it. */
export const ago = (minutes: number) => text(new Date(Date.now() - minutes * 60_000))
/** A time of day, so many days ago. */
export const daysAgo = (days: number, clock = '09:30:00') => `${day(new Date(Date.now() - days * 86_400_000))} ${clock}`
