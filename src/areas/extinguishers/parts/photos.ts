import type { Id } from '../../../core/request'
import { toastTip } from '../../../core/toast'
import type { Call } from '../../../kit/page/page'
import { usePhotos } from '../../../kit/photos/photos'

/** The photos of an extinguisher, or of its check. A new one goes out with the fields that the platform files. */
export function useDevicePhotos(call: Call, bid: () => Id | undefined) {
  return usePhotos(call, () => ({ bid: bid(), eid: '', module: '700' }), {
    album: '从相册添加',
    limit: 3,
    full: '最多上传三张!',
    failed: '上传失败!',
    async save({ path, type, size, downName }) {
      toastTip('上传成功！')
      return { path, type, size: Math.ceil(Number(size)), downName }
    },
  })
}
