// What happens outside the phone is caused by plain requests below /demo.
import { Hono } from 'hono'
import { toDataURL } from 'qrcode'
import { raise } from './areas/alarms.ts'
import { breakDown } from './areas/orders.ts'
import { happen } from './areas/devices.ts'
import { move } from './areas/home.ts'
import { notice } from './areas/video.ts'
import { documents, sign } from './areas/renovationContracts.ts'
import type { Id } from '../src/core/request.ts'
import { publish } from './bus.ts'
import { sentTo } from './codes.ts'
import { media } from './media.ts'
import { advertise, popOut } from './areas/overlays.ts'
import { pictures } from './pictures.ts'
import { codes as plainCodes } from './areas/extinguisherRegister.ts'
import { tags } from './areas/inspection.ts'
import { labels } from './areas/extinguisherLedger.ts'
import { apply } from './areas/renovationLending.ts'
import { testPoints } from './areas/maintenanceIntelligent.ts'
import { report } from './areas/maintenanceRecords.ts'
import { stockLabels } from './areas/projectStock.ts'
import { find } from './areas/risks.ts'
import { testWorks } from './areas/renovationWorks.ts'
import { webPage } from './framed.ts'
import { findBuilding, findPerson, findTeam } from './state.ts'
import { setMembership } from './areas/teams.ts'
import { readAgain } from './areas/water.ts'
import { renew } from './tokens.ts'

export const demo = new Hono()

demo.route('/media', media)
demo.route('/pictures', pictures)
demo.route('/contracts', documents)

/** What people send. Most of it may be left out. */
interface Told {
  bid?: Id, pid?: Id, camera?: Id, contractId?: Id, userid?: Id, orgCode?: Id, roleCode?: Parameters<typeof setMembership>[2], phone?: Id
  zone?: string, level?: 1 | 2 | 3, points?: Id, num?: number, value?: Id, photoPath?: string, linkUrl?: string
}
/** Something happens. The answer is what came of it, or the words of why nothing did. */
function cause(path: string, happen: (told: Told) => object | string) {
  demo.post(path, async (context) => {
    const outcome = happen(await context.req.json().catch(() => ({})))
    return typeof outcome === 'string' ? context.json({ msg: outcome }, 404) : context.json(outcome)
  })
}

/** A fire breaks out: `{ "bid": 201, "zone": "12层东侧走廊", "level": 1, "points": 3 }`; whatever is left out is chosen. */
cause('/alarm', ({ bid = 201, zone = '12层东侧走廊', level, points = 1 }) => findBuilding(bid) ? raise({ bid: Number(bid), zone, level, points: Number(points) }) : '没有该建筑')

/** A device fails: `{ "bid": 201 }`. */
cause('/fault', ({ bid = 201 }) => {
  const order = breakDown(bid)
  return order ? { bid: order.bid, faultId: order.faultId } : '没有可用的点位'
})

/** A water gauge reads something else: `{ "bid": 201, "pid": "201-2-13", "value": 0.1 }`. */
cause('/water', ({ bid = 201, pid = '', value }) => readAgain(bid, pid, Number(value)) ?? '没有该点位，或缺少读数')

/** The platform finds a hidden danger: `{ "bid": 201 }`. */
cause('/risk', ({ bid = 201 }) => findBuilding(bid) ? { bid: Number(bid), riskid: find(Number(bid)).riskid } : '没有该建筑')

/** A sensor, a door or an electrical device tells something new: `{ "bid": 201, "pid": "201-3001", "value": 35 }`; with `"online": 0` nothing more. */
cause('/sensor', ({ bid = 201, pid = '', ...news }) => happen(bid, pid, news) ?? '没有该设备')

/** A gas cylinder loses its filling: `{ "bid": 201, "pid": "201-11001" }`. */
cause('/gas', ({ bid = 201, pid = `${bid}-11001` }) => happen(bid, pid, { gasLevel: 1, fireLevel: 0.7 }) ?? '没有该设备')

/** A camera notices something: `{ "bid": 201, "camera": "201-1" }`. */
cause('/camera', ({ bid = 201, camera = `${bid}-1` }) => notice(bid, camera) ?? '没有该摄像头')

/** An owner applies for sensors: `{ "bid": 201, "num": 2 }`. */
cause('/lend', ({ bid = 201, num }) => findBuilding(bid) ? { bid: Number(bid), seq: apply({ bid, num }).seq } : '没有该建筑')

/** Somebody's place in a team changes: `{ "userid": 102, "orgCode": "100001", "roleCode": "GENERAL" }`; without a role the person is removed. */
cause('/team', ({ userid, orgCode, roleCode }) => {
  const [person, team] = [findPerson(userid), findTeam(orgCode)]
  if (!person || !team) return '没有该人员或团队'
  setMembership(team, person.userid, roleCode)
  return { members: team.members.length }
})

/** Somebody's login goes on under a new token, which the phone learns by the event bus: `{ "userid": 101 }`. */
cause('/token', ({ userid }) => {
  const person = findPerson(userid)
  const user = person && renew(person)
  return user ? { phones: publish(`${userid}/user/authorization/jwt/client`, { user }) } : '该人员没有登录'
})

/** The user's data moves to a new application, or back: `{ "moveStatus": true }`. */
cause('/move', told => Object.assign(move, told))

/** The last SMS code, the text of the last captcha picture and the last other message of a phone: `{ "phone": "13800000001" }`. */
cause('/code', ({ phone = '' }) => sentTo(String(phone)))

/** Devices are tested on site: `{ "bid": 202, "points": 5 }`; those of renovation works all at once. */
cause('/test', ({ bid = 202, points = 1 }) => ({ tested: testPoints(Number(bid), Number(points)), works: testWorks(bid) }))

/** Party A signs a renovation contract: `{ "contractId": 9001 }`; without one, the newest that waits for it. */
cause('/sign', ({ contractId }) => sign(contractId) ?? '没有待签署的合同')

/** An advert for everybody who comes in: `{ "photoPath": "static/img/guardplan.png", "linkUrl": "https://…" }`; empty, there is none. */
cause('/advert', ({ photoPath = '', linkUrl }) => {
  advertise({ photoPath, linkUrl })
  return {}
})

/** A new pop-out about the guarantee programme, which each user sees once. */
cause('/popout', popOut)

demo.get('/report/:file', (context) => {
  const file = report(context.req.param('file').replace('.pdf', ''))
  return file ? context.body(Uint8Array.from(file.bytes), 200, { 'content-type': file.type }) : context.notFound()
})

/** The tags of patrol points and the labels of extinguishers and of devices in stock, as QR codes to scan from the screen or to save. */
demo.get('/tags', async (context) => {
  const products = labels.map(([code, what]) => [`https://example.com/label?v=2&lableCode=${code}`, what] as const)
  const codes = await Promise.all([...tags(), ...stockLabels, ...products].map(async ([text, what]) =>
    `<h2>${what}</h2><img width="240" height="240" src="${await toDataURL(text, { width: 480 })}">`))
  return context.html(webPage('标签', [...codes, '<h2>灭火器台账的明码</h2>', ...plainCodes().map(([code, what]) => `<p>${code}：${what}</p>`)].join('')))
})
