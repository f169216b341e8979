// The report being written, of a fault or a hidden danger: what its choosers leave for it.
import { reactive } from 'vue'
import type { Id } from '../../../core/request'

/** Who is to deal with something, or has done so, for one of the building's teams. */
export interface Handler { userid: Id, userName: string, phone: string, orgCode: Id, orgid: Id }
/** `bid` is -1 while none is chosen. */
interface ChosenBuilding { bid: Id, buildingName: string }

export const report = reactive({
  building: { bid: -1, buildingName: '' } as ChosenBuilding,
  handler: undefined as Handler | undefined,
})

/** A new report holds nothing of the one before. */
export const beginReport = (building: ChosenBuilding) => Object.assign(report, { building, handler: undefined })
