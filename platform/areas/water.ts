// What people ask about the water systems, and the pumps that they start.
import * as api from '../../src/areas/water/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, Paged, refuse, type Who } from '../answer.ts'
import { isKnown, knownBuilding } from './buildings.ts'
import { isAsked, mixed, same } from '../ids.ts'
import { tell } from './messages.ts'
import { hangUp, photosOf } from './pointPhotos.ts'
import { buildingsOf } from '../state.ts'
import { DAY, text } from '../time.ts'
import { change, findPoint, flagOf, pumpAt, readingAt, reportedAt, reports, startPump, waterPoints, type Gauge, type Pump, type WaterPoint } from './waterPoints.ts'

/**
 * A gauge that never reported has 0 here; it gets no time instead of one in 1970.
 */
const timeOf = (point: WaterPoint) => reportedAt(point) ? text(new Date(reportedAt(point))) : undefined
/** Readings come now as numbers, now as texts. */
const written = (point: WaterPoint, value?: number) => value !== undefined && point.diffType % 2 ? String(value) : value

/** What a gauge read last; nothing before its first report. */
function reading(gauge: Gauge) {
  // The value is that of the last report, not of this moment, so a gauge that fell silent keeps
  // what it said then, as in its newest record.
  const at = reportedAt(gauge)
  if (!at) return {}
  const value = readingAt(gauge, at)
  return { value, flag: flagOf(gauge, value) }
}

// Lists

const inBuilding = (bid: Id, who: Who) => {
  // Points are compared with the bid of the building found, a number as theirs is, not with the
  // bid as it was asked.
  const building = knownBuilding(bid, who)
  return waterPoints.filter(point => point.bid === building.bid)
}
/**
 * Makes the handler for one kind of point. Filtering and paging come first, so a row, and with it
 * the point's state, is worked out just for the points of the page asked for.
 */
function list<Kind extends WaterPoint['kind'], Row>(kind: Kind, row: (point: WaterPoint & { kind: Kind }) => Row) {
  return ({ search = '', ...query }: api.PointQuery, who: Who) => {
    const fits = ({ sysId, diffType, pid, pointDesc }: WaterPoint) =>
      same(sysId, query.sysId) && isAsked(query.diffType, diffType) && (pid + pointDesc).includes(search.trim())
    // An empty search fits every point. The type guard is what lets `row` take a pump or a gauge
    // without a cast.
    const points = inBuilding(query.bid, who).filter((point): point is WaterPoint & { kind: Kind } => point.kind === kind && fits(point))
    const { data, page } = paged(points, query)
    return new Paged(data.map(row), { ...page, hasNextPage: page.nopage < page.pagetotal })
  }
}

answer(api.pumps, list('pump', (pump) => {
  // Without power `running` is false and `elec` is 0, whatever the last start says.
  const { powered, running, manual, faulty, elec } = pumpAt(pump)
  return {
    bid: pump.bid, pid: pump.pid, pointdesc: pump.pointDesc, devTypeName: pump.devTypeName, logTime: timeOf(pump), isMain: pump.isMain, elec,
    powerStatus: powered ? '已上电' : '未上电', runStatus: manual ? '手动' : '自动', startStatus: running ? '启动' : '停止', faultStatus: faulty ? '故障' : '正常',
  }
}))

/**
 * The one place where a gauge becomes a row; lists, schematic and `readAgain` share it. `isonline`
 * compares `silent` with undefined, because 0 also means silent: a plain truth test would show a
 * gauge that never reported as online.
 */
