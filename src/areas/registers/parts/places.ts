// Places, addresses and streets come from services of their own: they get nothing of the application's, and answer without envelopes.
import { config } from '../../../core/resource'

export interface Position { lng: number, lat: number }
export interface Place extends Position { address: string }
export interface Street { value: string, text: string }

async function ask(url: string, query: Record<string, string | number>): Promise<unknown> {
  const search = new URLSearchParams(Object.entries(query).map(([name, value]) => [name, String(value)]))
  const controller = new AbortController()
  const timer = setTimeout(() => controller.abort(), 10_000)
  try {
    const reply = await fetch(`${url}${url.includes('?') ? '&' : '?'}${search}`, { signal: controller.signal })
    return reply.ok ? await reply.json() : undefined
  } catch {
    return undefined
  } finally {
    clearTimeout(timer)
  }
}

const key = config.mapKey && { key: config.mapKey }
const isPlace = (place?: Partial<Place>): place is Place => !!place?.address && Number.isFinite(place.lng) && Number.isFinite(place.lat)

/** The place that a text means within a city; nothing where there is none, null without an answer. */
export async function findPlace(city: string, address: string) {
  const reply = await ask(config.geocoder, { city, address, ...key }) as { places?: Partial<Place>[] } | undefined
  if (!reply) return null
  const [place] = reply.places ?? []
  return isPlace(place) ? place : undefined
}
/** The address of a position; nothing where it has none, or without an answer. */
export async function addressAt(city: string, { lng, lat }: Position) {
  const { address } = await ask(config.geocoder, { city, lng, lat, ...key }) as { address?: string } ?? {}
  return address
}

/** The streets of a county, by its code, after those that each one has; nothing after a failure. */
export async function streetsOf(county: string, first: Street[]): Promise<Street[] | undefined> {
  const reply = await ask(`${config.addressService}/locationservice/addr/output_address_town_array.do`, { l3: county }) as { success?: boolean, result?: [string, string][] } | undefined
  if (!reply) return
  return reply.success === true && Array.isArray(reply.result) ? [...first, ...reply.result.map(([value, text]) => ({ value: String(value), text }))] : []
}

/** Numbers that stand for a place. 0 and 0 stand for none. */
export function positionOf({ lng, lat }: { lng?: unknown, lat?: unknown }): Position | undefined {
  const position = { lng: Number(lng), lat: Number(lat) }
  return position.lng && position.lat && Math.abs(position.lat) <= 85 && Math.abs(position.lng) <= 180 ? position : undefined
}
