import { h } from 'vue'
import { confirm } from '../../core/box'
import { ask } from '../ask/ask'
import type { Photo } from './photo'
import PhotoPopup from './PhotoPopup.vue'

/** Shows photos over the whole screen until a tap. With a question before it, one can be deleted: the answer is its place then. */
export const viewPhotos = (photos: Photo[], first = 0, question = '') =>
  ask<number>(answer => h(PhotoPopup, {
    photos, first, onClose: () => answer(), onRemove: question ? async (index: number) => await confirm(question) && answer(index) : undefined,
  }))

/** The same for the pages of a document, on white. */
export const viewPages = (pages: Photo[], first: number) => ask(answer => h(PhotoPopup, { photos: pages, first, white: true, onClose: () => answer() }))
