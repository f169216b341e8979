import type { usePage } from '../../../../kit/page'
import { usePhotos } from '../../../../kit/photos/photos'
import { toastTip } from '../../../../core/toast'
import { useHanded } from './register'

/** The photos of a form of the register. Its photo page takes some out again. */
export function useRegisterPhotos({ call, open }: Pick<ReturnType<typeof usePage>, 'call' | 'open'>, form: string, fields: { bid: string, eid: string, module: string }) {
  const { value: photos, hand } = useHanded('photos', form, [])
  const { pending, add, uploaded } = usePhotos(call, () => fields, {
    photos, album: '从相册选取', limit: 3, full: '最多上传三张', failed: '上传失败!',
    async save(entry) {
      toastTip('上传成功！')
      return entry
    },
  })
  function gotoDetail(index: number) {
    hand()
    return open('extPicReview', { index, bid: fields.bid, form })
  }
  return { photos, pending, add, uploaded, gotoDetail }
}
