// A small town on the map around each place where maps open: streets that cross, with house numbers along them. Tiles are drawn, places found,
// and the streets of a county listed, as the outside services do it.
import { Hono } from 'hono'
import { escaped } from './framed.ts'

interface Position { lng: number, lat: number }
const CITY = '上海市'
/** The river: west of it lies one district, east of it the other. */
const RIVER = 121.5021
const BLOCK = { lng: .0016, lat: .0014 }
/** Numbers count up by two to the east and to the north, ten houses a block. */
const HOUSES = 20

interface Town {
  center: Position
  /** From south to north; the fifth one runs through the centre. */
  alongs: string[]
  /** From west to east, likewise. */
  acrosses: string[]
}
const main: Town = {
  center: { lng: 121.49972, lat: 31.23969 },
  alongs: ['科创路', '学府路', '长乐路', '体育场路', '创新大道', '星河街', '云栖路', '图书馆路', '滨江大道'],
  acrosses: ['园区一路', '园区二路', '医院路', '城东街', '数据谷路', '人才街', '酒店街', '管廊路', '广场路'],
}
export const { alongs, acrosses } = main
/** Where a team that has no station yet looks for one. */
const other: Town = {
  center: { lng: 121.484115, lat: 31.252033 },
  alongs: ['桃源路', '杏林路', '柳岸路', '松涛路', '和风大道', '梧桐街', '竹园路', '荷塘路', '枫林路'],
  acrosses: ['书院路', '钟楼路', '戏台街', '茶亭路', '码头路', '粮仓街', '灯塔路', '磨坊路', '花市路'],
}
const towns = [main, other]
const streets = towns.flatMap(({ alongs, acrosses }) => [...alongs, ...acrosses])
const middle = 4

/** A house of a street. */
export function houseAt(street: string, number: number): Position | undefined {
  const offset = number / HOUSES - middle
  for (const { center, alongs, acrosses } of towns) {
    const [along, across] = [alongs.indexOf(street), acrosses.indexOf(street)]
    if (along >= 0) return { lng: center.lng + offset * BLOCK.lng, lat: center.lat + (along - middle) * BLOCK.lat }
    if (across >= 0) return { lng: center.lng + (across - middle) * BLOCK.lng, lat: center.lat + offset * BLOCK.lat }
  }
}
const districtAt = ({ lng }: Position) => lng < RIVER ? '黄浦区' : '浦东新区'

/** The address of a position: the next street of its town, and a number on it. */
function addressAt(position: Position) {
  for (const { center, alongs, acrosses } of towns) {
    const x = (position.lng - center.lng) / BLOCK.lng + middle
    const y = (position.lat - center.lat) / BLOCK.lat + middle
    const [column, row] = [Math.round(x), Math.round(y)]
    const [across, along] = [acrosses[column], alongs[row]]
    if (!across || !along) continue
    const onAlong = Math.abs(y - row) < Math.abs(x - column)
    return `${CITY}${districtAt(position)}${onAlong ? along : across}${Math.max(1, Math.round((onAlong ? x : y) * HOUSES))}号`
  }
}
function find(city: string, text: string) {
  if (city !== CITY) return []
  const street = streets.find(name => text.includes(name))
  const number = Number(/(\d+)号/.exec(text)?.[1] ?? middle * HOUSES)
  const position = street ? houseAt(street, number) : text === CITY ? main.center : undefined
  return position ? [{ ...position, address: street ? addressAt(position) ?? text : CITY }] : []
}

export const map = new Hono()

map.get('/map/place', (context) => {
  const { city = '', address, lng, lat } = context.req.query()
  return context.json(address === undefined ? { address: city === CITY ? addressAt({ lng: Number(lng), lat: Number(lat) }) : undefined } : { places: find(city, address) })
})

