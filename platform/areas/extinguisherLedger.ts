// The extinguisher ledger. Life, refill and check are worked out of a device's dates whenever somebody asks.
import * as api from '../../src/areas/extinguishers/ledger/api.ts'
import type { Id } from '../../src/core/request.ts'
import type { UploadEntry } from '../../src/kit/photos/photo.ts'
import { madeOnce } from '../again.ts'
import { answer, paged, refuse, Said, type Who } from '../answer.ts'
import { isAsked, newId, same } from '../ids.ts'
import { picture, shown } from '../pictures.ts'
import { findPerson, state } from '../state.ts'
import { DAY, day, now } from '../time.ts'
import { isKnown, knownBuilding, ownBuilding } from './buildings.ts'
import { extinguisherLog, extinguisherNow, extinguishers as sensors, installExtinguisher, troublesOf, type SmartExtinguisher } from './sensors.ts'

/**
 * Leap years are averaged in, so a service life of 10 years is 3652.5 days and a refill term of 2
 * years is 730.5. A term can therefore end some hours off the calendar date.
 */
const YEAR = 365.25 * DAY

/**
 * A check as it is kept. Its items and photos have short names here and get those of the api in
 * last and api.checkRecord. A result other than 0 stays open until affirmTime is set.
 */
interface Check extends Omit<api.Check, 'gIotExtinguisherCheckItemList' | 'gIotExtinguisherCheckAttacheList'> {
  id: number
  checkResult: number
  checkTime: string
  examinerName?: string
  items: { title?: string, result: number }[]
  photos: UploadEntry[]
}
/**
 * Dates and entries are kept, but no state: stateOf works that out at each call, so nothing has to
 * be updated as time passes.
 */
interface Device {
  id: number
  bid: number
  /**
   * lastFillingTime is left out because the day of the last refill is read from refills[0]; a copy
   * here could come to differ from it.
   */
  form: Omit<api.DeviceForm, 'lastFillingTime'>
  /** What a smart one tells of itself. */
  sensor?: SmartExtinguisher
  photos: UploadEntry[]
  added: string
  /** Newest first. */
  refills: { operatorName?: string, modifyTime: string }[]
  /**
   * Newest first, like the refills. stateOf and record look at checks[0] alone, so a new check has
   * to go to the front.
   */
  checks: Check[]
  /**
   * The day of scrapping, undefined while in use. A scrapped device stays in devices: inUse leaves
   * it out of the lists, while find still opens it by id.
   */
  scrapped?: string
}
const devices: Device[] = []

/**
 * Ids run from 11 to 15. The order matters too, since place uses the index of a kind to pick
 * deviceModel and standards from lists that cover the first three kinds.
 */
const kinds = ['手提式干粉灭火器', '手提式二氧化碳灭火器', '推车式干粉灭火器', '水基型灭火器', '洁净气体灭火器'].map((val, i) => ({ id: 11 + i, val }))
interface Make { id: number, name: string, brandName: string, manufacturer: string }
/**
 * An id stands for one pairing of supplier, brand and manufacturer, so a name or a brand alone can
 * fit several. A form keeps the id as supplierId.
 */
const makes: Make[] = [
  { id: 61, name: '滨江消防器材有限公司', brandName: '安江', manufacturer: '滨江消防器材厂' },
  { id: 62, name: '滨江消防器材有限公司', brandName: '安江', manufacturer: '安江特种气体有限公司' },
  { id: 63, name: '滨江消防器材有限公司', brandName: '守安', manufacturer: '滨江消防器材厂' },
  { id: 64, name: '平川安全设备有限公司', brandName: '平川', manufacturer: '平川安全设备有限公司' },
]
/**
 * api.brands compares names exactly, so val has to be written just as in makes. 宁远贸易有限公司 has no
 * make there and gives an empty list.
 */
