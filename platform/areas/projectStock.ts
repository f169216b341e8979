// Device projects. Each is one record with its groups and their devices, from the warehouse to the place where they hang.
import { cabinetId, projectList, UNPLACED, type DeviceGroup, type ProjectDevice } from '../../src/areas/projects/api.ts'
import { classOf, hasNoDevices, type DeviceClass } from '../../src/areas/projects/parts/classes.ts'
import * as api from '../../src/areas/projects/stock/api.ts'
import type { Id } from '../../src/core/request.ts'
import { AGAIN, madeOnce } from '../again.ts'
import { answer, paged, refuse, Said, teamOf, type Who } from '../answer.ts'
import { isAsked, mixed, newId, same } from '../ids.ts'
import { findBuilding, state } from '../state.ts'

/**
 * Leaves out what belongs to the group or the project and what can be worked out. `deviceRow` adds
 * those fields when it answers, so they can't go stale here.
 */
export interface Device extends Omit<ProjectDevice, 'pcid' | 'type' | 'typeName' | 'stype' | 'teststatus' | 'installPicUrls' | 'buildingName'> {
  dsid: number
  /** When its test ends. */
  tested: number
  /** It hangs where `bid`, `floor` and `comment` say. */
  installed?: boolean
}
/**
 * `checkedNum` is left out because it changes by itself when a test ends; `passed` counts it anew
 * for each answer. `number` is how many the project needs, `devices` what has been entered so far.
 */
export interface Group extends Omit<DeviceGroup, 'pcid' | 'checkedNum'> {
  type: number
  number: number
  devices: Device[]
}
export interface Project {
  pcid: number
  code: string
  name: string
  orgCode: string
  /** Its buildings. */
  bids: number[]
  groups: Group[]
  /** When its devices left stock; from then on they are installed. */
  released?: number
}
/** Newest first. */
export const projects: Project[] = []

/** A project of the team that asks. */
export const ownProject = (pcid: Id, who: Who) =>
  projects.find(project => same(project.pcid, pcid) && project.orgCode === teamOf(who).orgCode) ?? refuse('该项目不存在！')

/** A device whose hardware number ends in 00 fails. */
const testStatus = ({ tested, sn }: Device) => Date.now() < tested ? 1 : String(sn).endsWith('00') ? 3 : 2
/**
 * A class without devices counts as complete with its full number, so it can't hold up a release.
 * For the others a device still being tested (1) or failed (3) doesn't count.
 */
const passed = ({ type, number, devices }: Group) => hasNoDevices(type) ? number : devices.filter(device => testStatus(device) === 2).length
/** A device as the lists show it. */
export const deviceRow = ({ pcid }: Project, { type, typeName, stype }: Group, device: Device): ProjectDevice =>
  ({ ...device, pcid, type, typeName, stype, buildingName: findBuilding(device.bid)?.buildingName, teststatus: mixed(testStatus(device)) })

// What there is to buy

const brands = ['安江', '守安', '平川', '北辰']
/**
 * Keyed by the device type. `group` takes an entry apart without a check, so a type used in a
 * project below must have its line here.
 */
const goods: Record<number, [typeName: string, modelName: string, rangeName: string, stype: number]> = {
  14: ['用户终端', 'YZ-100', '', 1], 8: ['水柜', 'SG-2', '4路', 2], 15: ['风柜', 'FG-2', '4路', 4], 5: ['无线压力表', 'WY-16', '0-1.6MPa', 2], 11: ['液位仪', 'YW-5', '0-5m', 2],
  10: ['消火栓在线检测', 'XH-1', '0-1.6MPa', 2], 12: ['独立烟感', 'YG-3', '', 1], 6: ['有线压力表', 'YY-25', '0-2.5MPa', 2], 9: ['流量计', 'LL-80', 'DN80', 2],
  3: ['在线监测', 'DQ-4', '63A', 3], 4: ['故障电弧', 'GH-1', '40A', 3], 0: ['无线网关', 'WG-1', '', 1], 1: ['水泵控制箱', 'KX-1', '', 2],
  2: ['配电箱', 'PD-1', '', 3], 7: ['交换机', 'JH-8', '8口', 1], 13: ['安装辅材', '', '', 1],
}
const suppliers: api.Supplier[] = [{ supplierId: 31, name: '滨江物联科技' }, { supplierId: 32, name: '平川通信' }, { supplierId: 33, name: '宁远电子' }]
const hosts: api.HostBrand[] = [
  { brandId: 71, brandName: '海川', catenaDicList: [{ catena: 'HC-500' }, { catena: 'HC-9000' }] },
  { brandId: 72, brandName: '北辰', catenaDicList: [{ catena: 'BC-3208' }, { catena: 'BC-5600' }, { catena: 'BC-N10' }] },
  { brandId: 73, brandName: '云岭', catenaDicList: [] },
]

