import { defineModule } from './module'
import type { UploadEntry } from '../../kit/photos/photo'

export const { state: extinguisher, set: setExtinguisher, kept: keptExtinguisher } = defineModule(() => ({
  /** The photos of the monthly check, of a new extinguisher and of one being edited. */
  monthlyPicArray: [] as UploadEntry[],
  addPicArray: [] as UploadEntry[],
  editPicArray: [] as UploadEntry[],
  /** The detail shows its basic data or its monthly checks. */
  detailTabTag: 'tab0' as 'tab0' | 'tab1',
}))
