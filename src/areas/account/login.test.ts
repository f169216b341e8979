import { expect, it, vi } from 'vitest'
import { mounted, settled } from '../../../test/mounted'
import { useAction } from '../../kit/page/action'
import { popupinfo } from '../../core/toast'
import login from './login.vue'

const call = vi.hoisted(() => {
  window.device = { push: { registrationID: async () => 'phone-7' } }
  return vi.fn()
})
vi.mock(import('../../kit/page/page'), async original => ({ ...await original(), usePage: () => ({ ...useAction(), call, shown: () => true }) as never }))

it('says where alarms can reach the phone, and keeps nothing of a login that can\'t be read', async () => {
  call.mockResolvedValue({ ok: true, code: 200, msg: '', data: { Authorization: 'no.token' } })
  const { box, leave } = mounted(login)
  const [phone, password, agreed] = box.querySelectorAll('input')
  for (const [field, text] of [[phone!, '13800000001'], [password!, ' x ']] as const) {
    field.value = text
    field.dispatchEvent(new Event('input'))
  }
  agreed!.click()
  box.querySelector('form')!.dispatchEvent(new Event('submit'))
  await settled()
  expect(call).toHaveBeenCalledOnce()
  expect(call.mock.lastCall![0]).toMatchObject({ headers: { Dev: 'app' }, body: { phone: '13800000001', password: ' x ', pushid: 'phone-7' } })
  expect(popupinfo.value.popupvalue).toBe('登录失败！')
  expect(localStorage).toHaveLength(0)
  leave()
})
