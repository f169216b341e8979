// Codes by SMS, which prove that somebody holds a phone, and the captchas that slow the sending down.
import { readdirSync, readFileSync } from 'node:fs'
import { randomInt } from 'node:crypto'
import { File, refuse } from './answer.ts'
import { MINUTE } from './time.ts'

const VALID = 10 * MINUTE

interface Phone {
  sentNum: number
  /** The last message that was no code. */
  text?: string
  code?: string
  /** The text of the last captcha picture. */
  captcha?: string
  /** When a code was accepted; it allows one change. */
  accepted?: number
}
const phones = new Map<string, Phone>()

function about(phone = '') {
  const known = phones.get(phone) ?? { sentNum: 0 }
  phones.set(phone, known)
  return known
}

/** What a person with this phone in hand would read. */
export const sentTo = (phone: string) => ({ code: phones.get(phone)?.code, captcha: phones.get(phone)?.captcha, text: phones.get(phone)?.text })

export function sendText(phone: string, text: string) {
  about(phone).text = text
  console.log(`短信 ${phone}：${text}`)
}

/** Sends a code. From the fourth on a captcha comes first: without one the count alone is the answer, which asks for it. */
export function sendCode(phone: string, imgCode: string) {
  const one = about(phone)
  if (one.sentNum >= 3) {
    if (!imgCode) return { sentNum: one.sentNum + 1 }
    const right = imgCode.trim().toLowerCase() === one.captcha
    one.captcha = undefined
    if (!right) refuse('图形验证码错误！')
  }
  one.sentNum++
  one.code = String(randomInt(100_000, 1_000_000))
  console.log(`短信 ${phone}：验证码 ${one.code}，10分钟内有效`)
  return { sentNum: one.sentNum }
}

const folder = new URL('captcha/', import.meta.url)
const pictures = readdirSync(folder)

/** A picture of four letters; its file is named by them. */
export function captchaFor(phone = '') {
  const name = pictures[randomInt(pictures.length)]!
  about(phone).captcha = name.slice(0, 4)
  return new File('image/jpeg', readFileSync(new URL(name, folder)))
}

export function acceptCode(phone: string, code: string) {
  const one = about(phone)
  if (!one.code || one.code !== code.trim()) refuse('验证码错误！')
  phones.set(phone, { sentNum: 0, accepted: Date.now() })
}

/** Lets one change through for each accepted code. */
export function useProof(phone: string) {
  const one = about(phone)
  const { accepted = -Infinity } = one
  one.accepted = undefined
  if (Date.now() - accepted > VALID) refuse('请先验证手机号！')
}
