// The photos of a form that has a page of its own for them: `PhotoPage.vue` shows them there and takes some out.
import type { open, RouteName } from '../../core/navigation'
import { defineModule } from '../../core/store'
import type { Call } from '../page/page'
import type { UploadEntry } from './photo'
import { usePhotos } from './photos'

const { set, kept, useHanded } = defineModule(() => ({ photos: [] as UploadEntry[] }))
let forms = 0

/** Those that a form has left for its page. A reload takes the form away, and they can't be taken out any more. */
export const photosOf = (form: string) => form ? kept('photos', form) : undefined
export const takeOut = (form: string, photo: UploadEntry) => set({ name: 'photos', pa: photosOf(form)!.filter(other => other !== photo), of: form })

/** As `usePhotos`; `view` opens `page`. */
export function useFormPhotos(
  { call, open: go }: { call: Call, open: (...to: Parameters<typeof open>) => Promise<unknown> }, page: RouteName,
  fields: Parameters<typeof usePhotos>[1], options: Parameters<typeof usePhotos>[2] = {}, start: UploadEntry[] = [],
) {
  const form = `${page} ${performance.timeOrigin} ${++forms}`
  const { value: photos, hand } = useHanded('photos', form, start)
  return {
    ...usePhotos(call, fields, { ...options, photos }),
    view(index: number) {
      hand()
      return go(page, { index, form, plist: photos.value })
    },
  }
}
