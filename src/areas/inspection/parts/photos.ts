import { computed } from 'vue'
import type { Call, usePage } from '../../../kit/page'
import type { UploadEntry } from '../../../kit/photos/photo'
import { usePhotos } from '../../../kit/photos/photos'
import type { PictureFields } from '../../../kit/photos/upload'
import { addWaterMark, getFormatDate } from '../../../kit/tools'
import { keptInspection, setInspection } from './store'

/** The photos of a patrol's form, each with the time at which it was taken written on it. The page of photos can take some out. */
export function usePatrolPhotos(call: Call, open: ReturnType<typeof usePage>['open'], form: string, fields: () => PictureFields, start: UploadEntry[] = []) {
  setInspection({ name: 'photos', pa: start, of: form })
  const photos = computed({ get: () => keptInspection('photos', form) ?? [], set: pa => setInspection({ name: 'photos', pa, of: form }) })
  return {
    ...usePhotos(call, fields, { photos, stamp: picture => addWaterMark(getFormatDate(new Date()), picture) }),
    view: (index: number) => open('inspectionPicReview', { index, form, plist: photos.value }),
  }
}
