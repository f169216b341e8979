// Reads one QR or PDF417 code.
import { capability } from './device'

export interface Scanner {
  /** The text of the code; nothing when the user thinks better of it or has left. Fails with the words of what went wrong. */
  scan(left: AbortSignal): Promise<string | undefined>
}

const browser: Scanner = {
  scan: left => import('./viewfinder').then(({ viewfinder }) => viewfinder(left)).catch(() => Promise.reject('服务连接出错，请稍后再试！')),
}

/** What the phone's scanner answers when it is closed, and when it may not use the camera. */
const CANCELLED = /OS-PLUG-BARC-0006|cancel/i
const REFUSED = 'OS-PLUG-BARC-0007'

const phone: Scanner = {
  async scan() {
    const {
      CapacitorBarcodeScanner, CapacitorBarcodeScannerCameraDirection: direction,
      CapacitorBarcodeScannerScanOrientation: orientation, CapacitorBarcodeScannerTypeHint: hint,
    } = await import('@capacitor/barcode-scanner')
    try {
      // It takes one kind of code or all of them.
      const { ScanResult } = await CapacitorBarcodeScanner.scanBarcode({ hint: hint.ALL, cameraDirection: direction.BACK, scanOrientation: orientation.PORTRAIT })
      return ScanResult
    } catch (error) {
      const { code = '', message = String(error) } = error as { code?: string, message?: string }
      if (CANCELLED.test(code + message)) return
      throw code === REFUSED ? '无法使用相机，请在手机的设置中允许' : message
    }
  },
}

export const scanner = capability('scanner', browser, phone)
