// What happens outside the phone is caused by plain requests below /demo.
import { Hono } from 'hono'
import { toDataURL } from 'qrcode'
import { raise } from './areas/alarms.ts'
import { breakDown } from './areas/orders.ts'
import { happen } from './areas/devices.ts'
import { move } from './areas/home.ts'
import { notice } from './areas/video.ts'
import { documents, sign } from './areas/renovationContracts.ts'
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

/** A fire breaks out: `{ "bid": 201, "zone": "12层东侧走廊", "level": 1, "points": 3 }`; whatever is left out is chosen. */
demo.post('/alarm', async (context) => {
  const { bid = 201, zone = '12层东侧走廊', level, points } = await context.req.json().catch(() => ({}))
  return findBuilding(bid) ? context.json(raise({ bid: Number(bid), zone, level, points })) : context.json({ msg: '没有该建筑' }, 404)
})

/** A device fails: `{ "bid": 201 }`. */
demo.post('/fault', async (context) => {
  const { bid = 201 } = await context.req.json().catch(() => ({}))
  const order = breakDown(bid)
  return order ? context.json({ bid: order.bid, faultId: order.faultId }) : context.json({ msg: '没有可用的点位' }, 404)
})

/** A water gauge reads something else: `{ "bid": 201, "pid": "201-2-13", "value": 0.1 }`. */
demo.post('/water', async (context) => {
  const { bid = 201, pid, value } = await context.req.json().catch(() => ({}))
  const row = readAgain(bid, pid, Number(value))
  return row ? context.json(row) : context.json({ msg: '没有该点位，或缺少读数' }, 404)
})

/** The platform finds a hidden danger: `{ "bid": 201 }`. */
demo.post('/risk', async (context) => {
  const { bid = 201 } = await context.req.json().catch(() => ({}))
  return findBuilding(bid) ? context.json({ bid: Number(bid), riskid: find(Number(bid)).riskid }) : context.json({ msg: '没有该建筑' }, 404)
})

/** A sensor, a door or an electrical device tells something new: `{ "bid": 201, "pid": "201-3001", "value": 35 }`; with `"online": 0` nothing more. */
demo.post('/sensor', async (context) => {
  const { bid = 201, pid, ...news } = await context.req.json().catch(() => ({}))
  const now = happen(bid, pid, news)
  return now ? context.json(now) : context.json({ msg: '没有该设备' }, 404)
})

/** A gas cylinder loses its filling: `{ "bid": 201, "pid": "201-11001" }`. */
demo.post('/gas', async (context) => {
  const { bid = 201, pid = `${bid}-11001` } = await context.req.json().catch(() => ({}))
  const now = happen(bid, pid, { gasLevel: 1, fireLevel: 0.7 })
  return now ? context.json(now) : context.json({ msg: '没有该设备' }, 404)
})

/** A camera notices something: `{ "bid": 201, "camera": "201-1" }`. */
demo.post('/camera', async (context) => {
  const { bid = 201, camera = `${bid}-1` } = await context.req.json().catch(() => ({}))
  const alarm = notice(bid, camera)
  return alarm ? context.json(alarm) : context.json({ msg: '没有该摄像头' }, 404)
})

/** An owner applies for sensors: `{ "bid": 201, "num": 2 }`. */
demo.post('/lend', async (context) => {
  const { bid = 201, num } = await context.req.json().catch(() => ({}))
  return findBuilding(bid) ? context.json({ bid: Number(bid), seq: apply({ bid, num }).seq }) : context.json({ msg: '没有该建筑' }, 404)
})

/** Somebody's place in a team changes: `{ "userid": 102, "orgCode": "100001", "roleCode": "GENERAL" }`; without a role the person is removed. */
demo.post('/team', async (context) => {
  const { userid, orgCode, roleCode } = await context.req.json().catch(() => ({}))
  const [person, team] = [findPerson(userid), findTeam(orgCode)]
  if (!person || !team) return context.json({ msg: '没有该人员或团队' }, 404)
  setMembership(team, person.userid, roleCode)
  return context.json({ members: team.members.length })
})

/** Somebody's login goes on under a new token, which the phone learns by the event bus: `{ "userid": 101 }`. */
demo.post('/token', async (context) => {
  const { userid } = await context.req.json().catch(() => ({}))
  const person = findPerson(userid)
  const user = person && renew(person)
  return user ? context.json({ phones: publish(`${userid}/user/authorization/jwt/client`, { user }) }) : context.json({ msg: '该人员没有登录' }, 404)
})

/** The user's data moves to a new application, or back: `{ "moveStatus": true }`. */
demo.post('/move', async context => context.json(Object.assign(move, await context.req.json().catch(() => ({})))))

/** The last SMS code, the text of the last captcha picture and the last other message of a phone: `{ "phone": "13800000001" }`. */
demo.post('/code', async (context) => {
  const { phone = '' } = await context.req.json().catch(() => ({}))
  return context.json(sentTo(String(phone)))
})

/** Devices are tested on site: `{ "bid": 202, "points": 5 }`; those of renovation works all at once. */
demo.post('/test', async (context) => {
  const { bid = 202, points = 1 } = await context.req.json().catch(() => ({}))
  return context.json({ tested: testPoints(Number(bid), Number(points)), works: testWorks(bid) })
})
demo.get('/report/:file', (context) => {
  const file = report(context.req.param('file').replace('.pdf', ''))
  return file ? context.body(Uint8Array.from(file.bytes), 200, { 'content-type': file.type }) : context.notFound()
})

/** The tags of patrol points and the labels of extinguishers and of devices in stock, as QR codes to scan from the screen or to save. */
demo.get('/tags', async (context) => {
  const codes = await Promise.all([...tags(), ...stockLabels, ...labels.map(([code, what]) => [`https://example.com/label?v=2&lableCode=${code}`, what] as const)].map(async ([text, what]) => `<h2>${what}</h2><img width="240" height="240" src="${await toDataURL(text, { width: 480 })}">`))
  return context.html(webPage('标签', [...codes, '<h2>灭火器台账的明码</h2>', ...plainCodes().map(([code, what]) => `<p>${code}：${what}</p>`)].join('')))
})

/** Party A signs a renovation contract: `{ "contractId": 9001 }`; without one, the newest that waits for it. */
demo.post('/sign', async (context) => {
  const { contractId } = await context.req.json().catch(() => ({}))
  const signed = sign(contractId)
  return signed ? context.json(signed) : context.json({ msg: '没有待签署的合同' }, 404)
})

/** An advert for everybody who comes in: `{ "photoPath": "static/img/guardplan.png", "linkUrl": "https://…" }`; empty, there is none. */
demo.post('/advert', async (context) => {
  advertise(await context.req.json().catch(() => undefined))
  return context.json({})
})

/** A new pop-out about the guarantee programme, which each user sees once. */
demo.post('/popout', context => context.json(popOut()))
