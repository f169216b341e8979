// The register of extinguishers: when each expires, and whether it was checked this month.
import * as api from '../../src/areas/extinguishers/register/api.ts'
import { fillers } from '../../src/areas/extinguishers/register/parts/kinds.ts'
import type { Id } from '../../src/core/request.ts'
import type { UploadEntry } from '../../src/kit/photos/photo.ts'
import { madeOnce } from '../again.ts'
import { answer, paged, refuse, Said, teamOf, type Who } from '../answer.ts'
import { isAsked, mixed, newId, same } from '../ids.ts'
import { picture, shown } from '../pictures.ts'
import { buildingsOf, findPerson, state } from '../state.ts'
import { day, DAY, now, text } from '../time.ts'
import { knownBuilding } from './buildings.ts'
import { tell } from './messages.ts'

/**
 * A use of 8 years comes to 2922 days, the figure that the ages of the first devices are chosen
 * around.
 */
const YEAR = 365.25 * DAY

/**
 * result is an Id, so it can be a number or a text; it is compared through same and not with ===.
 */
interface Check { id: number, startTime: string, by?: string, result: Id, questions: api.Question[], remark: string, pic: UploadEntry[] }
interface Device extends Pick<api.Box, 'typeId' | 'fillerId' | 'units' | 'capacify' | 'useYear' | 'code'> {
  eid: number
  bid: number
  brand: string
  /** "2024-05-03", or empty. */
  made: string
  location: string
  fireBoxCode: string
  pic: UploadEntry[]
  /** Newest first. */
  checks: Check[]
}

/**
 * The ids 71 to 74 follow the order of the questions, and api.sendCheck compares them place by
 * place. Reordering the list changes which id belongs to which question.
 */
const asked: api.Question[] = [
  { topic: '压力指针是否在绿色区域', result: 1 }, { topic: '筒体是否锈蚀或变形', result: 2 }, { topic: '铅封和保险销是否完好', result: '1' }, { topic: '周围是否有障碍物', result: 2 },
].map((question, i) => ({ ...question, id: 71 + i }))

const back = (days: number) => day(new Date(Date.now() - days * DAY))
const places = ['1层大堂东侧', '2层走廊', '配电间门口', '4层茶水间', '地下车库A区', '消防控制室']
/**
 * Building 205 is the calm one: young devices, checks 5 days old and no bad result, so nothing is
 * pending there. Building 201 has 14 devices and the others 4, so cases from n = 4 on occur in 201
 * alone.
 */
const devices: Device[] = state.buildings.flatMap(({ bid }) => Array.from({ length: bid === 201 ? 14 : 4 }, (_, n): Device => {
  const calm = bid === 205
  const { value, units } = fillers[calm ? 2 : n % 5]!
  // Of the 2922 days, 3000 is past the end and 2890 leaves about 32, inside the 60 days of
  // warning. The others are 300 to 1470 days old.
  const age = calm ? 500 : n === 4 ? 3000 : n === 7 ? 2890 : 300 + n * 90
  // 44 days is beyond the 30 that due allows; 4 + n gives 17 at most.
  const checked = calm ? 5 : n % 5 === 2 ? 44 : 4 + n
  // Makes one check. A bad one gets a remark and a picture, and hasright is 1 for its first
  // question alone.
  const check = (days: number, bad: boolean): Check => ({
    id: newId(), startTime: `${back(days)} 10:20:00`, by: findPerson(104 + n % 4)?.userName, result: mixed(Number(bad)), remark: bad ? '压力不足，已报修' : '', pic: bad ? [picture('leak')] : [],
    questions: asked.map((question, i) => ({ ...question, hasright: Number(bad && !i) })),
  })
  return {
    eid: newId(), bid, code: `M${bid}${100 + n}`, typeId: n % 4 === 3 ? 2 : 1, fillerId: value, units, capacify: n === 3 ? '' : '4', brand: n === 3 ? '' : '守安', made: back(age), useYear: 8,
    location: places[n % places.length]!, fireBoxCode: n % 2 ? `X-${n}` : '', pic: n === 1 ? [picture('panel'), picture('corridor'), picture('leak')] : [],
    checks: [0, 1, 2].map(i => check(checked + i * 30, !calm && !i && n % 6 === 1)),
  }
}))

