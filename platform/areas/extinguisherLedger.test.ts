// @vitest-environment node
import { expect, it } from 'vitest'
import * as ledger from '../../src/areas/extinguishers/ledger/api.ts'
import * as register from '../../src/areas/extinguishers/register/api.ts'
import * as monitor from '../../src/areas/sensors/api.ts'
import type { Endpoint } from '../../src/core/request.ts'
import { calls, type Paged, type Said } from '../answer.ts'
import { findPerson, findTeam, state } from '../state.ts'
import { happen } from './devices.ts'
import './extinguisherLedger.ts'
import './extinguisherRegister.ts'

const who = (userid = 101) => ({ person: findPerson(userid), team: findTeam('100001'), token: '', origin: 'http://localhost' })
const answered = <Input, Data>({ path }: Endpoint<Input, Data>, input: Input, userid?: number) => calls.get(path)!.handler(input as never, who(userid) as never) as unknown
const listed = <Input, Row>(endpoint: Endpoint<Input, Row[]>, input: Input) => (answered(endpoint, input) as Paged<Row[]>).data

const page = { page: 1, limit: 99, search: '' }
const inLedger = (bid: number) => listed(ledger.extinguishers, { ...page, bid, floor: '', devtype: '', devKind: '1', type: '', life: true, check: '', checkState: '' })
const inMonitor = (bid: number) => listed(monitor.extinguishers, { ...page, bid, status: 2 })

/** What both areas say of each smart extinguisher. */
const byLedger = (bid: number) => inLedger(bid).map(({ id, plainCode, devtypeName, gIotExtinguisherState: now }) => ({
  plainCode, kind: devtypeName, value: now?.value, flag: now?.tag, wrong: !!now?.runningState,
  log: listed(ledger.sensorLog, { ...page, id, time: '' }).map(({ faultInfo, value, logtime }) => [faultInfo, value, logtime]),
}))
const byMonitor = (bid: number) => inMonitor(bid).map(({ pid = '', devno, devTypeName, value, flag, devstatus, temp, press, move }) => ({
  plainCode: devno, kind: devTypeName, value, flag, wrong: [devstatus, temp, press, move].some(Number),
  log: listed(monitor.extinguisherRecords, { ...page, bid, pid }).map(({ statusval, value, logtime }) => [statusval, value, logtime]),
}))
const sorted = (rows: { plainCode?: string }[]) => rows.sort((a, b) => a.plainCode!.localeCompare(b.plainCode!))

it('ledger and monitor tell the same of each extinguisher, also of a new one and of one that was scrapped', () => {
  const form = {
    bid: 201, floor: '3', buildingNo: '301室', devName: '', devKind: '1', plainCode: 'NEW1', devtype: '12', devtypeName: '手提式二氧化碳灭火器',
    deviceModel: '', standards: 3, productionTime: '2026-01-05', lastFillingTime: '2026-01-05',
    serviceLife: '10', checkCycle: '2', fillingCycle: '2', supplierId: '64', imeiNo: '1', unit: '1', minval: '1.1', maxval: '1.4', simNo: '1', operatorId: '1', attaches: [],
  }
  answered(ledger.addExtinguisher, form)
  const { pid } = inMonitor(201).find(({ devno }) => devno === 'NEW1')!
  expect(inLedger(201).find(({ plainCode }) => plainCode === 'NEW1')!.gIotExtinguisherState).not.toHaveProperty('value', expect.anything())
  happen(201, pid!, { value: 1.05, temp: 0, move: 0 })
  expect(byLedger(201).find(({ plainCode }) => plainCode === 'NEW1')).toMatchObject({ value: 1.05, flag: 1, wrong: true, log: [['压力泄放', 1.05, expect.anything()]] })
  answered(ledger.service, { type: 0, deviceId: inLedger(201)[3]!.id, lastFillingTime: '' })
  for (const { bid } of state.buildings.filter(({ bid }) => bid < 208)) expect(sorted(byLedger(bid))).toEqual(sorted(byMonitor(bid)))
})

it('a failed check has one opinion', () => {
  const [failed] = listed(ledger.needingService, { ...page, bid: 201, floor: '', devtype: '', devKind: '', type: 2 })
  const { gIotExtinguisherCheck: check } = answered(ledger.extinguisher, { id: failed!.id, addCheck: true }) as ledger.Extinguisher
  const say = (suggest: string, userid: number) => answered(ledger.service, { type: 2, deviceId: failed!.id, checkId: check!.id, suggest }, userid)
  say('已更换', 101)
  expect(() => say('未发现问题', 104)).toThrow('该检查已有处理意见！')
  expect(answered(ledger.checkRecord, { id: check!.id! })).toMatchObject({ suggest: '已更换' })
})

it('an extinguisher that is registered again after a lost answer is the one that was made; anybody else hears that it is there', () => {
  const form = {
    bid: '201', code: 'X9', model: '', brand: '', deliveryTime: '2024/01/01', useYear: 8, typeId: '1', fillerId: '3',
    units: 'KG', capacify: '4', location: '北门', fireBoxCode: '', pic: [],
  }
  const add = (userid?: number) => (answered(register.addExtinguisher, form, userid) as Said<{ eid: number }>).data
  expect(add()).toEqual(add())
  expect(() => add(104)).toThrow('该灭火器已登记！')
})