/** So many devices of a class and brand; a project has no two such groups. */
function group(type: number, number: number, brand = type % 3): Group {
  // `brand` is an index from 0 into `brands`, but the group stores it counted from 1. Type 14
  // without a brand gives 14 % 3 = 2, so brand 3, 平川, model 114, typeId 514 and supplier 33.
  const [typeName, modelName, rangeName, stype] = goods[type]!
  return { type, typeName, stype, number, brand: brand + 1, brandName: brands[brand], model: 100 + type, modelName, rangeName, typeId: 500 + type, supplier_id: 31 + brand, devices: [] }
}

let serial = 2600100
/**
 * Shared by the sample terminals and `newUserCode`. Both count up before use, so a code handed out
 * to a user is not one that a sample terminal has.
 */
let userCode = 3300200
/**
 * What a device has for a place until someone installs it. Both `stocked` and `enter` start from
 * this, and `install` or the install screen overwrites it.
 */
const nowhere = { bid: api.HOLDING, floor: 0, devtype: '203', devtypename: '喷淋主管网压力', comment: UNPLACED, installpictureurl: '' }
/** The cabinet that devices are bound to. */
const CABINET = { bindingSn: 'SN2600001', did: 'ZC2600001' }
/** A device tested long ago. The first one of a group has settings that nobody offers any more. */
function stocked({ type }: Group, n: number): Device {
  const { fields } = classOf(type)
  // Skips numbers ending in 00, since `testStatus` would take such a device for a failed one:
  // after 2600199 comes 2600201. With `tested: 0` the test lies in the past, so the device counts
  // as passed at once.
  const number = ++serial % 100 ? serial : ++serial
  const sim = `8986047${number}`
  const device = { ...nowhere, dsid: newId(), devno: `SN${number}`, sn: `SN${number}`, did: `D${number}`, tested: 0 }
  // The later spreads win: `terminalNumbers` replaces the devno and did set above. With n = 0 the
  // host series is one that `hosts` doesn't list under brand 72.
  if (fields === 'terminal') return { ...device, ...terminalNumbers(`${++userCode}`), sim, brandid: 72, catena: n ? 'BC-5600' : 'BC-200（旧）', method: String(number % 10) }
  if (fields === 'cabinet') return { ...device, devno: `ZC${number}`, did: `ZC${number}`, sim, dtu: n ? 32 : 39, waterno: `DTU${number}` }
  if (fields === 'bound') return { ...device, ...CABINET }
  return { ...device, sim, ...fields === 'dtuSensor' && { devno: `ZC${number}` } }
}
/** A terminal is told apart by its place under the user code. */
const terminalNumbers = (code: string) => ({ devnoHost: code, devno: `${code}-1`, did: `${code}-1` })

/**
 * `entered` says how many devices a group already has and defaults to all that it needs. The first
 * building must exist and have a team, because the project's `orgCode` is taken from there.
 */
function project(name: string, bids: number[], groups: [group: Group, entered?: number][], more: Partial<Project> = {}) {
  const pcid = newId()
  for (const [group, entered = group.number] of groups) {
    // Groups without devices keep their empty array, whatever number they need.
    if (!hasNoDevices(group.type)) group.devices = Array.from({ length: entered }, (_, n) => stocked(group, n))
  }
  // The code counts from the projects made so far: the first gets XM2600, the next XM2601. `more`
  // comes last and may override any field.
  const made: Project = { pcid, code: `XM${2600 + projects.length}`, name, bids, orgCode: findBuilding(bids[0])!.teams[0]!.orgCode, groups: groups.map(([group]) => group), ...more }
  projects.push(made)
  return made
}
/** Its devices hang, but for the last ones of each group. */
function install({ bids, groups }: Project, open: (group: Group) => number) {
  for (const group of groups) {
    // `slice` copies the array but not the devices, so the assignment below reaches the real ones.
    // With 5 devices and 3 left open the first 2 hang; `Math.max` keeps the end from going
    // negative, which `slice` would count from the back.
    for (const [i, device] of group.devices.slice(0, Math.max(0, group.devices.length - open(group))).entries()) {
      // Buildings, floors and places go round with the index. In a project with buildings 203 and
      // 207, device i = 3 hangs in 207 on floor 4, at 东侧走廊.
      Object.assign(device, {
        installed: true, bid: bids[i % bids.length], floor: 1 + i % 6, comment: `${1 + i % 6}层${['东侧走廊', '电梯前室', '设备间'][i % 3]}`,
        installpictureurl: '/demo/media/panel.svg', ...classOf(group.type).install === 2 && CABINET,
      })
    }
  }
}