const groups = [{ code: '滨江消防', val: '滨江消防器材有限公司' }, { code: '平川安全', val: '平川安全设备有限公司' }, { code: '宁远贸易', val: '宁远贸易有限公司' }]
const questions = ['压力指针是否在绿色区域', '铅封和保险销是否完好', '筒体是否无锈蚀、无变形', '喷管和喷嘴是否畅通', '是否放在指定位置且便于取用'].map((title, i) => ({ id: 31 + i, title }))

// What is there at the start

const back = (days: number) => day(new Date(Date.now() - days * DAY))
/**
 * Adds one extinguisher whose history follows from n, so each start gives the same mix of cases.
 * Dates are counted back from today, which keeps an overdue one overdue whenever the program
 * starts.
 */
function place(bid: number, n: number, sensor?: SmartExtinguisher) {
  // Age in days, against a life of 3652.5. With 4100 and 3700 it is over, and 3560 leaves about 92
  // days. The others get 400 to 1799: n = 3 gives 400 + 291 = 691.
  const made = n === 2 ? 4100 : n % 9 === 4 ? 3560 : n % 7 === 5 ? 3700 : 400 + n * 97 % 1400
  // Days since the last refill, against a term of 730.5: 760 is overdue and 715 leaves about 15
  // days. Math.min keeps the refill from preceding production, so n = 1, made 497 days ago, gets
  // 497 and not 760.
  const refilled = Math.min(made, n % 5 === 1 ? 760 : n % 5 === 3 ? 715 : 60 + n * 53 % 500)
  // The check cycle is 30 days, so 41 is overdue, 27 leaves about 3 days, which counts as soon,
  // and the 2 to 10 of the others is in time.
  const checked = n % 4 === 2 ? 41 : n % 4 === 3 ? 27 : 2 + n % 9
  // Makes the newest check a bad one that nobody has dealt with, which stateOf turns into
  // deviceState 1.
  const failed = n === 6 || n === 9
  const floor = sensor?.floor ?? n % 6 + 1
  // A sensor's type has to be one of the first three kinds. With a type not found the index is -1,
  // and reading the id of that kind below throws.
  const kind = sensor ? kinds.findIndex(({ val }) => val === sensor.type) : n % 3
  const make = n === 7 ? undefined : makes[n % makes.length]!
  // Index 0 of refills and checks is the fewest days back, which gives the newest-first order.
  // Where n divides by 5, the third check was bad but got its opinion two days later, so it is
  // closed.
  devices.push({
    id: newId(), bid, sensor, added: back(made - 20), photos: n % 3 ? [] : [picture('panel'), picture('corridor')], scrapped: n === 11 && !sensor ? back(12) : undefined,
    form: {
      floor, buildingNo: sensor ? sensor.place : `${floor}0${n % 8 + 1}室门口`, devName: `${floor < 0 ? `地下${-floor}层` : `${floor}层`}${n % 2 ? '东侧' : '西侧'}灭火器`, devKind: sensor ? 1 : 0,
      plainCode: sensor?.code ?? `P${bid}${1000 + n}`, devtype: kinds[kind]!.id, devtypeName: kinds[kind]!.val, deviceModel: ['MFZ/ABC4', 'MT/3', 'MFTZ/ABC20'][kind]!, standards: [4, 3, 20][kind]!,
      productionTime: back(made), serviceLife: 10, checkCycle: 2, fillingCycle: 2, supplierId: make?.id ?? '',
      ...sensor ? {
        imeiNo: `8675300${bid}${sensor.number}1`, unit: 1, minval: sensor.limits[0], maxval: sensor.limits[1],
        simNo: `89860477${bid}${sensor.number}`, operatorId: n % 4,
      } : { imeiNo: '', unit: '', minval: '', maxval: '', simNo: '', operatorId: '' },
    },
    refills: [0, 1, 2].map(i => ({ operatorName: findPerson(103 + i)?.userName, modifyTime: `${back(refilled + i * 700)} 15:20:00` })),
    checks: Array.from({ length: n === 3 ? 10 : 4 }, (_, i) => ({
      id: newId(), checkResult: failed && !i ? 1 : 0, checkTime: `${back(checked + i * 30)} 10:05:00`, examinerName: findPerson(104 + i % 3)?.userName,
      items: questions.map(({ title }, k) => ({ title, result: Number(failed && !i && k === 1) })), photos: failed && !i ? [picture('leak')] : [],
      ...n % 5 === 0 && i === 2 ? { checkResult: 1, suggest: '已更换铅封。', affirmTime: `${back(checked + 58)} 09:00:00`, affirmantName: findPerson(101)?.userName } : {},
    })),
  })
}
// Smart ones come first in a building, then n starts from 0 again for the plain ones. Building 201
// has 26 of those, enough to reach each special case in place.
for (const { bid } of state.buildings) {
  if (bid === 206) continue // there are none
  const smart = sensors.filter(sensor => sensor.bid === bid)
  for (const [n, sensor] of smart.entries()) place(bid, n, sensor)
  for (let n = 0; n < (bid === 201 ? 26 : bid === 202 ? 6 : 3); n++) place(bid, n, undefined)
}

