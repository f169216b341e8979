// The place picked on a map, on its way to the form that asked for it. It lies on the phone, so that it survives a reload.
import type { Place } from './places'

const KEY = 'LocationPick'

export const leavePick = ({ address, lat, lng }: Place) => localStorage.setItem(KEY, JSON.stringify({ address, lat, lng }))
/** What a form finds when it opens or is shown again; it finds it once. */
export function takePick(): Place | undefined {
  const pick = JSON.parse(localStorage.getItem(KEY) ?? 'null') as Place | null
  localStorage.setItem(KEY, 'null')
  return pick ?? undefined
}
