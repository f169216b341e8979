// The photos of a form: taken or chosen, uploaded at once, and sent with the form later.
import { onUnmounted, ref, shallowRef, type Ref } from 'vue'
import { camera } from '../../device/camera'
import { alert } from '../../core/box'
import { toastTip } from '../../core/toast'
import { choose } from '../ask/ask'
import type { Call } from '../page/page'
import type { UploadEntry } from './photo'
import { uploadImg, type PictureFields, type UploadOptions } from './upload'

interface PhotoOptions extends UploadOptions {
  /** Where the photos are kept, if not with the form. */
  photos?: Ref<UploadEntry[]>
  /** The name of the album as a source; without it the camera opens at once. */
  album?: '从相册选取' | '从相册添加'
  limit?: number
  /** What to say at the limit. */
  full?: string
  /** What to say when no picture came of it; nothing as a rule. */
  cancelled?: string
  /** Writes on a new photo, such as its time. */
  stamp?: (picture: Blob) => Promise<Blob | undefined>
  /** The platform adds each photo to its record by itself; this loads that again: quietly where the answer got lost, and the photo may be there or not. */
  attached?: (options?: { quiet: boolean }) => Promise<unknown>
  /** Puts a stored photo into its record at once, even when the page is gone by then. Without an answer it isn't in there. */
  save?: (entry: UploadEntry) => Promise<UploadEntry | undefined>
}

/** A photo on its way, with its own picture. */
interface Upload { path: string, succeeded: Promise<boolean> }

/** `fields` gives what is sent with a photo at the time. */
export function usePhotos(call: Call, fields: () => PictureFields, options: PhotoOptions = {}) {
  const { photos = ref([]), album, limit = Infinity, full = '', cancelled = '', stamp, attached, save, ...upload } = options
  const pending = shallowRef<Upload[]>([])
  let gone = false
  onUnmounted(() => gone = true)

  async function add() {
    if (photos.value.length + pending.value.length >= limit) return alert(full)
    const source = album ? await choose('拍照', album) : '拍照'
    const picture = source && await camera.picture(source === '拍照' ? 'camera' : 'album')
    if (gone) return
    if (!picture) return toastTip(cancelled)
    const path = URL.createObjectURL(picture)
    const running = { path, succeeded: send(picture) }
    pending.value = [...pending.value, running]
    await running.succeeded
    pending.value = pending.value.filter(other => other !== running)
    URL.revokeObjectURL(path)
  }

  /** A reply for a form that is gone changes nothing. */
  async function send(picture: Blob) {
    const stamped = stamp ? await stamp(picture) : picture
    const { entry: stored, ok, lost, msg } = await uploadImg(call, stamped, fields(), upload)
    const entry = stored && save ? await save(stored) : stored
    if (gone) return false
    if (ok && attached) await attached()
    else if (entry) photos.value = [...photos.value, entry]
    else toastTip(msg)
    if (lost) await attached?.({ quiet: true })
    return ok && !!(attached || entry)
  }

  /** The photos, once those on their way have arrived. None when one is lost, or the form: then there is nothing to save yet. */
  async function uploaded() {
    let complete = true
    while (pending.value.length) {
      const outcomes = await Promise.all(pending.value.map(running => running.succeeded))
      complete &&= outcomes.every(Boolean)
    }
    return complete && !gone ? photos.value : undefined
  }

  const remove = (index: number) => photos.value = photos.value.filter((_, at) => at !== index)

  return { photos, pending, add, remove, uploaded }
}
