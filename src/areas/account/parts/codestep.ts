// How a user proves to hold a phone: a code by SMS, after several of them a captcha, too.
import { computed, reactive, ref, toRefs, watch } from 'vue'
import { useAction } from '../../../kit/page/action'
import type { Page } from '../../../kit/page'
import { checkPhone } from '../../../kit/tools'
import type { Request } from '../../../core/request'
import { currentUser } from '../../../core/session'
import { toastTip } from '../../../core/toast'
import { anyone, captcha, changeCheck, changeSend, registerCheck, registerSend, resetCheck, resetSend, type Sent } from '../api'

interface CodeKind {
  send(phone: string, imgCode: string): Request<Sent>
  check(phone: string, vertifyCode: string): Request<unknown>
  captcha(phone: string): Request<Blob>
  /** The phone is typed; otherwise it is the user's own. */
  typed: boolean
  /** The resend count-down: its first number, how long that one stands (ms), its last number. */
  from: number
  wait: number
  to: number
  /** A code of blanks counts as none. */
  trim: boolean
  /** The captcha's box opens before its picture has come, and a tap brings no other one. */
  early: boolean
}

export const reset: CodeKind = {
  send: (phone, imgCode) => resetSend({ phone, imgCode }),
  check: (phone, vertifyCode) => resetCheck({ phone, vertifyCode }),
  captcha: phone => captcha({ phone }),
  typed: true, from: 29, wait: 1500, to: 1, trim: true, early: true,
}
export const registration: CodeKind = {
  send: (phone, imgCode) => registerSend({ phone, imgCode }),
  check: (phone, vertifyCode) => registerCheck({ phone, vertifyCode }),
  captcha: phone => captcha({ phone }, { headers: anyone }),
  typed: true, from: 29, wait: 2000, to: 0, trim: false, early: false,
}
export const change: CodeKind = {
  send: (_, imgCode) => changeSend({ imgCode }),
  check: (_, vertifyCode) => changeCheck({ vertifyCode }),
  captcha: phone => captcha({ phone }, { headers: anyone }),
  typed: false, from: 30, wait: 1500, to: 1, trim: true, early: false,
}

export type CodeStep = ReturnType<typeof useCodeStep>

/** `accepted` gets the phone for which the server took the code. */
export function useCodeStep({ call, shown }: Pick<Page, 'call' | 'shown'>, kind: CodeKind, accepted: (phone: string) => unknown) {
  const form = reactive({
    phone: kind.typed ? '' : currentUser.value.phone ?? '',
    vertifyCode: '',
    imgvertifyCode: '',
    popupVisible: false,
    /** The captcha as a data URL. */
    imgdata: '',
  })
  /** How many codes were sent; nothing before the first one. */
  const sentNum = ref<number>()
  /** The number of the count-down; nothing while a code can be asked for. */
  const second = ref<number>()
  watch(second, (now, before, onCleanup) => {
    if (now === undefined) return
    const timer = setTimeout(() => second.value = now === kind.to ? undefined : now - 1, before === undefined ? kind.wait : 1000)
    onCleanup(() => clearTimeout(timer))
  })

  const ready = computed(() => (!!form.phone || !kind.typed) && !!form.vertifyCode && sentNum.value !== undefined)
  const sending = useAction()
  const checking = useAction()

  async function getVerification() {
    const { phone, imgvertifyCode } = form
    form.imgvertifyCode = ''
    const reply = await call(kind.send(phone, imgvertifyCode))
    if (!reply.ok || reply.data?.sentNum == null) return
    sentNum.value = Number(reply.data.sentNum)
    if (sentNum.value > 3) await getImgCode()
    else second.value = kind.from
  }

  async function getImgCode() {
    form.imgdata = ''
    form.popupVisible ||= kind.early
    const open = form.popupVisible
    const reply = await call(kind.captcha(form.phone))
    const closed = open && !form.popupVisible
    if (!reply.ok || closed || !shown()) return
    if (!reply.data?.size) return toastTip('获取失败！')
    form.imgvertifyCode = ''
    form.popupVisible = true
    form.imgdata = await dataURL(reply.data)
  }

  return reactive({
    ...toRefs(form),
    typed: kind.typed,
    second,
    ready,
    getcode: sending.once(async () => {
      if (kind.typed && !checkPhone(form.phone)) return toastTip('手机号码有误')
      await ((sentNum.value ?? 0) > 3 ? getImgCode() : getVerification())
    }),
    /** Brings another picture, where there is one to bring. */
    another: kind.early ? undefined : sending.once(getImgCode),
    onConfirm: sending.once(async () => {
      if (!form.imgvertifyCode.trim()) return toastTip('验证码不能为空！')
      form.popupVisible = false
      await getVerification()
    }),
    onCancel() {
      form.popupVisible = false
      form.imgvertifyCode = ''
    },
    busy: checking.busy,
    next: checking.once(async () => {
      const { phone, vertifyCode } = form
      if (!(kind.trim ? vertifyCode.trim() : vertifyCode)) return toastTip('验证码不能为空！')
      const reply = await call(kind.check(phone, vertifyCode))
      if (!reply.ok) return
      if (reply.code !== 200) return toastTip('验证码错误')
      if (shown()) await accepted(phone)
    }),
  })
}

const dataURL = (picture: Blob) => new Promise<string>((resolve) => {
  const reader = new FileReader()
  reader.addEventListener('load', () => resolve(String(reader.result)))
  reader.readAsDataURL(picture)
})