/**
 * Each pair is a group and how many of its devices are entered. Several groups fall short of their
 * number, so this project can't be released as it stands.
 */
const all = project('滨江商务中心A座消防物联网改造', [201], [
  [group(14, 4), 2], [group(8, 3), 1], [group(15, 2), 1], [group(5, 5), 3], [group(11, 2), 1], [group(10, 12), 11], [group(12, 4), 2], [group(6, 4), 1], [group(9, 2), 1], [group(3, 3), 1],
  [group(4, 2), 1], [group(0, 1, 3), 0], [group(12, 0, 1)], [group(1, 2)], [group(2, 1)], [group(7, 1)], [group(13, 6)],
])
// This and the next line go by position: `groups[1]` must stay the cabinets and `groups[3]` the
// wireless gauges with three entered. The numbers here must equal those in `CABINET`, or
// `cabinetOf` finds nothing for the devices bound to it.
Object.assign(all.groups[1]!.devices[0]!, { sn: 'SN2600001', devno: 'ZC2600001', did: 'ZC2600001' }) // the cabinet that others are bound to
// The serial counter starts at this number and counts up before use, so no device from `stocked`
// has it as well.
all.groups[3]!.devices[2]!.sn = 'SN2600100' // this one has failed
// Everything is entered and has passed, so this project can be released right away.
project('科技孵化园二期水系统监测', [202], [[group(14, 1)], [group(8, 1)], [group(6, 2)], [group(5, 3)], [group(7, 1)]])
// `released` is tested for truth, so 1 serves as a moment long past where 0 would mean not
// released. Half of each group, rounded up, is left to install: of 5 devices 3 are open, of a
// single one that one.
install(project('星河购物广场设备更新', [203, 207], [
  [group(14, 2)], [group(8, 1)], [group(15, 1)], [group(5, 6)], [group(11, 2)], [group(10, 5)], [group(12, 14)],
  [group(6, 2)], [group(9, 1)], [group(3, 2)], [group(4, 1)], [group(0, 1, 3)],
], { released: 1 }), ({ devices }) => Math.ceil(devices.length / 2))
// One of the four smoke detectors is left open and both gauges hang, so a single installation
// completes the project.
install(project('新区图书馆独立烟感', [204], [[group(12, 4)], [group(5, 2)]], { released: 1 }), ({ type }) => type === 12 ? 1 : 0)
project('城东中学教学楼消防主机联网', [205], [[group(14, 2, 1), 1]]) // no host is known for this brand
for (const [i, { bid, buildingName }] of state.buildings.entries()) {
  // Starts with the sixth building. The gauges entered go round from 0 to 3 of the 4 needed, so i
  // = 7 gives 3 and i = 8 none; the tenth building gets a project without groups.
  if (i > 4) project(`${buildingName}联网监测`, [bid], i === 9 ? [] : [[group(5, 4), i % 4], [group(12, 6), 0]])
}

/** Each project of the team, under the names that its list has. */
export const projectsOf = (who: Who, search = '') => projects.filter(({ orgCode, name }) => orgCode === teamOf(who).orgCode && name.includes(search.trim()))
answer(projectList, ({ search, ...query }, who) => paged(projectsOf(who, search).map(({ pcid, name }) => ({ pcid, name })), query))

// The warehouse

/** Whether a device, by its number, is in stock or was there before. */
const stock = new Map([['SN2600801', true], ['SN2500907', false]])
const label = (devNo: string, more = {}) => JSON.stringify({ type: '无线压力表', brand: '安江', model: 'WY-16', devNo, range: '0-1.6MPa', ...more })
/** What the labels of devices say, each with a line on what it is. */
export const stockLabels: [text: string, what: string][] = [
  [label('SN2600802'), '新设备的库存标签'],
  [label('SN2600803', { batch: '2026-03', remark: '防爆型' }), '新设备的库存标签，带批次和备注'],
  [label('SN2600801'), '已在库中的设备'],
  [label('SN2500907'), '曾经出库的设备'],
]
/**
 * A label without a number, or with an empty one, is refused here, so both warehouse calls below
 * can rely on having one.
 */
