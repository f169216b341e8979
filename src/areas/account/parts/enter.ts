import { creatWbSocket } from '../../../core/eventbus'
import { finish, HOME, startOver } from '../../../core/navigation'
import { getAd, getsh } from '../../../core/overlays'
import { hasTeam, setOrgans, switchTeam } from '../../../core/session'

/** Into the application, for a user with a team. Back never leads to the pages on the way there. */
export async function enter() {
  await finish(HOME)
  getAd()
  getsh()
  creatWbSocket()
}

/** Where a user without a team creates or joins one. Whoever has left the last team keeps nothing of it. */
export async function enterGuide() {
  if (hasTeam()) {
    setOrgans([])
    switchTeam()
  }
  await startOver('/guideRoot/guide')
}
