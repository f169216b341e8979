import { capability } from './device'

export interface Recorder {
  /** Asks for the microphone. Only a refusal is a no: a phone without one says so when it records. */
  allowed(): Promise<boolean>
  /** Records until it is told to end, for so many seconds at most. Fails when there is nothing to record with. */
  record(seconds: number, end: AbortSignal): Promise<File>
}

const open = () => navigator.mediaDevices.getUserMedia({ audio: true })
const release = (stream: MediaStream) => stream.getTracks().forEach(track => track.stop())

export const recorder = capability<Recorder>('recorder', {
  async allowed() {
    try {
      release(await open())
      return true
    } catch (error) {
      return !(error instanceof DOMException && error.name === 'NotAllowedError')
    }
  },
  async record(seconds, end) {
    const stream = await open()
    const parts: Blob[] = []
    try {
      const recording = new MediaRecorder(stream)
      const stop = () => recording.state === 'inactive' || recording.stop()
      await new Promise((resolve, reject) => {
        recording.addEventListener('dataavailable', ({ data }) => parts.push(data))
        recording.addEventListener('stop', resolve)
        recording.addEventListener('error', reject)
        recording.start()
        setTimeout(stop, seconds * 1000)
        if (end.aborted) stop()
        else end.addEventListener('abort', stop)
      })
      const ending = /\/(\w+)/.exec(recording.mimeType)?.[1] ?? 'webm'
      return new File(parts, `${Date.now()}.${ending}`)
    } finally {
      release(stream)
    }
  },
})