/** Each county has some. */
const quarters = ['外滩街道', '创新街道', '滨江街道', '城东街道', '星河镇']
export const townOf = (county: string, at: number) => `${county}${String(at % quarters.length + 1).padStart(3, '0')}000`
map.get('/locationservice/addr/output_address_town_array.do', (context) => {
  const county = context.req.query('l3') ?? ''
  return context.json(/^\d{6}$/.test(county) ? { success: true, result: quarters.map((name, i) => [townOf(county, i), name, county, '']) } : { success: false })
})

// Tiles: each is a window onto the same drawing

const SIZE = 256
const isUpright = (street: string) => towns.some(({ acrosses }) => acrosses.includes(street))
const ends = (street: string) => [houseAt(street, -HOUSES)!, houseAt(street, (2 * middle + 1) * HOUSES)!] as const
map.get('/map/:z/:x/:y', (context) => {
  const { z, x, y } = context.req.param()
  const [zoom, column, row] = [Number(z), Number(x), Number.parseInt(y, 10)]
  if (![zoom, column, row].every(Number.isInteger)) return context.notFound()
  const scale = SIZE * 2 ** zoom
  const left = (position: Position) => (position.lng + 180) / 360 * scale - column * SIZE
  const top = (position: Position) => (1 - Math.asinh(Math.tan(position.lat * Math.PI / 180)) / Math.PI) / 2 * scale - row * SIZE
  const wide = Math.min(22, Math.max(2, 2 ** (zoom - 13)))
  const names = zoom < 16 ? '' : streets.flatMap(name => Array.from({ length: 2 * middle }, (_, block) => {
    const place = houseAt(name, (block + .5) * HOUSES)!
    const [px, py] = [left(place), top(place)]
    if (px < -60 || py < -60 || px > SIZE + 60 || py > SIZE + 60) return ''
    return `<text x="${px.toFixed(1)}" y="${py.toFixed(1)}"${isUpright(name) ? ` transform="rotate(-90 ${px.toFixed(1)} ${py.toFixed(1)})"` : ''}>${escaped(name)}</text>`
  })).join('')
  const paths = streets.map((name) => {
    const [from, to] = ends(name)
    return `M${left(from).toFixed(1)} ${top(from).toFixed(1)}L${left(to).toFixed(1)} ${top(to).toFixed(1)}`
  }).join('')
  // Lanes without names go on where the first town ends, in its grid. The other one has its own.
  const across = BLOCK.lng / 360 * scale
  const up = top(main.center) - top({ ...main.center, lat: main.center.lat + BLOCK.lat })
  const lane = `d="M0 ${up / 2}h${across}M${across / 2} 0v${up}"`
  const [x0, y0, side] = [left(other.center) - (middle + 1) * across, top(other.center) - (middle + 1) * up, 2 * (middle + 1)]
  const lanes = zoom < 13 ? '' : `<pattern id="lanes" patternUnits="userSpaceOnUse" width="${across}" height="${up}"
x="${left(main.center) - across / 2}" y="${top(main.center) - up / 2}">
<path ${lane} stroke="#d5dade" stroke-width="${wide / 2 + 2}"/><path ${lane} stroke="#fff" stroke-width="${wide / 2}"/></pattern>
<path fill="url(#lanes)" d="M0 0h${SIZE}v${SIZE}H0z"/><path fill="#eef1f3" d="M${x0} ${y0}h${side * across}v${side * up}H${x0}z"/>`
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}" viewBox="0 0 ${SIZE} ${SIZE}" fill="none">
<path fill="#eef1f3" d="M0 0h${SIZE}v${SIZE}H0z"/>${lanes}<path d="M${left({ lng: RIVER, lat: 0 }).toFixed(1)} -9v${SIZE + 18}" stroke="#c3dcf3" stroke-width="${wide * 2}"/>
<path d="${paths}" stroke="#d5dade" stroke-width="${wide + 2}"/><path d="${paths}" stroke="#fff" stroke-width="${wide}"/>
<g fill="#7b8794" font-family="sans-serif" font-size="11" text-anchor="middle" dominant-baseline="central">${names}</g></svg>`
  return context.body(picture, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' })
})
