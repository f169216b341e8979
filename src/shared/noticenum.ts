// Where the application shows how many messages are unread.
import { ref } from 'vue'
import { platform } from '../device/device'
import { push } from '../device/push'
import { resourceUnit } from '../core/resource'
import { currentOrg } from '../core/session'
import { toastTip } from '../core/toast'
import { type MessageMenu, msgClassify } from './api'

/** The number at the message tab. */
export const noticenum = ref(0)

/** Shows a number that the platform has told; iOS has a place for it on the application's icon, too. */
export function showUnread({ personOrganMsgCount = 0 }: MessageMenu) {
  noticenum.value = Number(personOrganMsgCount)
  if (platform === 'ios') push.badge(noticenum.value)
}

export async function countUnread() {
  const orgCode = currentOrg.value
  const reply = await resourceUnit(msgClassify({ orgCode, type: 0 }))
  if (!reply.ok) toastTip(reply.msg)
  else if (orgCode === currentOrg.value) showUnread(reply.data ?? {})
}