/**
 * Gives two separate answers: cutoffStatus on age and missing checks, useStatus on the result of
 * the newest check. Both come from the dates at each call, so a new check shows at once.
 */
function due({ made, useYear, checks }: Device) {
  // Without a date of production the time left is Infinity, so the device doesn't expire but can
  // still lack a check.
  const left = made ? Date.parse(made) + useYear * YEAR - Date.now() : Infinity
  const last = checks[0]
  // The first case that fits wins: 3 expired, 2 within 60 days, 1 no check for 30 days, 0 in
  // order. A device made 2890 days ago and last checked 44 days ago gets 2, and the missing check
  // doesn't show.
  return {
    cutoffStatus: mixed(left < 0 ? 3 : left < 60 * DAY ? 2 : !last || Date.now() - Date.parse(last.startTime.slice(0, 10)) > 30 * DAY ? 1 : 0),
    useStatus: mixed(Number(same(last?.result, 1))),
  }
}
/**
 * One status other than 0 is enough. Number is needed because a code may be a text, and "0" !== 0
 * would be true.
 */
const pending = (device: Device) => Object.values(due(device)).some(code => Number(code) !== 0)
const record = (device: Device, who: Who): api.Extinguisher => {
  const { eid, bid, typeId, fillerId, brand, made, useYear, capacify, units, location, fireBoxCode, pic } = device
  const filler = `${fillers.find(({ value }) => same(value, fillerId))?.text}灭火器`
  return { eid, bid, typeId, filler, brand, deliveryTime: made, useYear, capacify, units, location, fireBoxCode, pic: shown(pic, who), ...due(device) }
}

/**
 * Gives the building's own bid, which the === comparisons below need even if the request sent it
 * as text.
 */
const known = (bid: Id, who: Who) => knownBuilding(bid, who).bid
function find({ bid, eid }: { bid: Id, eid: Id }, who: Who) {
  const id = known(bid, who)
  return devices.find(device => device.bid === id && same(device.eid, eid)) ?? refuse('该灭火器不存在！')
}

// A device with both statuses raised counts once in pendingNum.
answer(api.buildings, ({ searchName = '', ...query }, who) => {
  const found = buildingsOf(teamOf(who).orgCode).filter(({ buildingName }) => buildingName.includes(searchName.trim()))
  return paged(found.map(({ bid, buildingName }) => {
    const own = devices.filter(device => device.bid === bid)
    return { bid, buildName: buildingName, num: own.length, pendingNum: own.filter(pending).length }
  }), query)
})
answer(api.extinguishers, ({ bid, searchName = '', cutoffStatus, useStatus, fillerId, typeId, ...query }, who) => {
  const id = known(bid, who)
  return paged(devices.filter((device) => {
    const now = due(device)
    // An empty cutoffStatus shows everything. useStatus matters just for cutoffStatus 0, to split
    // devices in order by their last result; with 1, 2 or 3 it is ignored.
    return device.bid === id && (device.location + device.code).includes(searchName.trim()) && isAsked(fillerId, device.fillerId) && isAsked(typeId, device.typeId)
      && (cutoffStatus === '' || same(cutoffStatus, now.cutoffStatus) && (!same(cutoffStatus, 0) || same(useStatus, now.useStatus)))
  }).map(device => record(device, who)), query)
})
answer(api.extinguisher, (key, who) => record(find(key, who), who))

// Labels

