import { creatWbSocket } from '../../../core/eventbus'
import { HOME, router } from '../../../core/navigation'
import { getAd, getsh } from '../../../core/overlays'

/** Into the application, for a user with a team. Back never leads out of it again. */
export async function enter() {
  creatWbSocket()
  await router.replace(HOME)
  getAd()
  getsh()
}

/** Where a user without a team creates or joins one. */
export const enterGuide = () => router.replace('/guideRoot/guide')