const numberOn = ({ devNo }: api.StockLabel) => devNo || refuse('该二维码不是设备标签！')

// The map has three answers: true is in stock, false was there and has left, undefined was never
// seen. They become result 1, 2 and '0', and the first also carries a message.
answer(api.stockState, (label) => {
  const known = stock.get(numberOn(label))
  return known ? new Said('该设备已在库中，不能重复入库！', { result: 1 }) : { result: known === undefined ? '0' : 2 }
})
// `addType` is taken off first, so that what remains is the label. It confirms a second entry:
// without it a device that has left stock is refused, while an unknown one goes in either way.
answer(api.addToStock, ({ addType, ...label }) => {
  const number = numberOn(label)
  if (stock.get(number) === false && !addType) refuse('该设备为二次入库，请确认后再入库！')
  stock.set(number, true)
})

// Groups, and what is entered for them

const find = ({ groups }: Project, type: Id, brand?: Id) => groups.filter(group => (type === '' || same(group.type, type)) && isAsked(brand, group.brand))
// An empty `type` asks for every type. The devices are blanked out here because `groupDevices`
// gives them, and `checkedNum` is counted at the time of the call.
answer(api.deviceGroups, ({ pcid, type, brand }, who) => {
  const project = ownProject(pcid, who)
  return find(project, type, brand).map(group => ({ ...group, devices: undefined, pcid: project.pcid, checkedNum: passed(group) }))
})
answer(api.groupDevices, ({ pcid, type, brand }, who) => {
  const project = ownProject(pcid, who)
  return find(project, type, brand).flatMap(group => group.devices.map(device => deviceRow(project, group, device)))
})

answer(api.hostDictionary, () => ({ hostDicList: [{ type: '平川', brandtDicList: hosts }, { type: '安江', brandtDicList: hosts.slice(0, 1) }] }))
answer(api.dtuSuppliers, () => suppliers)
answer(api.newUserCode, () => new Said('已生成用户编码', String(++userCode)))
/** A number as people type it, blanks at its ends included. */
export const cabinetOf = (number: Id, who: Who) =>
  projectsOf(who).flatMap(({ groups }) => groups).filter(({ type }) => type === 8).flatMap(({ devices }) => devices).find(({ sn }) => same(sn, String(number).trim()))
// A number that matches no cabinet is a normal answer with an empty id, not a refusal. The search
// covers all projects of the team, not one project.
answer(cabinetId, ({ bindingSn }, who) => {
  const cabinet = cabinetOf(bindingSn, who)
  return cabinet ? new Said('已找到水柜', cabinet.did!) : new Said('没有找到该水柜，请核对编号！', '')
})

/**
 * In milliseconds, added to `Date.now()`. A new device shows status 1 for five seconds, then 2 or
 * 3 by its serial number, without a timer.
 */
const TEST = 5000
/** Enters a device, whose test then runs. */
function enter(call: DeviceClass['call'], body: api.Registration, who: Who, more: Partial<Device>) {
  const project = ownProject(body.pcid, who)
  // `call` ties each registration route to its own classes, so a sensor can't be entered as a
  // cabinet. Brand and category then choose among the groups, and those without devices are passed
  // over.
  const group = project.groups.find(({ type, brand }) => same(brand, body.euipmentBrand) && classOf(type).call === call && classOf(type).category === body.category && !hasNoDevices(type))
  if (!group) refuse('该项目不需要此类设备！')
  if (project.released) refuse('该项目已出库，不能再录入设备！')
  const { sn, devno, sim, did } = body
  // `sim` may be missing; the other three numbers may not.
  if (!sn || !devno || !did) refuse('设备的编号填写不完整！')
  // The checks for a number already taken and for a full group are inside the callback, so they
  // run just when `madeOnce` asks for a new device. The checks above run for each call.
  madeOnce(group.devices, body, who, () => {
    const all = projects.flatMap(({ groups }) => groups).flatMap(({ devices }) => devices)
    // Looks through the projects of all teams. A terminal sent as 3300201 is kept as devno
    // 3300201-1 and devnoHost 3300201, so comparing devno alone would let the same code in twice.
    if (all.some(device => same(device.sn, sn) || same(device.devno, devno) || same(device.devnoHost, devno))) refuse('该编号的设备已经登记过！')
    if (group.devices.length >= group.number) refuse('该类设备已录满！')
    // The order matters: `more` overrides the typed numbers, as a terminal's do, and `tested`
    // comes last so that nothing can replace it.
    const device = { ...nowhere, dsid: newId(), sn, devno, sim, did, ...more, tested: Date.now() + TEST }
    group.devices.push(device)
    return device
  })
  return new Said('登记成功，设备正在测试')
}
answer(api.registerSensor, (body, who) => enter('register', body, who, {}))
// Stores the cabinet's own serial number, not the text typed. If no cabinet of the team matches,
// `bindingSn` is undefined.
answer(api.registerBound, (body, who) => enter('add', body, who, { bindingSn: cabinetOf(body.bindingSn ?? '', who)?.sn }))
answer(api.registerCabinet, (body, who) => enter('cabinetRegister', body, who, { waterno: body.waterno, dtu: body.dtu }))
answer(api.registerTerminal, (body, who) => {
  const { devno, brandid, catena, method } = body
  return enter('terminalRegister', body, who, { ...terminalNumbers(String(devno)), brandid, catena: catena?.toString(), method })
})