// States

const cycleDays = [1, 7, 30, 91, 365]
/** Days until something falls due, and whether that is soon or over. */
function due(from: string, span: number, ahead: number) {
  // Rounded up, so 2.4 days left count as 3. A term that ended less than a day ago gives 0 and
  // still counts as soon; code 2 starts a full day after the end. A date that can't be parsed
  // gives NaN and code 0.
  const days = Math.ceil((Date.parse(from) + span - Date.now()) / DAY)
  return { days, code: days < 0 ? 2 : days <= ahead ? 1 : 0 }
}
/**
 * Three terms run side by side: life from production, filling from the last refill, and checks
 * from the last check. Each goes through due, and a smart one's readings are laid on top.
 */
function stateOf({ form, sensor, refills, checks, scrapped, added }: Device): api.DeviceState {
  // The first ten characters are the day. Refills are stored with a time or without one, and both
  // come out alike.
  const [refilled, checked] = [refills[0]?.modifyTime.slice(0, 10), checks[0]?.checkTime.slice(0, 10)]
  const life = due(String(form.productionTime), Number(form.serviceLife) * YEAR, 90)
  // Without a refill the term runs from production, as the first filling is the factory's.
  const filling = due(refilled ?? String(form.productionTime), Number(form.fillingCycle) * YEAR, 30)
  const cycle = cycleDays[Number(form.checkCycle)] ?? 30
  // A device without checks counts from the day it was added. The warning shrinks with the cycle:
  // 7 days for a monthly check, 1 for a weekly one, and just the last day for a daily one.
  const check = due(checked ?? added, cycle * DAY, Math.min(7, cycle / 4))
  const read = sensor && extinguisherNow(sensor)
  // Life codes 0, 1 and 2 become 0, 1 and 3, because 2 is taken by scrapped ones; their
  // lifeCycleDay is negative and counts the days since scrapping. Without a sensor, read is
  // undefined and its spread adds nothing.
  return {
    lifeCycleState: scrapped ? 2 : [0, 1, 3][life.code], lifeCycleDay: scrapped ? Math.floor((Date.parse(scrapped) - Date.now()) / DAY) : life.days, lifeCycleTime: scrapped,
    fillingState: filling.code, fillingDay: filling.days, lastFillingTime: refilled,
    checkState: check.code, checkDay: check.days, lastLifeCycleTime: checked, deviceState: Number(!!checks[0]?.checkResult && !checks[0].affirmTime),
    isonline: Number(!sensor || sensor.silent !== undefined),
    ...read && {
      value: read.value, tag: read.flag, temp: read.temp, move: read.move, press: read.flag === 2 ? undefined : read.press, // has a word only for what was released
      runningState: read.temp === undefined && read.value === undefined ? undefined : Number(troublesOf(read).length > 0), rsrp: sensor.radio.signals, batteryLevel: sensor.radio.power,
    },
  }
}

