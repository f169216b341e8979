// Records that arrive as text: on the label of a device, and in an address.
import { toastTip } from '../../../../core/toast'
import { scan } from '../../../../kit/media/scan'
import type { StockLabel } from '../api'

function objectIn<T extends object>(text = '', revive?: (key: string, value: unknown) => unknown) {
  try {
    const value: unknown = JSON.parse(text, revive)
    return typeof value === 'object' && value ? value as T : undefined
  } catch {
    return undefined
  }
}

/** A group or device that a page handed on. What is null in it is missing; nothing comes of a text that was cut short. */
export const handedOn = <T extends object>(text?: string) => objectIn<T>(text, (_, value) => value ?? undefined)

/** Scans the label of a device. Any other code is refused, and so is a scan that was broken off. */
export async function scanLabel(shown: () => boolean) {
  let text: string | undefined
  try {
    text = await scan()
  } catch {
    return
  }
  const label = objectIn<StockLabel>(text)
  if (!label && shown()) toastTip('无法识别该二维码/条形码')
  return label
}
