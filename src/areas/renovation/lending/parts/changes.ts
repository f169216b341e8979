import { ref } from 'vue'

/** Counts the orders changed here. */
export const changes = ref(0)
