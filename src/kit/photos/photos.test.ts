import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import type { Camera } from '../../device/camera'
import type { Reply, Request } from '../../core/request'
import { popupinfo } from '../../core/toast'
import { mounted, settled } from '../../../test/mounted'
import type { Call } from '../page/page'
import { usePhotos } from './photos'
import type { UploadEntry } from './photo'
import PhotoStrip from './PhotoStrip.vue'

vi.hoisted(() => {
  window.device = { camera: { small: async (picture: Blob) => picture, picture: async () => new Blob(['photo'], { type: 'image/jpeg' }) } }
})

type Answer = (reply: Reply<UploadEntry[]>) => void
let answers: Answer[]
const call = ((_request: Request<unknown>) => new Promise(resolve => answers.push(resolve as Answer))) as Call
const stored = (path: string): Reply<UploadEntry[]> => ({ ok: true, code: 200, msg: '', data: [{ path }] })

function openForm(options = {}, module = '1300') {
  let form!: ReturnType<typeof usePhotos>
  const { leave } = mounted({ setup: () => (form = usePhotos(call, () => ({ module }), options), () => null) })
  return { ...form, paths: () => form.photos.value.map(photo => photo.path), leave }
}

beforeEach(() => {
  answers = []
  popupinfo.value = { popupvisible: false, popupvalue: '' }
})

it('opens the camera once for a double tap', () => {
  const add = vi.fn()
  const { box, leave } = mounted(PhotoStrip, { photos: [], onAdd: add })
  for (let taps = 0; taps < 2; taps++) box.querySelector<HTMLElement>('.add')!.click()
  expect(add).toHaveBeenCalledOnce()
  leave()
})

it('counts photos on their way towards the limit', async () => {
  const { add } = openForm({ limit: 2, full: '最多上传两张!' })
  for (let taps = 0; taps < 3; taps++) {
    void add()
    await settled()
  }
  expect(answers).toHaveLength(2)
  await vi.waitFor(() => expect(document.body.textContent).toContain('最多上传两张!'), { timeout: 10_000 }) // the box comes with a file of its own
})

it('lets a form wait for its photos; one that failed stops it, stays, and goes with the next try', async () => {
  const { add, uploaded, paths, pending } = openForm()
  void add()
  await settled()
  const saved = vi.fn()
  const first = uploaded().then(saved)
  await settled()
  expect(saved).not.toHaveBeenCalled()
  answers[0]!(stored('a.jpg'))
  await first
  expect(saved).toHaveBeenCalledWith([{ path: 'a.jpg' }])

  void add()
  await settled()
  const second = uploaded()
  answers[1]!({ ok: false, code: 0, msg: '连接超时，请稍后再试！' })
  expect(await second).toBeUndefined()
  expect(popupinfo.value.popupvalue).toBe('照片上传失败：连接超时，请稍后再试！')
  expect(pending.value).toMatchObject([{ state: 'failed' }])

  const third = uploaded()
  await settled()
  expect(pending.value[0]!.state).toBeUndefined()
  answers[2]!(stored('b.jpg'))
  expect(await third).toEqual([{ path: 'a.jpg' }, { path: 'b.jpg' }])
  expect(paths()).toEqual(['a.jpg', 'b.jpg'])
  expect(pending.value).toEqual([])
})

it('shows a photo from its choice on, and tells a failure although the form is gone', async () => {
  let ready!: (picture?: Blob) => void
  vi.spyOn(window.device!.camera as Camera, 'small').mockReturnValueOnce(new Promise(resolve => ready = resolve))
  const { add, uploaded, pending, paths, leave } = openForm()
  void add()
  await settled()
  expect(pending.value).toHaveLength(1)
  const saving = uploaded()
  leave()
  ready(new Blob(['small']))
  await settled()
  answers[0]!({ ok: true, code: 200, msg: '' })
  expect(await saving).toBeUndefined()
  expect(popupinfo.value.popupvalue).toBe('照片上传失败，内容未保存！')
  expect(paths()).toEqual([])
})

it.each([
  ['is in its record all the same', 1, true, ''],
  ['isn\'t there', 0, false, '照片上传失败：服务连接出错，请稍后再试！'],
])('the answer to a photo got lost, and it %s', async (_, there, outcome, said) => {
  const photos = ref<UploadEntry[]>([])
  const { add, arrived } = openForm({ photos, attached: async () => photos.value = Array.from({ length: there }, () => ({ path: 'a.jpg' })) })
  void add()
  await settled()
  const all = arrived()
  answers[0]!({ ok: false, code: 0, msg: '服务连接出错，请稍后再试！' })
  expect(await all).toBe(outcome)
  expect(popupinfo.value.popupvalue).toBe(said)
})

it('keeps a photo with its record until that shows it, although the page was left and the record doesn\'t load', async () => {
  const photos = ref<UploadEntry[]>([])
  const open = () => openForm({ photos, attached: async () => {} }, '900')
  const { add, leave } = open()
  void add()
  await settled()
  leave()
  const { arrived, pending } = open()
  const all = arrived()
  answers[0]!(stored('a.jpg'))
  expect(await all).toBe(true)
  expect(pending.value).toMatchObject([{ state: 'stored' }])
  photos.value = [{ path: 'a.jpg' }]
  await settled()
  expect(pending.value).toEqual([])
})

it('a save that waits for its photos goes out although its form was left', async () => {
  const { add, uploaded, leave } = openForm()
  void add()
  await settled()
  const saving = uploaded()
  leave()
  answers[0]!(stored('a.jpg'))
  expect(await saving).toEqual([{ path: 'a.jpg' }])
})
