import { isLost, type Id, type Options, type Request } from '../../core/request'
import type { Call } from '../page/page'
import { uploadImage } from './api'

/** The kind of picture and the ids of what it belongs to, in the order in which the server wants them. */
export type PictureFields = { module: string } & Record<string, Id | null | undefined>

export interface UploadOptions extends Pick<Options, 'headers' | 'timeout'>, Pick<Request<unknown>, 'changes'> {
  /** What to say when a good reply brings no entry. */
  failed?: string
}

/** Bytes a millisecond that are left for each of three pictures on a slow line. They get the time that they need there, or no try would ever succeed. */
const SLOW_LINE = 10

/** Stores one picture. Without an entry it has failed, and `msg` says why. */
export async function uploadImg(call: Call, picture: Blob | undefined, fields: PictureFields, { failed = '上传失败！', ...options }: UploadOptions = {}) {
  if (!picture) return { ok: false, lost: false, msg: failed }
  const name = `${Date.now()}.${picture.type === 'image/png' ? 'png' : 'jpeg'}`
  const form = new FormData()
  form.append(fields.module === '1600' ? 'file' : name, picture, name) // 1600: the photo of a device
  for (const [field, value] of Object.entries(fields)) form.append(field, String(value ?? ''))
  const request = uploadImage(form, options)
  const reply = await call({ ...request, timeout: request.timeout! + picture.size / SLOW_LINE }, { quiet: true })
  const entry = reply.ok ? reply.data?.[0] : undefined
  return { entry, ok: reply.ok, lost: isLost(reply), msg: entry ? '' : reply.ok ? failed : reply.msg }
}
