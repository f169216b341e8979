// Photos that outlive a reload, and the application, until they have arrived: they lie on the phone under their user's id, for a month
// at most. Where nothing can be stored (a full phone, some private windows), they last as long as the application.
import { del, get, keys, set } from 'idb-keyval'
import { currentUser } from '../../core/session'

const MONTH = 31 * 86_400_000
type Key = [userid: string, record: string, at: number]
const keyOf = (record: string): Key => [String(currentUser.value.userid), record, Date.now()]

/** Keeps a record's photo as soon as it is ready. What comes back forgets it. */
export function keep(record: string, ready: Promise<Blob | undefined>) {
  const key = keyOf(record)
  const kept = ready.then(async picture => picture && set(key, await picture.arrayBuffer())).catch(() => {}) // Safari's private windows take no Blobs
  return () => kept.then(() => del(key)).catch(() => {})
}

/** The photos kept for a record, each with a way to forget it. */
export async function* keptOf(record: string) {
  const [userid, , now] = keyOf(record)
  try {
    for (const key of await keys<Key>()) {
      if (now - key[2] > MONTH) await del(key)
      const bytes = key[0] === userid && key[1] === record && await get<ArrayBuffer>(key)
      if (bytes) yield { picture: new Blob([bytes], { type: 'image/jpeg' }), forget: () => del(key).catch(() => {}) }
    }
  } catch {
    // nothing can be stored here
  }
}
