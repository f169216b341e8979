import { expect, it } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { routes } from '../../../shell/routes'
import type { MessageRecord } from '../api'
import { targetOf, types } from './kinds'

const router = createRouter({ history: createMemoryHistory(), routes })
const list = { orgCode: '100001', ruleTime: 120 }
const message: MessageRecord = {
  title: '滨江商务中心A座', subTitle: '东门', createTime: '2024-05-03 08:07:09', objId: 31, bid: 201, pid: 57, pointid: '58', devtype: '1968',
  vid: 9, path: 'https://example.com/a.m3u8', wbstatus: 2, target: '2024-04-01', flowStatus: '0',
}
const lead = (typeId: number, change: MessageRecord = {}) => targetOf(types[typeId]!, { ...message, ...change }, list)

it('every type has its list, and every target gets what its address needs', () => {
  for (const [typeId, { name }] of Object.entries(types)) {
    expect(router.hasRoute(name), name).toBe(true)
    const target = lead(Number(typeId))
    if (typeof target !== 'object') continue
    const path = router.getRoutes().find(route => route.name === target.name)?.path
    expect(path, target.name).toBeDefined()
    const given = Object.keys({ ...target.needs, ...target.more })
    expect(given, target.name).toEqual(expect.arrayContaining([...path!.matchAll(/:(\w+)/g)].map(([, param]) => param)))
  }
})

it.each<[what: string, typeId: number, change: MessageRecord, target: unknown]>([
  ['an application that waits', 2, {}, { name: 'teammanageinfo', stored: { selectOrg: '100001' } }],
  ['a decided application', 2, { flowStatus: 1 }, undefined],
  ['a message about nothing', 1, {}, undefined],
  ['a repaired fault', 5, { flowStatus: 6 }, { name: 'faultDetail', more: { flowstatus: '0', frommsg: 'msg', orgCode: '100001', ruleTime: 120 } }],
  ['a finished job, even an intelligent one', 7, { isold: 0 }, { name: 'maintainReport', needs: { bid: 201, planid: 31 } }],
  ['a running job', 7, { wbstatus: '0' }, { name: 'maintainLasting' }],
  ['a running intelligent job', 7, { wbstatus: 0, isold: '0' }, '请至智能维保模块'],
  ['a job in another state', 7, { wbstatus: 1 }, ''],
  ['a patrol point', 10, {}, { name: 'positiondetail', needs: { bid: 201, pid: 57 }, more: { flag: false } }],
  ['a patrol of the building, as 0', 10, { pid: '0' }, { name: 'inspectiondetail', more: { buildName: '滨江商务中心A座' } }],
  ['a patrol of the building, as nothing', 10, { pid: null }, { name: 'inspectiondetail' }],
  ['three phases', 11, {}, { more: { type: 'tab0', genre: '1' }, stored: { buildbid: 201, buildpid: 57, buildpointid: '58', type: 'tab0', genre: '1' } }],
  ['an arc detector', 11, { devtype: 1969 }, { more: { type: 'tab2' }, stored: { genre: '' } }],
  ['an unknown electrical device', 11, { devtype: 2016 }, '信息有误!'],
  ['a displacement sensor', 24, {}, { needs: { bid: 201, pid: '58' } }],
  ['a fire without its building', 4, { bid: undefined }, '信息有误!'],
  ['an extinguisher without its id', 9, { objId: '' }, '信息有误!'],
  ['a building without a name', 15, { title: undefined }, { name: 'linkagedetail', needs: { bid: 201 } }],
])('%s', (_, typeId, change, target) => {
  const found = lead(typeId, change)
  if (target && typeof target === 'object') expect(found).toMatchObject(target)
  else expect(found).toBe(target)
})

it('a camera travels as one text, without what is missing', () => {
  expect(lead(25, { path: undefined, title: null! })).toMatchObject({ query: { data: '{"pid":57,"bid":201,"id":9,"localtion":"东门"}' } })
})
