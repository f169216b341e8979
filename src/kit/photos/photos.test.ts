import { beforeEach, expect, it, vi } from 'vitest'
import type { Reply, Request } from '../../core/request'
import { popupinfo } from '../../core/toast'
import { mounted, settled } from '../../../test/mounted'
import type { Call } from '../page/page'
import { usePhotos } from './photos'
import type { UploadEntry } from './photo'

vi.hoisted(() => {
  window.device = { camera: { picture: async () => new Blob(['photo'], { type: 'image/jpeg' }) } }
})

type Answer = (reply: Reply<UploadEntry[]>) => void
let answers: Answer[]
const call = ((_request: Request<unknown>) => new Promise(resolve => answers.push(resolve as Answer))) as Call
const stored = (path: string): Reply<UploadEntry[]> => ({ ok: true, code: 200, msg: '', data: [{ path }] })

function openForm(options = {}) {
  let form!: ReturnType<typeof usePhotos>
  const { leave } = mounted({ setup: () => (form = usePhotos(call, () => ({ module: '1300' }), options), () => null) })
  return { ...form, paths: () => form.photos.value.map(photo => photo.path), leave }
}

beforeEach(() => {
  answers = []
  popupinfo.value = { popupvisible: false, popupvalue: '' }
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

it('lets a form wait for its photos, and stops it when one is lost', async () => {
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
  answers[1]!({ ok: true, code: 200, msg: '' })
  expect(await second).toBeUndefined()
  expect(popupinfo.value.popupvalue).toBe('上传失败！')
  expect(paths()).toEqual(['a.jpg'])
  expect(pending.value).toEqual([])
})

it('drops the answer for a form that is gone', async () => {
  const { add, uploaded, paths, leave } = openForm()
  void add()
  await settled()
  const saving = uploaded()
  leave()
  answers[0]!(stored('a.jpg'))
  expect(await saving).toBeUndefined()
  expect(paths()).toEqual([])
})