/** An edit says what was there and what shall be there. The numbers of a device stay, and so does its place. */
answer(api.editDevice, (edit, who) => {
  // The device is found by its devno before the edit, within one project of the team.
  const group = ownProject(edit.pcid, who).groups.find(({ devices }) => devices.some(({ devno }) => same(devno, edit.oldDevno))) ?? refuse('该设备不存在！')
  const device = group.devices.find(({ devno }) => same(devno, edit.oldDevno))!
  const { fields } = classOf(group.type)
  const { newSim, oldSim, newWaterno, oldWaterno, dtu, brandid, catena, method } = edit
  // Each entry is a field, its new value and the value to compare with. For `sim` and `waterno`
  // the latter is what the caller says was there, for the others what the device holds. The class
  // decides which fields may change at all.
  const changes: [name: 'sim' | 'waterno' | 'dtu' | 'brandid' | 'catena' | 'method', now: unknown, before: unknown][] = [['sim', newSim, oldSim]]
  if (fields === 'cabinet') changes.push(['waterno', newWaterno, oldWaterno], ['dtu', dtu, device.dtu])
  if (fields === 'terminal') changes.push(['brandid', brandid, device.brandid], ['catena', catena, device.catena], ['method', method, device.method])
  for (const [name, now, before] of changes) {
    // Compared as text, so '32' against a stored 32 is no change. A field that wasn't sent stays,
    // and a missing old value counts as ''.
    if (now !== undefined && String(now) !== String(before ?? '')) Object.assign(device, { [name]: now })
  }
  return new Said('修改成功')
})

/**
 * Ids of devices already taken out. They are no longer in any group, so without this set a
 * repeated report would be refused as an unknown device.
 */
const reported = new Set<string>()
answer(api.reportFault, ({ pcid, dsid }, who) => {
  const { groups, released } = ownProject(pcid, who)
  const group = groups.find(({ devices }) => devices.some(device => same(device.dsid, dsid)))
  if (!group && !reported.has(String(dsid))) refuse('该设备不存在！')
  if (released) refuse('该项目已出库，不能上报故障！')
  // Taking the device out frees its place in the group and its numbers, so `enter` accepts a
  // replacement.
  if (group) group.devices = group.devices.filter(device => !same(device.dsid, dsid))
  reported.add(String(dsid))
  return new Said('故障已上报，请更换设备')
})

answer(api.release, ({ pcid }, who) => {
  const project = ownProject(pcid, who)
  // A repeat within `AGAIN` falls through to the same success; a later one is refused.
  if (project.released && Date.now() - project.released > AGAIN) refuse('该项目已经出库！')
  // The first group that falls short is named with the number still missing: 4 terminals needed
  // and 2 passed gives 2. A project without groups has nothing open and may be released.
  const open = project.groups.find(group => passed(group) < group.number)
  if (open) refuse(`${open.typeName}还有${open.number - passed(open)}台未通过测试，不能出库！`)
  // `??=` keeps the first time, so repeats don't stretch the window in which they are accepted.
  project.released ??= Date.now()
  // Devices that the warehouse knows are marked as having left, so entering them again needs
  // `addType`. Numbers it has never seen are not added.
  for (const { sn } of project.groups.flatMap(({ devices }) => devices)) if (stock.has(String(sn))) stock.set(String(sn), false)
  return new Said('出库成功')
})
