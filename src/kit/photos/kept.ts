// Photos that outlive a reload, and the application, until they have arrived: they lie on the phone under their user's id, for a month
// at most. Where nothing can be stored (a full phone, some private windows), they last as long as the application.
import { del, get, keys, set } from 'idb-keyval'
import type { Id } from '../../core/request'
import { currentUser, same } from '../../core/session'

const MONTH = 31 * 86_400_000
type Key = [userid: Id, record: string, at: number]

/** Keeps a record's photo as soon as it is ready. What comes back forgets it. */
export function keep(record: string, ready: Promise<Blob | undefined>) {
  const key: Key = [currentUser.value.userid!, record, Date.now()]
  const kept = ready.then(async picture => picture && set(key, await picture.arrayBuffer())).catch(() => {}) // Safari's private windows take no Blobs
  return () => kept.then(() => del(key)).catch(() => {})
}

/** The photos kept for a record, each with a way to forget it. */
export async function* keptOf(record: string) {
  try {
    for (const key of await keys<Key>()) {
      const [userid, of, at] = key
      if (Date.now() - at > MONTH) await del(key)
      const bytes = same(userid, currentUser.value.userid) && of === record && await get<ArrayBuffer>(key)
      if (bytes) yield { picture: new Blob([bytes], { type: 'image/jpeg' }), forget: () => del(key).catch(() => {}) }
    }
  } catch {
    // nothing can be stored here
  }
}
