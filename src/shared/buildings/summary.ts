// What other areas show of an area's records. Its `api.ts` names them in the `changes` of a call.

/** A building's card sums up its fires, faults, hidden dangers, patrols and maintenance, and its score. */
export const buildingCards = { path: '/platform/building/base/card/list' }
/** The team's buildings, each with its score. */
export const buildingRows = { path: '/platform/building/base/build/list' }
/** A message of a maintenance job leads to where the job stands. */
export const maintenanceMessages = { path: '/platform/msg/wbMsgList' }
