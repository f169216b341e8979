// The photos of a form: taken or chosen, uploaded at once, and sent with the form later.
import { onUnmounted, ref, shallowReactive, shallowRef, watch, type Ref, type ShallowRef } from 'vue'
import { camera } from '../../device/camera'
import { alert } from '../../core/box'
import { onClear } from '../../core/session'
import { toastTip } from '../../core/toast'
import { choose } from '../ask/ask'
import type { Call } from '../page/page'
import type { UploadEntry } from './photo'
import { uploadImg, type PictureFields, type UploadOptions } from './upload'

interface PhotoOptions extends UploadOptions {
  /** Where the photos are kept, if not with the form. */
  photos?: Ref<UploadEntry[]>
  /** Whose they are, where that outlives its page: those on their way are there when it is opened again. */
  of?: string
  /** The name of the album as a source; without it the camera opens at once. */
  album?: '从相册选取' | '从相册添加'
  limit?: number
  /** What to say at the limit. */
  full?: string
  /** What to say when no picture came of it; nothing as a rule. */
  cancelled?: string
  /** Writes on a new photo, such as its time. */
  stamp?: (picture: Blob) => Promise<Blob | undefined>
  /** The platform adds each photo to its record by itself; this loads that again, quietly. Where the answer got lost, the photo may be there or not. */
  attached?: (arrived: boolean) => Promise<unknown>
  /** Puts a stored photo into its record at once, even when the page is gone by then. Gives it as it is kept there, or why it isn't. */
  save?: (entry: UploadEntry) => Promise<UploadEntry | string>
}

/** A photo on its way, with its own picture. One that failed stays, and goes with the next try. */
export interface Upload {
  path: string
  failed: boolean
  /** The platform has it; it stays until its record shows it. */
  stored: boolean
  /** Whether it arrives. */
  send(): Promise<boolean>
  drop(): void
}

/** The photos on their way to each record, whether its page is open or not. */
const onTheirWay = new Map<string, ShallowRef<Upload[]>>()
onClear(() => onTheirWay.clear())
function pendingOf(record: string) {
  const pending = onTheirWay.get(record) ?? shallowRef([])
  onTheirWay.set(record, pending)
  return pending
}

/** `fields` gives what is sent with a photo at the time. */
export function usePhotos(call: Call, fields: () => PictureFields, options: PhotoOptions = {}) {
  const { photos = ref([]), album, limit = Infinity, full = '', cancelled = '', stamp, attached, save, of = attached && Object.values(fields()).join(), ...upload } = options
  const pending = of ? pendingOf(of) : shallowRef<Upload[]>([])
  let gone = false
  /** A save waits for the photos. */
  let saving = false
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
      stored: false,
      send() {
        one.failed = false
        return sending ??= store(one, ready).then((arrived) => {
          sending = undefined
          one.failed = !arrived
          if (arrived && !one.stored || gone && !of) one.drop()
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
  async function store(one: Upload, ready: Promise<Blob | undefined>) {
    const { entry, ok, lost, msg } = await uploadImg(call, await ready, fields(), upload)
    if (ok && attached) {
      one.stored = true
      if (!gone) await attached(true)
      return true
    }
    const kept = entry && save ? await save(entry) : entry ?? msg
    if (typeof kept !== 'string') {
      if ((!gone || saving) && !photos.value.includes(kept)) photos.value = [...photos.value, kept]
      return true
    }
    if (lost && attached) {
      // It may be there all the same: then the record has more photos than before, besides others on their way.
      const before = photos.value.length + pending.value.filter(({ failed }) => !failed).length - 1
      await attached(false)
      if (photos.value.length > before) return true
    }
    toastTip(kept && `照片${kept.startsWith('上传失败') ? '' : '上传失败：'}${kept}`)
    return false
  }

  if (attached) watch(photos, () => pending.value.filter(one => one.stored).forEach(one => one.drop()))

  const missing = () => pending.value.filter(one => !one.stored)
  /** Whether all photos have arrived, once none is on its way. Those that failed before are sent again. */
  async function arrived() {
    let complete = true
    while (complete && missing().length) complete = (await Promise.all(missing().map(one => one.send()))).every(Boolean)
    return complete
  }

  /** The photos, once all have arrived: the save goes out although its form was left meanwhile. None when one is lost; then there is nothing to save yet. */
  async function uploaded() {
    saving = true
    const complete = await arrived()
    saving = false
    if (complete) return photos.value
    if (gone) toastTip('照片上传失败，内容未保存！')
  }

  const remove = (index: number) => photos.value = photos.value.filter((_, at) => at !== index)

  return { photos, pending, add, remove, arrived, uploaded }
}
