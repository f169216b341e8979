// What other areas show of an area's records. Its `api.ts` names them in the `changes` of a call.

/** A building's card sums up its fires, faults, hidden dangers, patrols and maintenance, and its score. */
export const buildingCards = { path: '/platform/building/base/card/list' }
/** The team's buildings, each with its score. */
export const buildingRows = { path: '/platform/building/base/build/list' }
/** A message of a maintenance job leads to where the job stands. */
export const maintenanceMessages = { path: '/platform/msg/wbMsgList' }
/** Messages of faults and hidden dangers say how these stand. */
export const faultMessages = { path: '/platform/msg/up/faultMsgs' }
export const riskMessages = { path: '/platform/msg/up/riskMsgs' }

/** Fires are decided in several areas: those that wait, how many they are, and those that were decided. */
export const waitingFires = { path: '/platform/fire/list/untreated' }
export const fireCount = { path: '/platform/fire/sta/untreatedNumber' }
export const decidedFires = { path: '/platform/fire/list/processed' }

/** The points whose pages have a photo. */
export const waterPoint = { path: '/platform/water/base/device/detail' }
export const pressurePoint = { path: '/platform/draught/fun/press/detail' }
