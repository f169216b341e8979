import type { Id } from '../../../core/request'
import type { Page } from '../../../kit/page'
import { useFormPhotos } from '../../../kit/photos/formPhotos'
import type { UploadEntry } from '../../../kit/photos/photo'
import { addWaterMark, getFormatDate } from '../../../kit/tools'

/** The photos of a patrol's form, each with the time at which it was taken written on it. */
export const usePatrolPhotos = (page: Pick<Page, 'call' | 'open'>, fields: { bid?: Id, module: string }, start: UploadEntry[] = []) =>
  useFormPhotos(page, 'inspectionPicReview', () => fields, { stamp: picture => addWaterMark(getFormatDate(new Date()), picture) }, start)
