import { toastTip } from '../../core/toast'
import type { Call } from '../page/page'
import { dataURLtoBlob } from '../photos/photo'
import { uploadImg } from '../photos/upload'

/** Stores what `SignPad.vue` gave. Its path goes out with the page's own call, in the same action; without one nothing does. */
export async function storeSignature(call: Call, picture: string) {
  const { entry, msg } = await uploadImg(call, dataURLtoBlob(picture), { module: '700' }, { failed: '上传失败!' })
  toastTip(entry ? '签名成功！' : msg)
  return entry?.path
}
