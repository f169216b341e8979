import { expect, it, vi } from 'vitest'
import { onBackKeyDown } from '../../core/backbutton'
import { popupinfo } from '../../core/toast'
import { mounted, settled } from '../../../test/mounted'
import ShareSheet from './ShareSheet.vue'

const phone = vi.hoisted(() => {
  const share = { installed: vi.fn(), send: vi.fn(), sms: vi.fn(async () => '无法发送短信') }
  window.device = { share }
  return share
})

const card = { title: '邀请', description: '', url: 'https://a.b/c' }

async function tap(name: string, props = {}) {
  popupinfo.value.popupvalue = ''
  phone.send.mockClear()
  const show = vi.fn()
  const { leave } = mounted(ShareSheet, { show: true, card, 'onUpdate:show': show, ...props })
  await settled()
  ;[...document.querySelectorAll('button')].find(button => button.textContent === name)!.click()
  await settled()
  leave()
  return { closed: show.mock.calls.at(-1)?.[0] === false, sent: phone.send.mock.calls[0]?.[0], said: popupinfo.value.popupvalue }
}

it.each([
  ['微信好友', true, {}, { closed: true, sent: 'wechat', said: '' }],
  ['QQ好友', true, { stay: true }, { closed: false, sent: 'qq', said: '' }],
  ['微信好友', false, {}, { closed: false, said: '没有安装微信' }],
  ['微信好友', undefined, {}, { closed: false, said: '检测失败！' }],
  ['微信好友', undefined, { byName: true }, { closed: false, said: '没有安装微信' }],
  ['QQ好友', false, {}, { closed: false, said: '没有安装QQ' }],
  ['QQ好友', undefined, { byName: true }, { closed: false, said: '没有安装qq' }],
])('%s, installed: %s', async (name, installed, props, outcome) => {
  phone.installed.mockResolvedValue(installed)
  expect(await tap(name, props)).toEqual({ sent: undefined, ...outcome })
})

it('sends the link as a message without asking for an app, and says what the phone says', async () => {
  expect(await tap('短信')).toEqual({ closed: true, sent: undefined, said: '无法发送短信' })
  expect(phone.sms).toHaveBeenCalledWith(card.url)
})

it('is closed by the phone\'s back button while it is open', async () => {
  const show = vi.fn()
  const { leave } = mounted(ShareSheet, { show: true, card, 'onUpdate:show': show })
  onBackKeyDown()
  expect(show).toHaveBeenCalledExactlyOnceWith(false)
  leave()
  onBackKeyDown()
  expect(show).toHaveBeenCalledOnce()
})
