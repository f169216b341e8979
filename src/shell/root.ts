// What belongs to the whole application rather than to one screen: the status bar's colour and the way out.
import { app } from '../device/app'
import { push } from '../device/push'
import { statusbar } from '../device/statusbar'
import { alert } from './box'
import { router } from './navigation'
import { onForceOut } from './resource'
import { clearInit } from './session'

const WHITE = '#FFFFFF'

/** For a page whose top isn't white: call it each time the page is shown. */
export function setStatusColor(val: string) {
  const white = /^#(fff|ffffff)$/i.test(val)
  statusbar.set(white ? WHITE : val, white ? 'dark' : 'light')
}
router.afterEach(() => setStatusColor(WHITE))

let leaving = false

/** Logs out: at the user's wish ("setting"), or because the login has ended elsewhere ("loginmore"), which `msg` explains first. */
export async function forceOut(from: 'setting' | 'loginmore', msg = '') {
  if (from === 'loginmore') {
    if (leaving) return // every request under way says so
    leaving = true
    await alert(msg)
  }
  await clearStatus()
}
onForceOut(msg => forceOut('loginmore', msg))

/** Forgets the user and starts the application anew. */
export async function clearStatus() {
  leaving = true
  clearInit()
  await push.clear()
  app.restart()
}
