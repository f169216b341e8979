// The phone's back button. One handler listens to it at any time: this one.
import { onDeactivated, watch } from 'vue'
import { app } from '../device/app'
import { takeBack, topmost } from '../device/over'
import { back, router, type RouteName } from './navigation'
import { toastTip } from './toast'

/** Here the button leaves the application: the main pages, and those with nowhere to go back to. */
const last: string[] = [
  'login', 'register', 'guide', 'noticegroup', 'homemoudle', 'buildingMain', 'discoverhome', 'myproject',
  'homeMain', 'examinationMain', 'perlist', 'registerCompleted', 'joinTeamResult', '/default', '/403', '/404', '/viewsvg', '/',
] satisfies (RouteName | `/${string}`)[]

/** Back also closes what a page shows over itself by a flag; and it goes with its page. */
export function useTakeBack(shown: () => unknown, close: () => void, beside = false) {
  watch(shown, (shown, _, onCleanup) => {
    if (shown) onCleanup(takeBack(close, beside))
  }, { immediate: true })
  onDeactivated(close)
}

let held = -Infinity
/** The button that ended a screen of the phone's own, such as its scanner, ends nothing else. */
export function holdBack(ms: number) {
  held = Date.now() + ms
}

let pressed = -Infinity

export function onBackKeyDown() {
  if (Date.now() < held) return
  const close = topmost()
  const { name, path } = router.currentRoute.value
  if (close) {
    close()
  } else if (!last.includes(String(name ?? path))) {
    back()
  } else if (Date.now() - pressed < 1000) {
    app.exit()
  } else {
    pressed = Date.now()
    toastTip('再按一次退出应用')
  }
}
