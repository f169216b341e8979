// The way out.
import { app } from '../device/app'
import { push } from '../device/push'
import { alert } from './box'
import { rewind } from './navigation'
import { onForceOut } from './resource'
import { clearInit, isReplaced, readHeaders } from './session'

let leaving = false

/** Logs out: at the user's wish ("setting"), or because the login has ended elsewhere ("loginmore"), which `msg` explains first. */
export async function forceOut(from: 'setting' | 'loginmore', msg = '') {
  if (from === 'loginmore') {
    if (leaving) return // every request under way says so
    leaving = true
    const { Authorization } = readHeaders()
    await alert(msg)
    if (readHeaders().Authorization !== Authorization) return startAnew() // read in another window first, and logged in again there
  }
  await clearStatus()
}
onForceOut(msg => forceOut('loginmore', msg))

/** Forgets the user and starts the application anew. */
export async function clearStatus() {
  leaving = true
  clearInit()
  await push.clear()
  await startAnew()
}

/** Back leads to none of the pages opened so far. */
async function startAnew() {
  await rewind()
  app.restart()
}

// What is shown here belongs to the user who left, and what is sent would go out under the next one's name.
addEventListener('storage', () => {
  if (leaving || !isReplaced()) return
  leaving = true
  document.body.inert = true
  startAnew()
})