function gaugeRow(gauge: Gauge): api.ReadingRow {
  const { value, flag } = reading(gauge)
  return {
    bid: gauge.bid, pid: gauge.pid, pointDesc: gauge.pointDesc, devTypeName: gauge.devTypeName, logTime: timeOf(gauge), value: written(gauge, value),
    flag: flag && mixed(flag), isWired: gauge.radio ? mixed(0) : 1, ...gauge.radio, isonline: mixed(Number(gauge.silent === undefined)),
  }
}
answer(api.pressures, list('press', gaugeRow))
answer(api.flows, list('stream', gaugeRow))
answer(api.temperatures, list('temperature', gaugeRow))
// The same figures under the names of a level row: `pid` comes twice, and the flag is called
// `state`.
answer(api.levels, list('level', (gauge) => {
  const { bid, pid, pointDesc, devTypeName: typeName, logTime: logtime, value, flag: state } = gaugeRow(gauge)
  return { bid, pid, pointid: pid, pointDesc, typeName, logtime, value, state }
}))

/** Of several devices at a place, the schematic shows one that needs looking after. */
answer(api.schematic, ({ bid, sysId }, who) => {
  const own = inBuilding(bid, who).filter(point => same(point.sysId, sysId))
  // Flow meters and water temperatures, 7 and 8, are not drawn.
  const devices = [1, 2, 3, 4, 5, 6].map((diffType) => {
    const points = own.filter(point => point.diffType === diffType)
    // Flags 0 and undefined both pass as nothing wrong. Of three gauges with flags 0, 2 and 1 the
    // second is shown; if none stands out, the first. A place without points keeps its key, with
    // an empty object.
    const point = points.find(point => point.kind === 'pump' ? pumpAt(point).manual : reading(point).flag) ?? points[0]
    if (!point) return [`device${diffType}`, {}]
    // For a pump 1 is automatic and 0 manual, as in `runstatus` of the detail.
    if (point.kind === 'pump') return [`device${diffType}`, { diffType, value: mixed(Number(!pumpAt(point).manual)) }]
    const { value, flag } = gaugeRow(point)
    return [`device${diffType}`, { diffType, value, [point.kind === 'level' ? 'state' : 'flag']: flag }]
  })
  return Object.fromEntries(devices)
})

// One point

const known = (bid: Id, pid: Id, who: Who) => isKnown(bid, who) && findPoint(bid, pid) || refuse('该点位不存在！')

answer(api.deviceDetail, ({ bid, pointid }, who) => {
  const point = known(bid, pointid, who)
  const { devTypeName, devNum, pointDesc, floor, zone } = point
  const device = { devTypeName, devNum, devnum: devNum, pointDesc, floor, zone, file: photosOf(point.pid, who), logtime: timeOf(point) }
  if (point.kind === 'pump') {
    const { powered, running, manual, faulty, elec } = pumpAt(point)
    return {
      ...device, isMain: point.isMain, elec, remote: mixed(Number(point.remote)),
      startstatus: mixed(Number(running)), runstatus: mixed(Number(!manual)), faultstatus: Number(faulty), powerstatus: mixed(Number(powered)),
    }
  }
  // Pressures and levels are told here in thousandths of the unit that lists and records use;
  // `unit` goes along as the factor.
  const unit = ['press', 'level'].includes(point.kind) ? 1000 : 1
  // Rounds to three decimals after scaling. The main pipe's usual .86 becomes 860, and then the
  // text '860', since its `diffType` 3 is odd. The flag is taken from the unscaled value, so
  // thresholds must stay unscaled until here.
  const raw = (value?: number) => written(point, value && Math.round(value * unit * 1000) / 1000)
  const { value, flag } = reading(point)
  return {
    ...device, unit, value: raw(value), minval: raw(point.low), maxval: raw(point.high), ...point.radio,
    statusval: flag === undefined ? '' : ['正常', '过低', '过高'][flag], algorithmFlag: Number(!!point.learned),
  }
})

// Records

interface RecordQuery { bid: Id, page: number, limit: number, type?: string }

