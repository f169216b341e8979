import { capability } from './device'
import { redraw } from './redraw'

export interface Camera {
  /** One picture, as it was taken or chosen. Nothing when the user thinks better of it, or when it fails. */
  picture(source: 'camera' | 'album'): Promise<Blob | undefined>
  /** The same upright, as a small JPEG: a browser may need seconds for it. Nothing when it can't be read. */
  small(picture: Blob): Promise<Blob | undefined>
}

const QUALITY = 30

/** Holds the pickers: a browser may drop an input that nobody knows before its picture has come. */
const pickers = new Set<HTMLInputElement>()

const browser: Camera = {
  async picture(source) {
    const input = document.createElement('input')
    pickers.add(input)
    input.type = 'file'
    input.accept = 'image/*'
    if (source === 'camera') input.capture = 'environment'
    const chosen = new Promise((resolve) => {
      for (const event of ['change', 'cancel']) input.addEventListener(event, resolve)
    })
    input.click()
    await chosen
    pickers.delete(input)
    return input.files?.[0]
  },
  small: picture => redraw(picture, { quality: QUALITY / 100 }),
}

const phone: Camera = {
  async picture(source) {
    const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera')
    try {
      // Deprecated, but on Android its successor hands over an album's pictures in full size.
      const { webPath = '' } = await Camera.getPhoto({
        quality: QUALITY,
        correctOrientation: true,
        resultType: CameraResultType.Uri,
        source: source === 'camera' ? CameraSource.Camera : CameraSource.Photos,
      })
      return await (await fetch(webPath)).blob()
    } catch {
      // cancelled, or not allowed
    }
  },
  small: async picture => picture, // the phone made it so
}

export const camera = capability('camera', browser, phone)
