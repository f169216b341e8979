// The devices of a released project on their way to where they hang, and the report that the customer signs.
import * as api from '../../src/areas/projects/install/api.ts'
import { UNPLACED } from '../../src/areas/projects/api.ts'
import { classOf } from '../../src/areas/projects/parts/classes.ts'
import type { Id } from '../../src/core/request.ts'
import { AGAIN } from '../again.ts'
import { answer, paged, refuse, Said, type Who } from '../answer.ts'
import { framed } from '../framed.ts'
import { same } from '../ids.ts'
import { pdf } from '../pdf.ts'
import { findBuilding } from '../state.ts'
import { now } from '../time.ts'
import { cabinetOf, deviceRow, ownProject, projects, projectsOf, type Device, type Group, type Project } from './projectStock.ts'

/** Those that no screen installs count as installed. */
const hangs = ({ type }: Group, device: Device) => device.installed || !classOf(type).install
/**
 * A project that has not been released yields an empty list, so the screens, the search by dsid
 * and the report see nothing of it. Each device travels with its group, which holds the type, and
 * with the finished `done` flag.
 */
const devicesOf = (project: Project) => project.released ? project.groups.flatMap(group => group.devices.map(device => ({ group, device, done: hangs(group, device) }))) : []

// Both totals are taken from the unfiltered list, so a search or a change of tab narrows the rows
// and leaves the counts as they are.
answer(api.installDevices, ({ pcid, search, isinstall, page }, who) => {
  const project = ownProject(pcid, who)
  const all = devicesOf(project)
  // `isinstall` equal to 1 picks the devices that hang, and other values pick those still open. A
  // blank search matches everything, because every string includes ''.
  const rows = all.filter(({ device, done }) => done === same(isinstall, 1) && String(device.devno ?? '').includes(search.trim()))
  return {
    unInstalledNum: all.filter(({ done }) => !done).length, installedNum: all.filter(({ done }) => done).length,
    list: paged(rows, { page }).data.map(({ group, device }) => ({ ...deviceRow(project, group, device), installPicUrls: device.installpictureurl })),
  }
})

answer(api.projectBuildings, ({ pcid }, who) => ownProject(pcid, who).bids.map(bid => ({ bid, buildingName: findBuilding(bid)?.buildingName })))

const types: Record<string, [devtype: Id, devTypeName: string][]> = {
  1: [['101', '火灾报警控制器'], ['112', '点型感烟探测器']],
  2: [['203', '喷淋主管网压力'], ['204', '消火栓主管网压力'], ['205', '最不利点压力'], ['211', '消防水池液位'], ['212', '高位水箱液位'], ['221', '水泵出口流量']],
  3: [['301', '剩余电流'], ['302', '故障电弧']],
  4: [['401', '防排烟风机']],
}
// The table's keys are strings, hence `String(type)`. A type without an entry gives an empty list,
// not a refusal.
answer(api.pointTypes, ({ type }) => (types[String(type)] ?? []).map(([devtype, devTypeName]) => ({ devtype, devTypeName })))

/**
 * Looks through the released projects of the asking team, so a device of another team or of a
 * project still in the warehouse is refused as unknown.
 */
function find(dsid: Id, who: Who) {
  for (const project of projectsOf(who)) {
    const found = devicesOf(project).find(({ device }) => same(device.dsid, dsid))
    if (found) return { project, ...found }
  }
  return refuse('该设备不存在！')
}
answer(api.deviceDetail, ({ dsid }, who) => {
  const { project, group, device } = find(dsid, who)
  return deviceRow(project, group, device)
})

// All checks come before the one `Object.assign`, so a refused call leaves the device untouched.
// Until the customer signs, a further call for the same device overwrites its place and picture.
answer(api.installDevice, ({ pcid, dsid, bid, floor, comment, installPicUrl, devtype, devTypeName, bindingSn, did }, who) => {
  const { project, group, device } = find(dsid, who)
  const kind = classOf(group.type).install
  // `find` goes by dsid alone, so the project that was sent must still match. A class without an
  // install kind has no screen and is refused too.
  if (!same(project.pcid, pcid) || !kind) refuse('该设备不存在！')
  if (signed.has(project.pcid)) refuse('该项目已经签收，不能再修改！')
  // Keeps the project's own number for the building, not the value sent, so `bid` stays a number
  // whichever way the request wrote it.
  const own = project.bids.find(own => same(own, bid)) ?? refuse('该建筑不属于本项目！')
  if (!installPicUrl) refuse('请上传附件')
  // Kind 4 sends no place: floor and comment keep what they had, and the report leaves out a
  // comment that is still `UNPLACED`.
  const place = kind === 4 ? {} : { floor, comment }
  const type = kind === 2 || kind === 3 ? { devtype, devtypename: devTypeName } : {}
  const cabinet = cabinetOf(bindingSn, who)
  if (kind === 2 && (!cabinet || !same(cabinet.did, did))) refuse('水柜编号信息有误')
  // For a kind other than 2 the last spread is `...false`, which adds nothing. For kind 2 the
  // serial number comes from the cabinet found, without the blanks that someone may have typed.
  Object.assign(device, { installed: true, bid: own, installpictureurl: installPicUrl, ...place, ...type, ...kind === 2 && { bindingSn: cabinet!.sn, did } })
})

// The report

const reported = new Set<number>()
/** When the customer signed for a project. */
const signed = new Map<number, number>()

// May be called again until the signature; the set holds the project once and the path stays the
// same. The check for an empty list matters, since `some` is false for a project with no devices
// and would let it through.
answer(api.finishInstall, ({ pcid }, who) => {
  const project = ownProject(pcid, who)
  const all = devicesOf(project)
  if (signed.has(project.pcid)) refuse('该项目已经签收！')
  if (!all.length || all.some(({ done }) => !done)) refuse('当前存在未完成设备')
  reported.add(project.pcid)
  return { outPath: `${who.origin}/demo/installed/${project.pcid}.pdf` }
})
answer(api.signReport, ({ pcid, qmurl }, who) => {
  const project = ownProject(pcid, who)
  if (!reported.has(project.pcid) || !qmurl) refuse('该项目还没有竣工报告！')
  const before = signed.get(project.pcid)
  // A repeat within `AGAIN` gets the same success as the first call, while the time kept is that
  // of the first signature. Later repeats are refused.
  if (before && Date.now() - before > AGAIN) refuse('该项目已经签收！')
  if (!before) signed.set(project.pcid, Date.now())
  return new Said('确认完成')
})

framed.get('/demo/installed/:file', (context) => {
  const project = projects.find(({ pcid }) => reported.has(pcid) && context.req.param('file') === `${pcid}.pdf`)
  if (!project) return context.notFound()
  // `filter(Boolean)` drops a missing number or building, an empty comment and the `false` that
  // stands in for `UNPLACED`, so the line has no gaps.
  const lines = devicesOf(project).map(({ group, device: { devno, bid, comment } }) =>
    [group.typeName, devno, findBuilding(bid)?.buildingName, comment !== UNPLACED && comment].filter(Boolean).join('  '))
  // Drawn anew for each request, so changes made between finishing and signing show up, and the
  // time printed is that of the download.
  const file = pdf([
    '设备安装竣工报告', '', `项目名称：${project.name}`, `项目编号：${project.code}`, `生成时间：${now()}`, `设备数量：${lines.length}`, '', ...lines,
  ])
  return context.body(Uint8Array.from(file), 200, { 'content-type': 'application/pdf' })
})