/** The extinguishers of a building that are in use, as they stand. */
export const extinguisherStates = (bid: number) => devices.filter(device => device.bid === bid && !device.scrapped).map(device => ({ name: String(device.form.devName), state: stateOf(device) }))

/**
 * The newest check as record sends it. The question is called itemName here, while api.checkRecord
 * sends it as title.
 */
const last = ({ items, photos, ...check }: Check, who: Who): api.Check => ({
  ...check, gIotExtinguisherCheckItemList: items.map(({ title, result }) => ({ itemName: title, result })), gIotExtinguisherCheckAttacheList: shown(photos, who),
})
/**
 * Splits the flat form into the nested parts of the api: place, sensor settings and the rest. The
 * settings are null unless devKind is 1. If the check is asked for and there is none, an empty
 * object is sent.
 */
function record(device: Device, who: Who, addCheck?: unknown): api.Extinguisher {
  const { id, bid, form, photos, checks } = device
  const { floor, buildingNo, imeiNo, unit, minval, maxval, simNo, operatorId, devKind, checkCycle, ...rest } = form
  return {
    id, bid, ...rest as Pick<api.Extinguisher, 'devName' | 'plainCode' | 'devtypeName' | 'deviceModel' | 'productionTime'>, devKind: Number(devKind), checkCycle: Number(checkCycle),
    gIotBrandSupplier: makes.find(make => same(make.id, form.supplierId)) ?? null, gIotExtinguisherLocation: { floor: Number(floor), buildingNo: String(buildingNo) },
    gIotExtinguisherProperty: Number(devKind) === 1 ? { imeiNo, unit, minval, maxval, simNo, operatorId } : null,
    gIotExtinguisherAttaches: shown(photos, who), gIotExtinguisherState: stateOf(device),
    ...same(addCheck, true) && { gIotExtinguisherCheck: checks[0] ? last(checks[0], who) : {} },
  }
}

/** Codes and figures come as texts. */
const numbers: api.FormField[] = ['floor', 'devKind', 'devtype', 'standards', 'serviceLife', 'checkCycle', 'fillingCycle', 'supplierId', 'unit', 'minval', 'maxval', 'operatorId']
/**
 * An empty text stays empty, since Number('') is 0 and a floor left blank would turn into floor 0.
 * So "3" becomes 3, "" stays "", and fields outside numbers pass unchanged.
 */
const read = <Form extends object>(form: Form) =>
  Object.fromEntries(Object.entries(form).map(([field, value]) => [field, value !== '' && numbers.includes(field as api.FormField) ? Number(value) : value])) as Form

// Lists

const inUse = (bid: Id, who: Who) => {
  const building = knownBuilding(bid, who)
  return devices.filter(device => device.bid === building.bid && !device.scrapped)
}
/**
 * The position is the type in api.needingService: 0 life, 1 filling, 2 a bad check.
 * api.serviceCounts takes its three counts in the same order, so both change together. A state
 * other than 0 counts as a need.
 */
const needs: ((state: api.DeviceState) => unknown)[] = [({ lifeCycleState }) => lifeCycleState, ({ fillingState }) => fillingState, ({ deviceState }) => deviceState]
type Query = Parameters<typeof api.needingService>[0]
/**
 * Name and code are joined by a space, so a search finds a part of either. An empty search fits
 * everything.
 */
const fits = ({ search = '', floor, devtype, devKind }: Query) => ({ form }: Device) =>
  `${form.devName} ${form.plainCode}`.includes(search.trim()) && isAsked(floor, form.floor) && isAsked(devtype, form.devtype) && isAsked(devKind, form.devKind)
/**
 * Filters before paging, so the pages are cut from the matches alone.
 */
const list = (own: Device[], query: Query, who: Who) => paged(own.filter(fits(query)).map(device => record(device, who)), query)