const labels: Record<string, api.Label> = {
  M7001: { code: 'M7001', Manufacturer: '守安', model: 'MFZ/ABC4', typeId: 1, fillerId: '3', deliveryTime: back(120) },
  M7002: { code: 'M7002', Manufacturer: '安江', model: 'MT/3', typeId: '1', fillerId: 4 },
}
/** What can be typed in, each with a line on what it is. */
export const codes = (): [code: string, what: string][] => [['M7001', '平台已登记产品信息'], ['M7002', '没有出厂时间'], ['X9', '平台没有产品信息'], [devices[0]!.code, '已登记']]
// A registered code is refused before the product data is looked up, so M7001 stops being offered
// once a device carries it.
answer(api.labelled, ({ code }) => {
  if (devices.some(device => device.code === code)) refuse('该灭火器已登记！')
  return labels[code.trim()] ?? refuse('未查询到该明码，请手动录入', 400)
})
// eid and bid are read from what madeOnce returns, so the answer can point to the new device.
answer(api.addExtinguisher, (sent, who) => {
  const { bid, eid } = madeOnce(devices, sent, who, () => {
    const { code, deliveryTime, oldEid, pic = [], ...form } = sent
    const bid = known(sent.bid, who)
    if (devices.some(device => device.code === code)) refuse('该灭火器已登记！')
    // "2024/05/03" is stored as "2024-05-03", and an empty date stays empty. With no checks yet,
    // due gives at least 1 until the first one is sent.
    const device: Device = { ...form, bid, code, made: deliveryTime.replaceAll('/', '-'), pic, eid: newId(), checks: [] }
    // oldEid names a device to be replaced, and counts in the same building only. The new one
    // takes its place in the list, and the old one goes with its checks. If none is found, the new
    // one goes to the front.
    const old = devices.findIndex(one => one.bid === bid && same(one.eid, oldEid))
    if (old < 0) devices.unshift(device)
    else devices[old] = device
    return device
  })
  return new Said('添加成功', { eid, bid })
})
answer(api.editExtinguisher, ({ location, fireBoxCode, pic = [], ...key }, who) => {
  // Place, box and pictures are all that can be changed. Leaving out pic empties the pictures.
  Object.assign(find(key, who), { location, fireBoxCode, pic })
  return new Said('修改成功')
})

// Monthly checks

answer(api.questions, () => ({ questions: asked }))
answer(api.sendCheck, (sent, who) => {
  const { questions, pic = [], remark, result, ...key } = sent
  const { checks } = find(key, who)
  // Ids have to arrive in the order of asked: 71 and 72 swapped are refused, as the answers are
  // stored just as sent.
  if (questions.some((question, i) => !same((question as { id?: Id }).id, (asked[i] as { id?: Id })?.id))) refuse('月检题目不正确！')
  madeOnce(checks, sent, who, () => {
    // In front, because due reads checks[0]: the new time ends a status of 1, and the result sets
    // useStatus.
    checks.unshift({ id: newId(), startTime: now(), by: who.person.userName, result, questions, remark, pic })
    return checks[0]!
  })
  return new Said('提交成功')
})
answer(api.checks, ({ limit, page, ...key }, who) => paged(find(key, who).checks.map(({ id, startTime, result }) => ({ id, bid: key.bid, startTime, result })), { limit, page }))
// The request gives no eid, so the check is sought among all devices of the building.
answer(api.checkRecord, ({ bid, id }, who) => {
  const building = known(bid, who)
  const check = devices.filter(device => device.bid === building).flatMap(({ checks }) => checks).find(check => same(check.id, id)) ?? refuse('该月检记录不存在！')
  return { ...check, pic: shown(check.pic, who) }
})

/**
 * The index is cutoffStatus. Place 0 is just a filler, since reminders leaves out devices with
 * that status.
 */
const reasons = ['', '本月尚未月检', '即将到期', '已到期']
/** The last time that it was 8 in the morning, when reminders go out. A later check takes none of them back. */
const morning = new Date(Date.now() - DAY / 3).setHours(8, 0, 0, 0)
/**
 * Worked out once, on loading, so later checks and new devices change nothing here. Times are
 * spread backwards: the second building (at = 1) and its third device (i = 2) give 1 + 6 = 7 days
 * before the last morning.
 */
const reminders = state.buildings.flatMap(({ bid, buildingName }, at) => {
  const own = devices.filter(device => device.bid === bid && Number(due(device).cutoffStatus))
  return own.map((device, i) => ({
    title: buildingName, subTitle: '灭火器', content: `${device.location}的灭火器${reasons[Number(due(device).cutoffStatus)]}。`,
    createTime: text(new Date(morning - (at + i * 3) * DAY)), bid, objId: device.eid,
  }))
})
// The buildings of the team are looked up at each call, although the reminders themselves are
// fixed.
tell(9, ({ orgCode }) => reminders.filter(({ bid }) => buildingsOf(orgCode).some(building => building.bid === bid)))
