import { ref } from 'vue'

/** Unread messages in the current team, as the message tab shows them. Whoever loads the count writes it. */
export const noticenum = ref(0)
