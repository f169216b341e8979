import { computed, type Ref } from 'vue'
import type { Id } from '../../../../core/request'
import { redraw } from '../../../../device/redraw'
import type { Call } from '../../../../kit/page/page'
import type { UploadEntry } from '../../../../kit/photos/photo'
import { usePhotos } from '../../../../kit/photos/photos'
import { getFormatDate } from '../../../../kit/tools'
import type { OptionPhoto } from '../api'

/** The time in red, a little below the middle: it can be read on a dark pump as on a white wall. */
const stamp = (picture: Blob) => redraw(picture, { paint(context, width, height) {
  Object.assign(context, { font: `${width / 25}px Microsoft JhengHei, sans-serif`, fillStyle: 'rgba(252,0,0,0.8)', textAlign: 'left', textBaseline: 'middle' })
  context.fillText(getFormatDate(new Date()), width / 2, height * 4 / 5)
} })
/** A new photo goes out under other names than it came in; stored ones go back as they came. */
const asKept = ({ path, flowNum, type, size, downName }: OptionPhoto): OptionPhoto => ({ url: path, flowNum, moduleTag: 0, type, size, downName })

/** The photos of an option, in the `pictures` of its result; `of` is their name on the way. */
export function useOptionPhotos(call: Call, bid: Id, of: string, pictures: Ref<OptionPhoto[]>) {
  const photos = computed({
    get: () => pictures.value as UploadEntry[],
    set: (list: OptionPhoto[]) => pictures.value = list.map(photo => pictures.value.includes(photo) ? photo : asKept(photo)),
  })
  return usePhotos(call, () => ({ bid, module: '300' }), { photos, of, limit: 3, full: '最多上传三张!', stamp, cancelled: '上传失败' })
}
