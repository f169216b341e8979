import type { Who } from './answer.ts'
import { MINUTE } from './time.ts'

/** What comes again within this time, as after a lost answer, counts once. */
export const AGAIN = 5 * MINUTE
const made = new WeakMap<object, { by: string, at: number }>()

/** Makes a record, unless the same person sent the same before and what came of it is still among the records: then the answer got lost. */
export function madeOnce<One extends object>(records: One[], input: unknown, { person, team }: Who, make: () => One): One {
  const by = JSON.stringify([person.userid, team?.orgCode, input])
  const before = records.find((record) => {
    const origin = made.get(record)
    return origin?.by === by && Date.now() - origin.at < AGAIN
  })
  if (before) return before
  const record = make()
  made.set(record, { by, at: Date.now() })
  return record
}
