// Small tools that every screen may use.
import { redraw } from '../device/redraw'

type Text = string | null | undefined

export const isNotBlank = (value: unknown) => !!value && !(Array.isArray(value) && !value.length)
/** 0, false and an empty list are not blank here. */
export const isBlank = (value: unknown): value is null | undefined | '' => value == null || value === ''
export const isNotData = <T>(value: T) => isNotBlank(value) ? value : '暂无'
export const isEmptyObject = (value: unknown) => !Object.keys(value ?? {}).length

const two = (value: number) => String(value).padStart(2, '0')

/** "2024-05-03 08:07:09" in the phone's time; nothing for no date. */
export function getFormatDate(date: Date) {
  if (Number.isNaN(date.getTime())) return ''
  const day = [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-')
  return `${day} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`
}
/** "2024.05.03 08:07" */
export const getFormatDate1 = (date: Date) => getFormatDate(date).slice(0, 16).replaceAll('-', '.')

/** A server's time as lists show it: today's without the day, "昨天" only within the month. */
export function dateformat(text: Text) {
  const short = (text ?? '').replaceAll('/', '-').slice(0, 16)
  const [day = '', time] = short.split(' ')
  const today = getFormatDate(new Date()).slice(0, 10)
  if (!time || day.slice(0, 7) !== today.slice(0, 7)) return short
  const age = Number(today.slice(8)) - Number(day.slice(8))
  return age === 0 ? ` ${time}` : age === 1 ? `昨天 ${time}` : short
}

/** A reading divided by its unit, exact to 3 decimals; "--" where a value is no number. */
export function accDiv(dividend: number | Text, divisor: number | Text) {
  if (dividend === 0) return '0'
  if (isBlank(dividend) || isBlank(divisor)) return '--'
  // Whole numbers divide without the errors of binary fractions.
  const scale = 10 ** Math.max(...[dividend, divisor].map(value => String(value).split('.')[1]?.length ?? 0))
  const [top = 0, bottom = 0] = [dividend, divisor].map(value => Math.round(Number(value) * scale))
  const result = Math.sign(top / bottom) * Math.round(Math.abs(top * 1000 / bottom)) / 1000
  return Number.isFinite(result) ? result : '--'
}

export const checkPhone = (text: string) => /^1[3-9]\d{9}$/.test(text)

const colors = ['#9DDBFB', '#DE96E4', '#BEC8EB', '#93E1DE', '#CDB7AE', '#BECED5', '#FFBA8D', '#97E1E9', '#EDB5B5', '#FFDB70']
/** The avatar colour of a name; none for no name. */
export const chooseColor = (text: Text) => text ? colors[text.charCodeAt(0) % 10] : undefined

/** Writes a time on a photo. Nothing comes of a picture that can't be read. */
export function addWaterMark(text: string, picture: Blob) {
  return redraw(picture, { paint(context, width, height) {
    context.font = '80px Microsoft JhengHei, sans-serif'
    context.fillStyle = '#fff'
    context.textAlign = 'right'
    context.fillText(text, width - 30, height - 30)
  } })
}

/** The name of a floor; one below 0 is a basement. Pickers put the letter first: "F3". */
export function floorText(floor?: number | Text, letterFirst = false) {
  if (isBlank(floor)) return ''
  const number = Math.abs(Number(floor))
  return Number(floor) <= 0 ? `B${number}` : letterFirst ? `F${number}` : `${number}F`
}
