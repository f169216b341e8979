// A recording goes out by itself: its answer may come without a code.
import { SERVERROOT } from '../../../core/resource'
import { currentOrg, currentUser, headersOf, same } from '../../../core/session'
import { uploadVoice, type Understood } from './api'

const PATIENCE = 60_000

/** What the platform has understood; nothing when it failed or took too long. */
export async function sendRecording(file: File, left: AbortSignal) {
  const form = new FormData()
  form.append('file', new File([file], file.name, { type: 'multipart/form-data' }))
  form.append('userid', String(currentUser.value.userid ?? ''))
  form.append('username', currentUser.value.userName ?? '')
  form.append('ocode', String(currentOrg.value))
  const stop = new AbortController()
  const timer = setTimeout(() => stop.abort(), PATIENCE)
  left.addEventListener('abort', () => stop.abort())
  try {
    const response = await fetch(SERVERROOT + uploadVoice.path, { method: 'POST', body: form, headers: headersOf(), signal: stop.signal })
    if (response.status !== 200) return
    const { code = 200, data } = await response.json() as { code?: string | number, data?: Understood }
    return same(code, 200) && data && typeof data === 'object' ? data : undefined
  } catch {
    return undefined
  } finally {
    clearTimeout(timer)
  }
}
