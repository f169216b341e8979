// What linked devices did, and what supervision noticed: records that people only read.
import { linkageEvents, managementEvents, type EventQuery, type GangedEvent } from '../../src/areas/alarms/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, teamOf, type Who } from '../answer.ts'
import { history, type Device } from './devices.ts'
import { fans } from './gasfire.ts'
import { mixed, same } from '../ids.ts'
import { maintainedAt } from './maintenanceIntelligent.ts'
import { tell } from './messages.ts'
import { doors, shutters } from './sensors.ts'
import { buildingsOf, state } from '../state.ts'
import { ago } from '../time.ts'

/**
 * Serves two kinds of events, linked and supervised, as searchable lists and as messages. At load,
 * records makes a fixed series for each building; told instead turns the history of real devices
 * into events whenever it is asked. show joins both for one building, newest first, and registers
 * the list and the messages on that same joined data. No call here stores anything.
 */
type Kind = [devName: string, states: string[]]
const linked: Kind[] = [['消防电梯', ['迫降', '复位']], ['应急照明', ['启动', '复位']]]
const supervised: Kind[] = [['信号阀', ['监管', '监管恢复']], ['水流指示器', ['动作', '复位']], ['压力开关', ['动作', '复位']]]
const places = ['地下一层机房', '3层东侧楼梯间', '屋面', '12层电梯前室', '1层大堂']

type Event = GangedEvent & { bid: number, firstTime: string }
/**
 * Gives each building 24 events, spaced by the given hours and shifted by the building's last
 * digit. For bid 203, i = 2 and 9 hours, ago gets 25 + 3 * 43 + 2 * 540 = 1234. Kinds, states and
 * places rotate with i.
 */
function records(kinds: Kind[], hours: number) {
  return state.buildings.flatMap(({ bid }) => Array.from({ length: 24 }, (_, i): Event => {
    const [devName, states] = kinds[(bid + i) % kinds.length]!
    return {
      id: bid * 100 + i, bid, devName, devStatusName: states[i % states.length], pointDesc: `${places[(bid + i * 2) % places.length]}${devName}`,
      devNum: `03-${200 + i}`, firstTime: ago(25 + bid % 10 * 43 + i * hours * 60),
    }
  }))
}

/** Shutters, fans and fire doors tell what they did themselves. */
const told = <State extends object>(devices: Device<State>[], devName: string, word: (state: State, device: Device<State>) => string) => (bid: Id) =>
  devices.filter(device => same(device.bid, bid)).flatMap(device => history(device, (state, firstTime): Event => ({
    id: `${device.pid} ${firstTime}`, bid: device.bid, devName, devStatusName: word(state, device), pointDesc: device.place + devName, devNum: device.pid, firstTime,
  })))

/** The events of a building in its list; the latest ones and an old one as messages, too. */
function show(made: Event[], own: (bid: Id) => Event[], events: typeof linkageEvents, typeId: number, subTitle: string) {
  // Built again for each request, so what a device did since the start is included. The sort is
  // needed because two series are joined; the messages below pick by position.
  const rowsOf = (bid: Id) => [...made.filter(row => same(row.bid, bid)), ...own(bid)].sort((a, b) => b.firstTime.localeCompare(a.firstTime))
  answer(events, (query: EventQuery, who: Who) => {
    const { bid, startDay, endDay, search = '' } = query
    // A building of another team gives an empty page, not a refusal.
    const mine = buildingsOf(teamOf(who).orgCode).some(building => same(building.bid, bid))
    // Both days are included, since only the date part is compared. The search runs over number
    // and description joined together.
    const found = rowsOf(bid).filter(({ firstTime, devNum = '', pointDesc = '' }) =>
      firstTime.slice(0, 10) >= startDay && firstTime.slice(0, 10) <= endDay && (devNum + pointDesc).includes(search.trim()))
    return paged(mine ? found.map(row => ({ ...row, hasTag: maintainedAt(row.bid, row.firstTime) ? mixed(1) : 0 })) : [], query)
  })
  // Positions 0 to 3 and 20 make at most five messages for a building.
  tell(typeId, ({ orgCode }) => buildingsOf(orgCode).flatMap(({ bid, buildingName }) => rowsOf(bid).filter((_, i) => i < 4 || i === 20).map(
    ({ pointDesc, devStatusName, firstTime }) => ({ title: buildingName, subTitle, content: `${pointDesc}：${devStatusName}`, createTime: firstTime, bid }),
  )))
}
/**
 * Each entry is a function from a building to its events. Fans are split by type because told
 * takes one name for all its devices; the names must match the types in gasfire.ts.
 */
const linkedDevices = [
  told(shutters, '防火卷帘', ({ doorStatus }) => doorStatus ? '下降到位' : '复位'),
  ...['排烟风机', '正压送风机'].map(type => told(fans.filter(fan => fan.type === type), type, ({ running }) => running ? '启动' : '停止')),
]
show(records(linked, 9), bid => linkedDevices.flatMap(events => events(bid)), linkageEvents, 15, '联动')
// A door counts as restored when its state equals its own usual one, so a door that normally
// stands open is judged by that.
show(records(supervised, 13), told(doors, '防火门监控器', ({ devstatus }, { usual }) => devstatus === usual.devstatus ? '监管恢复' : '监管'), managementEvents, 6, '监管')
