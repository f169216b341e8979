import { toastTip } from '../../../../core/toast'
import type { Page } from '../../../../kit/page'
import { useFormPhotos } from '../../../../kit/photos/formPhotos'

/** The photos of a form of the register. */
export const useRegisterPhotos = (page: Pick<Page, 'call' | 'open'>, fields: { bid: string, eid: string, module: string }) =>
  useFormPhotos(page, 'extPicReview', () => fields, {
    album: '从相册选取', limit: 3, full: '最多上传三张', failed: '上传失败!',
    async save(entry) {
      toastTip('上传成功！')
      return entry
    },
  })
