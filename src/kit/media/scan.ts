import { holdBack } from '../../core/backbutton'
import { scanner } from '../../device/scanner'

/** The text of one code, as the scanner gives it. The button that ended the scanner ends nothing else. */
export const scan = () => scanner.scan().finally(() => holdBack(500))
