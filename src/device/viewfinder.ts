// The browser's scanner: the live camera over the whole screen, or a picture where there is none.
import { takeBack } from './over'
import './viewfinder.css'

declare global {
  interface Window {
    BarcodeDetector?: {
      new (options: { formats: string[] }): { detect(picture: ImageBitmapSource): Promise<{ rawValue: string }[]> }
      getSupportedFormats(): Promise<string[]>
    }
  }
}

const FORMATS = ['qr_code', 'pdf417']
/** The text read shows for a moment before the scanner closes. */
const SHOWN = 500

/** Fails only where the reader itself didn't arrive. */
type Read = (picture: ImageBitmap) => Promise<string | undefined>

/** The browser's own reader where it knows both kinds of code, else one that arrives with the first scan. */
async function reader(): Promise<{ read: Read, end(): void }> {
  const known = await window.BarcodeDetector?.getSupportedFormats().catch(() => []) ?? []
  if (window.BarcodeDetector && FORMATS.every(format => known.includes(format))) {
    const detector = new window.BarcodeDetector({ formats: FORMATS })
    return { read: async picture => (await detector.detect(picture).catch(() => []))[0]?.rawValue, end() {} }
  }
  const worker = new Worker(new URL('./codereader.ts', import.meta.url), { type: 'module' })
  const lost = new Promise<never>((_, reject) => worker.addEventListener('error', reject))
  lost.catch(() => {}) // the next picture tells
  function read(picture: ImageBitmap) {
    const { port1, port2 } = new MessageChannel() // one for each picture: the camera's and a chosen one may be read side by side
    const answer = new Promise<string | undefined>((resolve, reject) => {
      port1.addEventListener('message', ({ data }) => data === null ? reject() : resolve(data || undefined))
      port1.start()
    })
    const { width, height } = picture
    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    const context = canvas.getContext('2d')!
    context.drawImage(picture, 0, 0)
    const pixels = context.getImageData(0, 0, width, height)
    worker.postMessage(pixels, [pixels.data.buffer, port2])
    return Promise.race([answer, lost])
  }
  return { read, end: () => worker.terminate() }
}

/** Gives the text of a code, or nothing when it is closed or its page was left. Fails on a line too bad for the reader. */
export async function viewfinder(left: AbortSignal): Promise<string | undefined> {
  const box = document.body.appendChild(document.createElement('div'))
  box.className = 'viewfinder'
  box.setAttribute('role', 'dialog')
  box.setAttribute('aria-label', '扫码')
  box.innerHTML = '<video playsinline muted></video><p>将二维码放入取景框内</p><footer><button type="button">取消</button>'
    + '<button type="button" aria-pressed="false" hidden>照明</button><button type="button" hidden>换镜头</button>'
    + '<label>相册<input type="file" accept="image/*"></label></footer>'
  const [video, line, file] = ['video', 'p', 'input'].map(name => box.querySelector(name)!) as [HTMLVideoElement, HTMLElement, HTMLInputElement]
  const [cancel, light, other] = box.querySelectorAll('button') as unknown as [HTMLButtonElement, HTMLButtonElement, HTMLButtonElement]

  const { read, end } = await reader()
  let stream: MediaStream | undefined
  let open = true
  let close!: (text?: string) => void
  let fail!: () => void
  const answer = new Promise<string | undefined>((resolve, reject) => [close, fail] = [resolve, reject])
  const leave = () => close()
  cancel.addEventListener('click', leave)
  left.addEventListener('abort', leave)
  if (left.aborted) leave()
  const release = takeBack(leave, true)

  async function found(text: string) {
    open = false
    line.textContent = text
    beep()
    await new Promise(shown => setTimeout(shown, SHOWN))
    close(text)
  }
  file.addEventListener('change', async () => {
    const picture = file.files?.[0] && await createImageBitmap(file.files[0]).catch(() => undefined)
    const text = picture && await read(picture).catch(fail)
    file.value = ''
    if (!open) return
    if (text) await found(text)
    else line.textContent = '图片中没有二维码'
  })

  let cameras: string[] = []
  const track = () => stream!.getVideoTracks()[0]!
  /** Opens a camera: the one at the back, unless told which. */
  async function use(deviceId?: string) {
    stop() // phones open one at a time
    other.disabled = true
    stream = await navigator.mediaDevices.getUserMedia({ video: { width: { ideal: 1280 }, ...deviceId ? { deviceId: { exact: deviceId } } : { facingMode: 'environment' } } })
    if (!open) return stop()
    video.srcObject = stream
    await video.play()
    light.hidden = !(track().getCapabilities?.() as { torch?: boolean } | undefined)?.torch
    light.ariaPressed = 'false'
    cameras = (await navigator.mediaDevices.enumerateDevices()).filter(({ kind }) => kind === 'videoinput').map(camera => camera.deviceId)
    other.hidden = cameras.length < 2
    other.disabled = false
  }
  light.addEventListener('click', async () => {
    const torch = light.ariaPressed === 'false'
    await track().applyConstraints({ advanced: [{ torch } as MediaTrackConstraintSet] })
    light.ariaPressed = String(torch)
  })
  other.addEventListener('click', () => {
    const next = (cameras.indexOf(track().getSettings().deviceId!) + 1) % cameras.length
    use(cameras[next]).catch(() => use()).catch(blind)
  })
  async function watch() {
    await use()
    while (open) {
      const picture = await createImageBitmap(video).catch(() => undefined)
      const text = picture && await read(picture).catch(fail)
      if (text && open) return found(text)
      await new Promise(next => setTimeout(next, 150))
    }
  }
  const stop = () => stream?.getTracks().forEach(track => track.stop())
  // Without a camera, a permission or a safe connection there is still a picture of the code.
  const blind = () => line.textContent = '无法使用相机，请选择二维码图片'
  watch().catch(blind)

  try {
    return await answer
  } finally {
    open = false
    release()
    stop()
    end()
    box.remove()
  }
}

function beep() {
  try {
    const sound = new AudioContext()
    const tone = sound.createOscillator()
    tone.frequency.value = 1200
    tone.connect(sound.destination)
    tone.start()
    tone.stop(sound.currentTime + 0.1)
    tone.addEventListener('ended', () => sound.close())
  } catch {
    // a silent browser
  }
}
