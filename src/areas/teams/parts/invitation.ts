/*
 * Gets an invitation code for a team and turns it into a link, which is either copied or put on a
 * card for sharing. The caller shows the sheet by `card` and `popupVisible1`, and starts it all
 * with `invitePer`.
 */
import { ref } from 'vue'
import type { LinkCard } from '../../../device/share'
import { useAction } from '../../../kit/page/action'
import { copyInstead } from '../../../kit/ask/copyInstead'
import type { Id } from '../../../core/request'
import { resourceUnit, WEBURL } from '../../../core/resource'
import { currentUser, headersOf } from '../../../core/session'
import { toastTip } from '../../../core/toast'
import { sendInvite } from '../api'

/** Invites into a team by a link that `ShareSheet` hands on; with `byEdition` only where the edition has it. */
export function useInvitation(shown: () => boolean, { byEdition = false } = {}) {
  const { once } = useAction()
  const card = ref<LinkCard>({ title: '邀请', description: '', url: '' })
  const popupVisible1 = ref(false)

  const invitePer = once(async (orgCode: Id, orgName: string) => {
    // The code belongs to the team in the headers, so they are made for `orgCode`, which may
    // differ from the current team.
    const reply = await resourceUnit(sendInvite({}, { headers: headersOf(orgCode) }))
    if (!reply.ok) return toastTip(reply.msg)
    const inviteCode = reply.data?.security
    if (!inviteCode) return toastTip(reply.msg || '获取失败！')
    // The request takes time; if the page is no longer shown by then, no sheet opens and nothing
    // is copied.
    if (!shown()) return
    const url = `${WEBURL}/invitationone?inviteCode=${encodeURIComponent(inviteCode)}`
    if (byEdition && await copyInstead(url)) return
    card.value = { title: '邀请', description: `${currentUser.value.userName ?? ''}邀请您加入${orgName}`, url }
    popupVisible1.value = true
  })

  return { card, popupVisible1, invitePer }
}
