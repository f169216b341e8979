// @vitest-environment node
import { expect, it, vi } from 'vitest'
import * as register from '../../src/areas/extinguishers/register/api.ts'
import * as inspection from '../../src/areas/inspection/api.ts'
import type { Endpoint } from '../../src/core/request.ts'
import { calls, type Paged } from '../answer.ts'
import { findPerson, findTeam } from '../state.ts'
import { day } from '../time.ts'
import './extinguisherRegister.ts'
import './inspection.ts'
import { end, jobOf } from './maintenanceIntelligent.ts'
import { countTold } from './messages.ts'
import './maintenanceClassic.ts'

vi.hoisted(() => vi.setSystemTime(`${new Date().toISOString().slice(0, 10)}T16:00:00+08:00`)) // the day's reminders are out

const who = { person: findPerson(101), team: findTeam('100001'), token: '', origin: '' }
const answered = <Input, Data>({ path }: Endpoint<Input, Data>, input: Input) => calls.get(path)!.handler(input as never, who as never) as unknown
const listed = <Input, Row>(endpoint: Endpoint<Input, Row[]>, input: Input) => (answered(endpoint, input) as Paged<Row[]>).data
const page = { page: 1, limit: 99 }
const bid = 202
const told = () => countTold(bid, '2026', '9999')

it.each<[string, () => void, more: number]>([
  ['a job ends', () => end(jobOf(bid)!), 1],
  ['all extinguishers are checked', () => {
    const { questions } = answered(register.questions, {}) as { questions: register.Question[] }
    const due = listed(register.extinguishers, { ...page, bid, cutoffStatus: '1' } as never)
    for (const { eid = '' } of due) answered(register.sendCheck, { bid: String(bid), eid: String(eid), questions, pic: [], remark: '', result: '0' })
  }, 0],
  ['the last patrol of the day is done', () => {
    const today = day(new Date())
    for (const { partDayId, status } of listed(inspection.dailyList, { ...page, bid, startDay: today, endDay: today } as never)) {
      if (status === 0) answered(inspection.addDaily, { bid, partDayId, option: [], endTime: `${today} 16:00:00` } as never)
    }
  }, 0],
])('what was sent stays counted when %s', (_, happens, more) => {
  const before = told()
  happens()
  expect(told()).toBe(before + more)
})
