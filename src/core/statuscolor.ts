// The colour of the phone's status bar: white again for each page, unless that says otherwise.
import { statusbar } from '../device/statusbar'
import { router } from './navigation'

const WHITE = '#FFFFFF'

/** For a page whose top isn't white: call it each time the page is shown. */
export function setStatusColor(val: string) {
  const white = /^#(fff|ffffff)$/i.test(val)
  statusbar.set(white ? WHITE : val, white ? 'dark' : 'light')
}
router.afterEach(() => setStatusColor(WHITE))
