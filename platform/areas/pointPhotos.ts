// The photos of monitoring points, whatever area they belong to.
import type { UploadEntry } from '../../src/kit/photos/photo.ts'
import type { Id } from '../../src/core/request.ts'
import { deleteImage, saveImage } from '../../src/shared/api.ts'
import { answer, refuse, type Who } from '../answer.ts'
import { knownBuilding } from './buildings.ts'
import { newId, same } from '../ids.ts'
import { picture, shown } from '../pictures.ts'

const photos = new Map<string, UploadEntry[]>()
const of = (pointId: Id) => photos.get(String(pointId)) ?? []

/** An area says here which pictures its points have from the start. */
export const hangUp = (pointId: Id, ...pictures: ('panel' | 'leak' | 'corridor')[]) => photos.set(String(pointId), pictures.map(picture))
export const photosOf = (pointId: Id, who: Who) => shown(of(pointId), who)

answer(saveImage, ({ bid, pointId, file }, who) => {
  knownBuilding(bid, who)
  const [first, ...others] = file
  if (!first) refuse('请上传图片！')
  const attachId = newId()
  photos.set(String(pointId), [{ ...first, attachId }, ...others])
  return { attachId }
})
answer(deleteImage, ({ pointId, attachId }) => {
  const left = of(pointId).filter(photo => !same(photo.attachId, attachId))
  if (left.length === of(pointId).length) refuse('该照片不存在！')
  photos.set(String(pointId), left)
})
