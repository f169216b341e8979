// Monthly fire-prevention checks: one is due each month, and there may be more.
import * as api from '../../src/areas/inspection/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, refuse, type Who } from '../answer.ts'
import { knownBuilding, sumUp } from './buildings.ts'
import { isPassedOn } from './register.ts'
import { newId, same } from '../ids.ts'
import { shown } from '../pictures.ts'
import { findPerson, state, type Building } from '../state.ts'
import { day } from '../time.ts'

interface Check extends api.MonthlyCheck { monthId: number, bid: number, month: string, saved: number }

const monthBack = (back: number) => day(new Date(new Date().getFullYear(), new Date().getMonth() - back, 1)).slice(0, 7)
const inCharge = ({ teams }: Building) => teams.flatMap(({ people }) => people.filter(({ roleCode }) => roleCode === 'MANAGER')).map(({ userid }) => findPerson(userid)!)

const person = (userid: number) => ({ attend: findPerson(userid)?.userName, attendId: userid })
/** Before the start most months had their check. */
const checks: Check[] = state.buildings.flatMap(building => Array.from({ length: 11 }, (_, i) => i + 1).filter(back => (building.bid + back) % 5).map((back): Check => {
  const month = monthBack(back)
  const [manager] = inCharge(building)
  return {
    monthId: newId(), bid: building.bid, month, saved: Date.parse(`${month}-18T15:40`), startTime: `${month}-18 14:05:00`, checkPart: back % 2 ? '地下车库及设备用房' : '营业区域', department: '安全管理部',
    checkLeader: back % 3 ? '物业工程部' : '', noter: manager?.userName, noterId: manager?.userid, satrap: manager?.userName, satrapid: manager?.userid,
    question: back % 2 ? '地下一层疏散指示灯两处不亮，3号防火门闭门器损坏。' : '', content: back % 2 ? '已更换指示灯，闭门器报修，三日内完成。' : '',
    attend: [person(101), person(106 + back), person(130)], pic: back % 2 ? [{ path: '/static/img/zixun.png' }] : [],
  }
}))

const title = (month: string) => `${month.slice(0, 4)}年${Number(month.slice(5))}月防火检查`
function rows(bid: number): api.MonthlyRow[] {
  return Array.from({ length: 12 }, (_, back) => monthBack(back)).flatMap((month, back) => {
    const [year, of] = month.split('-').map(Number) as [number, number]
    const open = { forView: title(month), openTime: `${month}-01 00:00`, closeTime: `${day(new Date(year, of, 0))} 23:59` }
    const own = checks.filter(check => check.bid === bid && check.month === month)
    if (!own.length) return [{ ...open, monthId: Number(`${bid}${month.replace('-', '')}`), status: back ? 3 : 0, hasSync: 0 }]
    return own.map(({ monthId, saved }) => ({ ...open, monthId, status: 2, hasSync: Number(isPassedOn(bid, saved)) }))
  })
}
answer(api.monthlyList, ({ bid, ...query }, who) => paged(rows(knownBuilding(bid, who).bid), query))
answer(api.managers, ({ bid }, who) => inCharge(knownBuilding(bid, who)).map(({ userid, userName }) => ({ orgBManager: userName, orgBManagerId: userid })))

function find(bid: Id, monthId: Id, who: Who) {
  knownBuilding(bid, who)
  return checks.find(check => same(check.monthId, monthId) && same(check.bid, bid)) ?? refuse('该检查记录不存在！')
}
answer(api.monthlyDetail, ({ bid, monthId }, who) => {
  const { saved: _saved, month: _month, pic, ...check } = find(bid, monthId, who)
  return { ...check, pic: pic && shown(pic, who) }
})

function complete({ checkPart, department, attend, startTime = '' }: api.MonthlyCheck) {
  if (!checkPart || !department || !attend?.length) refuse('必填项不完整！')
  return startTime.slice(0, 7)
}
answer(api.addMonthly, ({ bid, endTime: _endTime, ...check }, who) => {
  checks.push({ ...check, month: complete(check), monthId: newId(), bid: knownBuilding(bid, who).bid, saved: Date.now() })
})
answer(api.editMonthly, ({ bid, monthId, ...check }, who) => {
  Object.assign(find(bid, monthId, who), check, { month: complete(check), saved: Date.now() })
})
answer(api.deleteMonthly, ({ bid, monthId }, who) => {
  checks.splice(checks.indexOf(find(bid, monthId, who)), 1)
})

/** Whether a building had its check in a month, "2024-05". */
export const checkedIn = (bid: number, month: string) => checks.some(check => check.bid === bid && check.month === month)
sumUp('moonDetail', bid => ({ isDo: checkedIn(bid, monthBack(0)) }))
