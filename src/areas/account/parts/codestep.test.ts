import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { mounted } from '../../../../test/mounted'
import type { Call } from '../../../kit/page'
import type { Reply, Request } from '../../../core/request'
import { popupinfo } from '../../../core/toast'
import { change, registration, reset, useCodeStep, type CodeStep } from './codestep'

let requests: Request<unknown>[]
let replies: Partial<Reply<unknown>>[]
/** What the user does before the reply comes. */
let meanwhile = () => {}
const call = (async (request: Request<unknown>) => {
  requests.push(request)
  meanwhile()
  return { ok: true, code: 200, msg: '', ...replies.shift() }
}) as Call

function openStep(kind: typeof reset, accepted = vi.fn()) {
  let step!: CodeStep
  const { leave } = mounted({ setup: () => (step = useCodeStep({ call, shown: () => true }, kind, accepted), () => null) })
  if (kind.typed) step.phone = '13800000001'
  return { step, accepted, leave }
}
const later = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const sent = (sentNum: number) => ({ data: { sentNum } })
const picture = { data: new Blob(['picture'], { type: 'image/jpeg' }) }

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] })
  requests = []
  replies = []
  meanwhile = () => {}
  popupinfo.value = { popupvisible: false, popupvalue: '' }
})
afterEach(() => {
  vi.useRealTimers()
})

describe('the resend count-down', () => {
  it.each([
    { name: 'reset', kind: reset, first: 29, last: 1, wait: 1500, back: 29_500 },
    { name: 'registration', kind: registration, first: 29, last: 0, wait: 2000, back: 31_000 },
    { name: 'change', kind: change, first: 30, last: 1, wait: 1500, back: 30_500 },
  ])('of $name runs from $first to $last', async ({ kind, first, last, wait, back }) => {
    replies = [sent(3)]
    const { step, leave } = openStep(kind)
    await step.getcode()
    await later(wait - 1)
    expect(step.second).toBe(first)
    await later(1)
    expect(step.second).toBe(first - 1)
    await later(back - wait - 1)
    expect(step.second).toBe(last)
    await later(1)
    expect(step.second).toBeUndefined()
    leave()
  })

  it('ends with its screen', async () => {
    replies = [sent(1)]
    const { step, leave } = openStep(reset)
    await step.getcode()
    await later(0)
    expect(vi.getTimerCount()).toBe(1)
    leave()
    expect(vi.getTimerCount()).toBe(0)
  })
})

describe('the captcha', () => {
  it('comes after the third code, and its text goes along with the next wish', async () => {
    replies = [sent(4), picture, sent(5), picture]
    const { step, leave } = openStep(registration)
    await step.getcode()
    expect(requests[0]).toMatchObject({ body: { phone: '13800000001', imgCode: '' } })
    expect(requests[1]).toMatchObject({ pa: { phone: '13800000001' }, headers: { Dev: 'app' } })
    expect(step).toMatchObject({ second: undefined, popupVisible: true, imgdata: expect.stringMatching(/^data:image\/jpeg;base64,/) })

    step.imgvertifyCode = '  '
    await step.onConfirm()
    expect(popupinfo.value.popupvalue).toBe('验证码不能为空！')
    expect(requests).toHaveLength(2)
    step.imgvertifyCode = '7k3p'
    await later(400)
    await step.onConfirm()
    expect(requests[2]).toMatchObject({ body: { imgCode: '7k3p' } })
    expect(step).toMatchObject({ popupVisible: true, imgvertifyCode: '' })
    leave()
  })

  it('does not come back after a cancel', async () => {
    replies = [sent(4), picture]
    const { step, leave } = openStep(reset)
    meanwhile = () => step.onCancel()
    await step.getcode()
    expect(requests).toHaveLength(2)
    expect(step.popupVisible).toBe(false)
    leave()
  })

  it('says so when it stays away', async () => {
    replies = [sent(4), { data: null }]
    const { step, leave } = openStep(change)
    await step.getcode()
    expect(popupinfo.value.popupvalue).toBe('获取失败！')
    expect(step.popupVisible).toBe(false)
    leave()
  })
})

describe('a code', () => {
  it('is accepted only by a real answer, for the phone that it was checked with', async () => {
    replies = [sent(1), { code: 204 }]
    const { step, accepted, leave } = openStep(reset)
    await step.getcode()
    step.vertifyCode = '123456'
    expect(step.ready).toBe(true)
    await step.next()
    expect(popupinfo.value.popupvalue).toBe('验证码错误')
    expect(accepted).not.toHaveBeenCalled()

    await later(400)
    const checked = step.next()
    step.phone = '13900000000'
    await checked
    expect(accepted).toHaveBeenCalledExactlyOnceWith('13800000001')
    leave()
  })

  it.each([
    { name: 'reset', kind: reset, sends: 0 },
    { name: 'registration', kind: registration, sends: 1 },
    { name: 'change', kind: change, sends: 0 },
  ])('of blanks is sent $sends times by $name', async ({ kind, sends }) => {
    const { step, leave } = openStep(kind)
    step.vertifyCode = '  '
    await step.next()
    expect(requests).toHaveLength(sends)
    leave()
  })
})