// checkState 1 asks for checks that are due soon or overdue; another value doesn't narrow the
// list.
answer(api.extinguishers, (query, who) => list(inUse(query.bid, who).filter(device => !same(query.checkState, 1) || stateOf(device).checkState), query as unknown as Query, who))
// A type outside 0 to 2 finds no test, and the list comes back empty.
answer(api.needingService, (query, who) => list(inUse(query.bid, who).filter(device => needs[Number(query.type)]?.(stateOf(device))), query, who))
answer(api.serviceCounts, ({ bid }, who) => {
  const [life, filling, device] = needs.map(need => inUse(bid, who).filter(one => need(stateOf(one))).length)
  return { life, filling, device }
})
answer(api.floors, ({ bid }, who) => {
  const { downNum, upperNum } = knownBuilding(bid, who)
  return { downnum: downNum, uppernum: upperNum }
})
answer(api.deviceTypes, () => kinds)

// One extinguisher

const find = (id: Id, who: Who) => devices.find(device => same(device.id, id) && isKnown(device.bid, who)) ?? refuse('该设备不存在！')
answer(api.extinguisher, ({ id, addCheck }, who) => record(find(id, who), who, addCheck))
// Type 2 is an opinion on a bad check, 0 scraps the device, and the rest enters a refill. Type 2
// comes before the test for scrapping, so a check of a scrapped device can still be closed.
answer(api.service, (action, who) => {
  const device = find(action.deviceId, who)
  const operatorName = who.person.userName
  if (same(action.type, 2)) {
    const { checkId, suggest } = action as Extract<typeof action, { type: 2 }>
    const check = device.checks.find(({ id }) => same(id, checkId)) ?? refuse('该检查记录不存在！')
    if (check.affirmTime) refuse('该检查已有处理意见！')
    // With affirmTime set, stateOf no longer counts this check as a fault.
    Object.assign(check, { suggest, affirmTime: now(), affirmantName: operatorName })
    return new Said('处理成功')
  }
  if (device.scrapped) refuse('该设备已报废！')
  if (same(action.type, 0)) {
    device.scrapped = day(new Date())
    // Takes the sensor out of the list shared with sensors.ts. The refusal above lets this happen
    // once per device; a second time indexOf would give -1, and splice would remove the last
    // sensor in the list.
    if (device.sensor) sensors.splice(sensors.indexOf(device.sensor), 1)
  } else {
    const { lastFillingTime } = action as Extract<typeof action, { type: 0 | 1 }>
    // Days written as "2024-05-03" sort as text in order of time, so plain comparison works. Today
    // and the day of production are both allowed.
    if (lastFillingTime > day(new Date()) || lastFillingTime < String(device.form.productionTime)) refuse('充剂时间不正确！')
    // A second refill on the same day adds nothing, yet the answer is still a success.
    if (!device.refills.some(({ modifyTime }) => modifyTime.startsWith(lastFillingTime))) device.refills.push({ operatorName, modifyTime: lastFillingTime })
    // A refill may be entered late, after a newer one. Sorting puts it in its place, so that
    // refills[0] stays the latest.
    device.refills.sort((a, b) => b.modifyTime.localeCompare(a.modifyTime))
  }
  return new Said('操作成功')
})

/** Labels to try: one that is known, one that isn't, one that is registered already. */
export const labels = [['MH7001', '灭火器：平台已登记产品信息'], ['X-9%2F1', '灭火器：平台没有产品信息'], [String(devices[0]!.form.plainCode), '灭火器：已入库']] as const
answer(api.labelled, ({ code }) => code === 'MH7001' ? { code, model: 'MFZ/ABC5', deliveryTime: `${back(120)} 00:00:00` } : {})
answer(api.suppliers, () => groups)
// The same brand can come back more than once: 滨江消防器材有限公司 gives 安江 with ids 61 and 62, one for
// each manufacturer.
answer(api.brands, ({ name }) => makes.filter(make => make.name === name).map(({ id, brandName }) => ({ id, brand_name: brandName })))

