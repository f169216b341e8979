import { ref } from 'vue'

/**
 * Counts what this phone changes of what a building's card sums up: its fires, faults, hidden dangers, patrols and
 * maintenance. Whoever changes one says `summaryChanges.value++`.
 */
export const summaryChanges = ref(0)
