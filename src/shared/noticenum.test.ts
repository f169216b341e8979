import { expect, it, vi } from 'vitest'

const badge = vi.hoisted(() => {
  const badge = vi.fn()
  window.Capacitor = { isNativePlatform: () => true, getPlatform: () => 'ios' }
  window.device = { push: { badge }, network: { connected: () => true } }
  return badge
})
import { setCurrentOrg } from '../core/session'
import { countUnread, noticenum } from './noticenum'

it('the tab and the icon of an iPhone show what is unread in the current team', async () => {
  const replies: ((reply: object) => void)[] = []
  vi.stubGlobal('fetch', () => new Promise(resolve => replies.push(reply => resolve(Response.json(reply)))))
  setCurrentOrg('1')
  const counts = [countUnread()]
  setCurrentOrg('2')
  counts.push(countUnread(), countUnread())
  replies[1]!({ code: 200, data: { personOrganMsgCount: '12' } })
  await counts[1]
  replies[0]!({ code: 200, data: { personOrganMsgCount: 99 } })
  replies[2]!({ code: 500, msg: '服务繁忙' })
  await Promise.all(counts)
  expect([noticenum.value, badge.mock.calls]).toEqual([12, [[12]]])
})