/** What the ledger says of a smart one holds for its sensor, too. */
function tellSensor({ sensor, form: { floor, buildingNo, devtypeName, minval, maxval } }: Device) {
  // Writes into the very object that the sensors list holds, so the change shows there at once.
  if (sensor) Object.assign(sensor, { floor, place: buildingNo, type: devtypeName, limits: [minval, maxval] })
}
answer(api.addExtinguisher, (sent, who) => {
  madeOnce(devices, sent, who, () => {
    const { bid, attaches = [], lastFillingTime, ...form } = sent
    const building = ownBuilding(bid, who)
    // Looks through all buildings and scrapped devices as well, so a code is never used twice. It
    // comes before installExtinguisher, so a refused entry leaves no sensor behind.
    if (devices.some(device => device.form.plainCode === form.plainCode)) refuse('该标志明码已入库！')
    const device: Device = {
      id: newId(), bid: building.bid, form: read(form), photos: attaches as UploadEntry[], added: day(new Date()), checks: [],
      refills: [{ operatorName: who.person.userName, modifyTime: String(lastFillingTime) }],
      sensor: same(form.devKind, 1) ? installExtinguisher(building.bid, String(form.plainCode)) : undefined,
    }
    // Has to follow read(form), so that the sensor gets its floor and limits as numbers and not as
    // texts.
    tellSensor(device)
    devices.unshift(device)
    return device
  })
  return new Said('添加成功')
})
answer(api.updateExtinguisher, ({ id, bid, attaches = [], ...form }, who) => {
  const device = find(id, who)
  if (!same(device.bid, bid)) refuse('该设备不存在！')
  // Replaces the form as a whole: a field that wasn't sent is gone, and without attaches the
  // photos are emptied. Refills, checks and scrapping stay as they were.
  Object.assign(device, { form: read(form), photos: attaches })
  tellSensor(device)
  return new Said('修改成功')
})

// Checks and records

answer(api.checkItems, () => questions)
answer(api.addCheck, (sent, who) => {
  const { deviceId, checkResult, checkItemList = [], checkAttacheList = [] } = sent
  const { checks } = find(deviceId, who)
  madeOnce(checks, sent, who, () => {
    const items = checkItemList.map(({ title, result }) => ({ title, result }))
    // The time is set here and not taken from the sender, so putting the check in front keeps the
    // order without sorting.
    checks.unshift({ id: newId(), checkResult, checkTime: now(), examinerName: who.person.userName, items, photos: checkAttacheList as UploadEntry[] })
    return checks[0]!
  })
  return new Said('提交成功')
})
answer(api.checks, ({ deviceId, ...query }, who) => paged(find(deviceId, who).checks.map(({ id, examinerName, checkResult, checkTime }) => ({ id, examinerName, checkResult, checkTime })), query))
// The request names no device, so the id is looked up across the buildings the person knows. A
// check elsewhere is refused in the same words as one that doesn't exist.
answer(api.checkRecord, ({ id }, who) => {
  const { items, photos, ...check } = devices.filter(({ bid }) => isKnown(bid, who)).flatMap(({ checks }) => checks).find(check => same(check.id, id)) ?? refuse('该检查记录不存在！')
  return { ...check, gIotExtinguisherCheckItemList: items, gIotExtinguisherCheckAttacheList: shown(photos, who) }
})
answer(api.refills, ({ deviceId, ...query }, who) => paged(find(deviceId, who).refills, query))
answer(api.sensorLog, ({ id, ...query }, who) => {
  const { sensor } = find(id, who)
  // A plain extinguisher has no log and gets an empty page, not a refusal.
  return paged(sensor ? extinguisherLog(sensor).map(({ statusval, ...entry }) => ({ faultInfo: statusval, ...entry })) : [], query)
})
