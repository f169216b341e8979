import { get, type Id } from '../../core/request'

/** A team as somebody sees it who isn't in it. */
export interface TeamInfo {
  orgCode: Id
  orgid?: Id
  orgName: string
  wholeAddress?: string
  /** Its first administrator. */
  userid?: Id
  userName?: string
  phone?: string
  manager?: { userName?: string, phone?: string }[]
}

/** Finds a team by its number. */
export const findByCode = get<{ findCode: string }, TeamInfo>('/platform/center/org/organ')
