import { h } from 'vue'
import { ask } from '../ask/ask'
import type { Photo } from './photo'
import PhotoPopup from './PhotoPopup.vue'

/** Shows photos over the whole screen until a tap. */
export const viewPhotos = (photos: Photo[], first = 0) =>
  ask(answer => h(PhotoPopup, { photos, first, onClose: () => answer() }))
