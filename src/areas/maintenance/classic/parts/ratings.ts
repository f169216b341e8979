import { ref } from 'vue'

/** Grows with each rating that is saved: whoever shows one asks anew. */
export const rated = ref(0)