/** The newest first, but for the pressures of a chart: it shows a page as it comes. */
function records({ bid, ...query }: RecordQuery, pid: Id, who: Who) {
  const point = known(bid, pid, who)
  // A pump has changes but no readings; from here on `point` is a gauge.
  if (point.kind === 'pump') refuse('该点位不存在！')
  const { data, page } = paged(reports(point), query)
  const rows = data.map(at => ({ logTime: text(new Date(at)), value: written(point, readingAt(point, at)) }))
  // Turned round only after paging, so page 1 still holds the latest reports. With three to a
  // page, 10:00, 9:50 and 9:40 reach the chart as 9:40, 9:50 and 10:00.
  return new Paged(point.kind === 'press' && query.type !== 'list' ? rows.reverse() : rows, page)
}
for (const history of [api.pressureHistory, api.flowHistory, api.temperatureHistory]) answer(history, (query, who) => records(query, query.pid, who))
answer(api.levelHistory, (query, who) => records(query, query.pointid, who))

const pumpOf = (bid: Id, pid: Id, who: Who): Pump => {
  const point = known(bid, pid, who)
  return point.kind === 'pump' ? point : refuse('该点位不是水泵！')
}
answer(api.pumpHistory, (query, who) => {
  const pump = pumpOf(query.bid, query.pid, who)
  // A remote start also notes its stop ten minutes ahead, which must not show before it is due.
  // The filter makes a new array, so `reverse` leaves the pump's own order alone, on which
  // `pumpAt` relies.
  const past = pump.changes.filter(({ at }) => at <= Date.now()).reverse()
  return paged(past.map(({ at, what }) => ({ logTime: text(new Date(at)), changeTag: what, isMain: pump.isMain, elec: pumpAt(pump, at).elec })), query)
})

// A running pump is refused because each start brings its own stop: started at minute 0 and again
// at 5, it would still stop at 10, and a second stop would follow at 15.
answer(api.remoteStart, ({ bid, pointid }, who) => {
  const pump = pumpOf(bid, pointid, who)
  const { powered, manual, running } = pumpAt(pump)
  if (!pump.remote) refuse('该水泵不支持远程启动！')
  if (!powered) refuse('水泵未上电，无法远程启动！')
  if (manual) refuse('水泵处于手动状态，无法远程启动！')
  if (running) refuse('水泵已在运行！')
  startPump(pump)
})

// What happens by itself

/** A gauge reads something else from now on. Answers its row, or nothing where there is no such gauge. */
export function readAgain(bid: Id, pid: Id, value: number) {
  const point = findPoint(bid, pid)
  // NaN would pass as normal, since it is neither below nor above a threshold.
  if (!point || point.kind === 'pump' || !Number.isFinite(value)) return
  // Must come before the row: the new spell counts as a report, and at its first moment the drift
  // is zero, so the row shows the value given.
  change(point, value)
  return gaugeRow(point)
}

const quantities = { press: ['压力', 'MPa'], stream: ['流量', 'm³/h'], level: ['液位', 'm'], temperature: ['水温', '℃'] } as const
const MONTH = 30 * DAY
/** Sprinkler gauges that left their range. */
tell(13, ({ orgCode }) => buildingsOf(orgCode).flatMap(({ bid, buildingName }) => waterPoints.flatMap((point) => {
  if (point.bid !== bid || point.sysId !== 1 || point.kind === 'pump') return []
  const [name, unit] = quantities[point.kind]
  // What counts is when a spell began; one that began earlier and still lasts is left out.
  return point.spells.filter(({ from }) => from > Date.now() - MONTH).flatMap(({ from, value }) => {
    const flag = flagOf(point, value)
    // A pressure of .12 with a low of .2 gives flag 1, thus 过低 and 下限 0.2. Flag 0 also takes the
    // second branch, but the next line drops it.
    const [state, limit] = flag === 1 ? ['过低', `下限 ${point.low}`] : ['过高', `上限 ${point.high}`]
    return flag ? { title: buildingName, subTitle: name + state, content: `${point.pointDesc};${name} ${value}${unit};${limit}${unit}`, createTime: text(new Date(from)), bid } : []
  })
})))

// Goes by position in `waterPoints`: 1, 5, 9 and so on get a panel photo, and 1, 21, 41 a leak as
// well. Another order of the points moves the photos.
for (const [i, { pid }] of waterPoints.entries()) if (i % 4 === 1) hangUp(pid, 'panel', ...i % 20 === 1 ? ['leak'] as const : [])
