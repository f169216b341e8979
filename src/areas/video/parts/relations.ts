import { ref } from 'vue'

/** Grows when points were related to a camera. */
export const refres_count = ref(0)
