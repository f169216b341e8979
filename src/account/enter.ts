import { creatWbSocket } from '../shell/eventbus'
import { HOME, router } from '../shell/navigation'
import { getAd, getsh } from '../shell/overlays'

/** Into the application, for a user with a team. Back never leads out of it again. */
export async function enter() {
  creatWbSocket()
  await router.replace(HOME)
  getAd()
  getsh()
}

/** Where a user without a team creates or joins one. */
export const enterGuide = () => router.replace('/guideRoot/guide')
