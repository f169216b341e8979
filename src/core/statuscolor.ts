// The colour of the phone's status bar: white again for each page, unless that says otherwise.
import { statusbar } from '../device/statusbar'
import { router } from './navigation'

const WHITE = '#FFFFFF'

/** For a page whose top isn't white: call it each time the page is shown. */
export function setStatusColor(val: string) {
  const pale = /^#([c-f]|[c-f]\w){3}$/i.test(val)
  statusbar.set(/^#fff$/i.test(val) ? WHITE : val, pale ? 'dark' : 'light')
}
router.afterEach(() => setStatusColor(WHITE))
