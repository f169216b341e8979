// Two people may have the same record open: what one of them didn't change is as the other one has stored it since.
type Fields = Record<string, unknown>

/** 7 and "7" are the same. */
const text = (value: unknown) => JSON.stringify(value, (_, part) => typeof part === 'number' ? String(part) : part)
const alike = (a: unknown, b: unknown) => text(a) === text(b)
const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null

/** Entries have no number of their own: people are known by their names, equipment by its kind. */
const nameOf = ({ name, type }: Fields) => String(name || type)
function mergedLists(mine: Fields[], before: Fields[], now: Fields[]) {
  const find = (list: Fields[], entry: Fields) => list.find(other => nameOf(other) === nameOf(entry))
  const kept = mine.flatMap((entry) => {
    const [old, current] = [find(before, entry), find(now, entry)]
    if (old && current) return [merge(entry, old, current) as Fields]
    return alike(entry, old) ? [] : [entry]
  })
  return [...kept, ...now.filter(entry => !find(mine, entry) && !find(before, entry))]
}

function merge(mine: unknown, before: unknown, now: unknown): unknown {
  if (alike(mine, before)) return now
  if (alike(now, before)) return mine
  if (Array.isArray(mine) && Array.isArray(before) && Array.isArray(now)) return mergedLists(mine, before, now)
  if (isRecord(mine) && isRecord(before) && isRecord(now)) return Object.fromEntries(Object.keys({ ...now, ...mine }).map(name => [name, merge(mine[name], before[name], now[name])]))
  return mine
}
/** `before` is what the form began with, `now` what is stored by now. */
export const merged = <Value>(mine: Value, before: Value, now: Value) => merge(mine, before, now) as Value
