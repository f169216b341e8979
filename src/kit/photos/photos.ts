// The photos of a form: taken or chosen, uploaded at once, and sent with the form later.
import { onUnmounted, ref, shallowReactive, shallowRef, type Ref, type ShallowRef } from 'vue'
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
  /** Where those on their way are kept: one that fails after the form was left waits there for the next form. */
  pending?: ShallowRef<Upload[]>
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
  /** Puts a stored photo into its record at once, even when the page is gone by then. Gives it as it is kept there, or why it isn't. */
  save?: (entry: UploadEntry) => Promise<UploadEntry | string>
}

/** A photo on its way, with its own picture. One that failed stays, and goes with the next try. */
export interface Upload {
  path: string
  failed: boolean
  /** Whether it arrives. */
  send(): Promise<boolean>
  drop(): void
}

/** `fields` gives what is sent with a photo at the time. */
export function usePhotos(call: Call, fields: () => PictureFields, options: PhotoOptions = {}) {
  const {
    photos = ref([]), pending = shallowRef<Upload[]>([]), album, limit = Infinity, full = '', cancelled = '', stamp, attached, save, ...upload
  } = options
  let gone = false
  onUnmounted(() => gone = true)

  async function add() {
    if (photos.value.length + pending.value.length >= limit) return alert(full)
    const source = album ? await choose('拍照', album) : '拍照'
    const picture = source && await camera.picture(source === '拍照' ? 'camera' : 'album')
    if (picture) await follow(picture).send()
    else if (!gone) toastTip(cancelled)
  }

  /** The photo lies in the strip from now on, until it has arrived. */
  function follow(picture: Blob) {
    const path = URL.createObjectURL(picture)
    const ready = camera.small(picture).then(small => small && stamp ? stamp(small) : small)
    let sending: Promise<boolean> | undefined
    const one: Upload = shallowReactive({
      path,
      failed: false,
      send() {
        one.failed = false
        return sending ??= store(ready).then((arrived) => {
          sending = undefined
          one.failed = !arrived
          if (arrived || gone && !options.pending) one.drop()
          return arrived
        })
      },
      drop() {
        pending.value = pending.value.filter(other => other !== one)
        URL.revokeObjectURL(path)
      },
    })
    pending.value = [...pending.value, one]
    return one
  }

  /** Whether the photo arrives. A failure is told on whatever page is shown; otherwise a reply for a form that is gone changes nothing. */
  async function store(ready: Promise<Blob | undefined>) {
    const { entry, ok, lost, msg } = await uploadImg(call, await ready, fields(), upload)
    if (ok && attached) {
      if (!gone) await attached()
      return true
    }
    const kept = entry && save ? await save(entry) : entry ?? msg
    if (typeof kept !== 'string') {
      if (!gone && !photos.value.includes(kept)) photos.value = [...photos.value, kept]
      return true
    }
    if (lost && attached && !gone) {
      // It may be there all the same: then the record has more photos than before, besides others on their way.
      const before = photos.value.length + pending.value.filter(({ failed }) => !failed).length - 1
      await attached({ quiet: true })
      if (photos.value.length > before) return true
    }
    toastTip(kept && `照片${kept.startsWith('上传失败') ? '' : '上传失败：'}${kept}`)
    return false
  }

  /** Whether all photos have arrived, once none is on its way. Those that failed before are sent again. */
  async function arrived() {
    let complete = true
    while (complete && pending.value.length) complete = (await Promise.all(pending.value.map(one => one.send()))).every(Boolean)
    return complete
  }

  /** The photos, once all have arrived. None when one is lost, or the form: then there is nothing to save yet. */
  const uploaded = async () => await arrived() && !gone ? photos.value : undefined

  const remove = (index: number) => photos.value = photos.value.filter((_, at) => at !== index)

  return { photos, pending, add, remove, arrived, uploaded }
}
