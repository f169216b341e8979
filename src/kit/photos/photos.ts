// The photos of a form: taken or chosen, uploaded at once, and sent with the form later.
import { onUnmounted, ref, shallowReactive, shallowRef, watch, type Ref, type ShallowRef } from 'vue'
import { camera } from '../../device/camera'
import { alert } from '../../core/box'
import { onClear } from '../../core/session'
import { toastTip } from '../../core/toast'
import { choose } from '../ask/ask'
import type { Call } from '../page/page'
import { keep, keptOf } from './kept'
import type { UploadEntry } from './photo'
import { uploadImg, type PictureFields, type UploadOptions } from './upload'

interface PhotoOptions extends UploadOptions {
  /** Where the photos are kept, if not with the form. */
  photos?: Ref<UploadEntry[]>
  /**
   * Whose they are, where that outlives its page: those on their way are there when it is opened again. Those `attached`
   * belong to what their fields name.
   */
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

/** A photo on its way, with its own picture. */
export interface Upload {
  path: string
  /** One that failed stays, and goes with the next try. One that the platform has stays until its record shows it. */
  state?: 'failed' | 'stored'
  /** Whether it arrives. */
  send(): Promise<boolean>
  drop(): void
}

/** The photos on their way to each record, whether its page is open or not. */
const onTheirWay = new Map<string, ShallowRef<Upload[]>>()
onClear(() => onTheirWay.clear())
/** Over once those kept over a reload are among them, too. */
let restored: Promise<unknown> | undefined
function uploadsOf(record: string) {
  const uploads = onTheirWay.get(record) ?? shallowRef([])
  onTheirWay.set(record, uploads)
  return uploads
}

/** Whether all photos have arrived, once none is on its way. Those that failed before are sent again. */
async function allArrived(uploads: () => Upload[]) {
  for (;;) {
    const missing = uploads().filter(({ state }) => state !== 'stored')
    if (!missing.length) return true
    if ((await Promise.all(missing.map(one => one.send()))).includes(false)) return false
  }
}
/** The same for all records whose names begin so. */
export async function photosArrived(records: string) {
  await Promise.race([restored, new Promise(over => setTimeout(over, 3000))]) // a phone whose store hangs saves all the same
  return allArrived(() => [...onTheirWay].flatMap(([record, uploads]) => record.startsWith(records) ? uploads.value : []))
}

/** `fields` gives what is sent with a photo at the time. */
export function usePhotos(call: Call, fields: () => PictureFields, options: PhotoOptions = {}) {
  const {
    photos = ref([]), album, limit = Infinity, full = '', cancelled = '', stamp, attached, save,
    of = attached && Object.values(fields()).join(), ...upload
  } = options
  /** Whose photos outlive a reload, too: not those that go into their record at once, since it may have them by then. */
  const lasting = attached || save ? undefined : of
  if (lasting && !onTheirWay.has(lasting)) restored = Promise.all([restored, restore(lasting)])
  const pending = of ? uploadsOf(of) : shallowRef<Upload[]>([])
  let gone = false
  onUnmounted(() => gone = true)

  async function add() {
    if (photos.value.length + pending.value.length >= limit) return alert(full)
    const source = album ? await choose('拍照', album) : '拍照'
    const picture = source && await camera.picture(source === '拍照' ? 'camera' : 'album')
    if (!picture) return toastTip(cancelled)
    const ready = camera.small(picture).then(small => small && stamp ? stamp(small) : small)
    await follow(picture, ready, lasting ? keep(lasting, ready) : undefined).send()
  }
  async function restore(record: string) {
    for await (const { picture, forget } of keptOf(record)) follow(picture, picture, forget).state = 'failed'
  }

  /** The photo lies in the strip from now on, until it has arrived. */
  function follow(picture: Blob, ready: Blob | Promise<Blob | undefined>, forget?: () => unknown) {
    const path = URL.createObjectURL(picture)
    let sending: Promise<boolean> | undefined
    const one: Upload = shallowReactive({
      path,
      send: () => sending ??= deliver().finally(() => sending = undefined),
      drop() {
        pending.value = pending.value.filter(other => other !== one)
        URL.revokeObjectURL(path)
        forget?.()
      },
    })
    async function deliver() {
      one.state = undefined
      const fault = await store(one, await ready)
      if (fault === undefined) {
        if (!one.state) one.drop()
        return true
      }
      toastTip(fault && `照片${fault.startsWith('上传失败') ? '' : '上传失败：'}${fault}`)
      one.state = 'failed'
      if (gone && !of) one.drop()
      return false
    }
    pending.value = [...pending.value, one]
    return one
  }

  /** Puts a photo where it belongs, although its page may be gone by then. Gives why it isn't there. */
  async function store(one: Upload, picture?: Blob) {
    const { entry, ok, lost, msg } = await uploadImg(call, picture, fields(), upload)
    if (attached) {
      if (ok) one.state = 'stored'
      else if (!lost) return msg
      const before = photos.value.length + pending.value.filter(({ state }) => state !== 'failed').length - 1 // as if all others were there
      await attached(ok)
      return ok || photos.value.length > before ? undefined : msg
    }
    const kept = entry && save ? await save(entry) : entry ?? msg
    if (typeof kept === 'string') return kept
    if (!photos.value.includes(kept)) photos.value = [...photos.value, kept]
  }
  if (attached) watch(photos, () => pending.value.filter(({ state }) => state === 'stored').forEach(one => one.drop()))

  const arrived = () => allArrived(() => pending.value)
  /** The photos, once all have arrived: a save goes out although its form was left meanwhile. None when one is lost; then there is nothing to save yet. */
  async function uploaded() {
    if (await arrived()) return photos.value
    if (gone) toastTip('照片上传失败，内容未保存！')
  }

  const remove = (index: number) => photos.value = photos.value.filter((_, at) => at !== index)

  return { photos, pending, add, remove, arrived, uploaded }
}
