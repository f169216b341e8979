import { holdBack } from '../../core/backbutton'
import { router } from '../../core/navigation'
import { scanner } from '../../device/scanner'

/** The text of one code, as the scanner gives it. The scanner goes with its page; the button that ended it ends nothing else. */
export function scan() {
  const page = new AbortController()
  const stay = router.afterEach((_to, _from, failure) => failure || page.abort())
  return scanner.scan(page.signal).finally(() => {
    stay()
    holdBack(500)
  })
}
