// Pictures over the whole screen: the advert, the pop-out about buildings and the version tip. Their calls fail silently.
import { ref, shallowRef, watch } from 'vue'
import { openOutside } from '../device/browser'
import { adverts, popoutInfo, popoutRead, type Advert, type Popout } from './api'
import { resourceUnit, version } from './resource'
import { currentOrg, hasTeam, same } from './session'

export const showAd = shallowRef<Advert>()
export const showsh = shallowRef<Popout>()
export const showversioncon = ref(false)

function offer(list?: Advert[] | null) {
  if (list?.[0]?.photoPath) showAd.value = list[0]
}

export async function getAd() {
  const reply = await resourceUnit(adverts())
  if (reply.ok) offer(reply.data)
}
export function closeAd() {
  showAd.value = undefined
}
export const interAd = () => openOutside(showAd.value?.linkUrl)

/** A closed pop-out and another team make earlier answers void. */
let asked = 0

/** The current team's pop-out, if the user hasn't seen it yet. */
export async function getsh() {
  const mine = ++asked
  const reply = await resourceUnit(popoutInfo())
  if (mine === asked && reply.ok && reply.data && same(reply.data.status, 0)) showsh.value = reply.data
}
watch(() => String(currentOrg.value), () => {
  asked++
  if (hasTeam()) getsh()
})

export async function closesh() {
  asked++
  const seen = showsh.value
  showsh.value = undefined
  if (!seen) return
  const reply = await resourceUnit(popoutRead({ id: seen.id }))
  if (reply.ok) offer(reply.data)
}

/** What is new, told once after the update that brought it. */
export function versionTip() {
  showversioncon.value = version === '3.8.49' && !localStorage.getItem('versiontip')
}
export function closeversiontip() {
  showversioncon.value = false
  localStorage.setItem('versiontip', 'done')
}
