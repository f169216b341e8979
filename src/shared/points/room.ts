/** How many of its latest records a device's page shows. */
export const ROOM = 5
