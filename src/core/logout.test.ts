import { expect, it, vi } from 'vitest'

const device = vi.hoisted(() => {
  const device = {
    app: { restart: vi.fn() },
    push: { clear: vi.fn(async () => {}) },
    statusbar: { set: vi.fn() },
  }
  window.device = device
  return device
})
const box = vi.hoisted(() => ({ alert: vi.fn(), close: () => {} }))
vi.mock('./box', () => ({ alert: box.alert.mockImplementation(() => new Promise<void>(resolve => box.close = resolve)) }))
import './logout'
import { resourceUnit } from './resource'
import { setStatusColor } from './statuscolor'
import { loggedIn, login } from './session'

it.each([['#fff', 'dark'], ['#FFFFFF', 'dark'], ['#F6F8FF', 'dark'], ['#26a2ff', 'light'], ['#000000', 'light']])('on %s the signs are %s', (color, signs) => {
  setStatusColor(color)
  expect(device.statusbar.set).lastCalledWith(expect.stringMatching(/^#.{6}$/), signs)
})

it('a login ended elsewhere is told once, and ends when that is read', async () => {
  login({ user: { userid: 1, userName: '张伟', phone: '' }, roles: [] })
  localStorage.setItem('registrationID', 'phone-1')
  vi.stubGlobal('fetch', async () => Response.json({ code: 4003, msg: '您的账号已在其他设备登录' }, { status: 403 }))
  const call = { path: '/x', method: 'get' } as const
  await Promise.all([resourceUnit(call), resourceUnit(call), resourceUnit(call)])
  expect(box.alert.mock.calls).toEqual([['您的账号已在其他设备登录']])
  expect(loggedIn()).toBe(true)

  box.close()
  await vi.waitFor(() => expect(device.app.restart).toBeCalled())
  expect(loggedIn()).toBe(false)
  expect(localStorage.getItem('registrationID')).toBe('phone-1')
  expect(device.push.clear).toBeCalled()

  await resourceUnit(call)
  expect(box.alert).toBeCalledTimes(1)
})
