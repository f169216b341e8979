/** So many of its last records does the page of a device show. */
export const ROOM = 5
