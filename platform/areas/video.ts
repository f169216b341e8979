// Cameras, and what they noticed.
import * as api from '../../src/areas/video/api.ts'
import type { Id } from '../../src/core/request.ts'
import { answer, paged, refuse, teamOf, type Who } from '../answer.ts'
import { isAsked, same } from '../ids.ts'
import { buildingsOf, state } from '../state.ts'
import { DAY, text } from '../time.ts'
import { countCameras } from './appBuildings.ts'
import { isKnown, knownBuilding } from './buildings.ts'
import { tell } from './messages.ts'
import { allPoints, pointsOf } from './points.ts'

interface Camera { bid: number, id: string, pid: Id, place: string, path: string, points: Id[] }
interface Alarm { camera: Camera, at: number, what?: string }

/** By turns outdoors and indoors. */
const spots = ['东门通道', '1层大堂', '地下车库入口', '2层电梯厅', '消防车道', '访客服务台']
/** One building has the app and no camera; one camera can't be reached. */
const cameras = state.buildings.flatMap(({ bid }) => Array.from({ length: bid === 204 ? 0 : bid === 201 ? 13 : 3 }, (_, n): Camera => ({
  bid, id: `${bid}-${n + 1}`, pid: pointsOf(bid)[n]?.id ?? `${bid}${n}`, place: `${spots[n % spots.length]}${n >= spots.length ? n : ''}`,
  path: `/demo/media/live/${n === 2 ? 'gone' : `${n % 2 ? 'lobby' : 'lane'}/${bid}-${n + 1}.m3u8`}`, points: pointsOf(bid).slice(n * 2, n * 2 + 3).map(({ id }) => id),
})))
countCameras(bid => cameras.filter(camera => same(camera.bid, bid)).length)

const events = ['消防通道被车辆占用', '值班人员离岗超过10分钟', '发现烟雾', undefined, '有人闯入']
/** Newest first. */
const alarms: Alarm[] = cameras.flatMap((camera, n) => Array.from({ length: camera.bid === 201 ? 3 : 1 }, (_, i) => ({
  camera, at: Date.now() - (i * 9 + n % 13 * 2) * DAY - n * 600_000, what: events[(n + i) % events.length],
}))).sort((a, b) => b.at - a.at)

/** A camera notices something now. */
export function notice(bid: Id, id: Id) {
  const camera = cameras.find(one => same(one.bid, bid) && same(one.id, id))
  if (camera) alarms.unshift({ camera, at: Date.now(), what: events[0] })
  return camera && { place: camera.place, what: events[0] }
}

const known = (bid: Id | undefined, who: Who) => knownBuilding(bid ?? '', who).bid
const inBuilding = (bid: Id | undefined, who: Who) => {
  const id = known(bid, who)
  return cameras.filter(camera => camera.bid === id)
}
const find = (id: Id | undefined, who: Who) => cameras.find(camera => same(camera.id, id) && isKnown(camera.bid, who)) ?? refuse('该摄像头不存在！')

answer(api.videoBuildings, ({ search = '', ...query }, who) =>
  paged(buildingsOf(teamOf(who).orgCode, 'APP_VIDEO').filter(({ buildingName }) => buildingName.includes(search.trim())).map(({ bid, buildingName }) => ({ bid, buildingName })), query))
answer(api.plainCameras, ({ bid, search = '', ...query }, who) =>
  paged(inBuilding(bid, who).filter(({ place }) => place.includes(search.trim())).map(({ place, path }) => ({ position: place, path: who.origin + path })), query))
answer(api.cameras, ({ bid, search = '', ...query }, who) =>
  paged(inBuilding(bid, who).filter(({ place }) => place.includes(search.trim())).map(({ id, pid, place, path }) => ({ id, pid, bid, localtion: place, path: who.origin + path })), query))

answer(api.alarmRecords, ({ bid, vid, startTime, endTime, ...query }, who) => {
  const id = known(bid, who)
  const own = alarms.filter(({ camera, at }) => camera.bid === id && isAsked(vid, camera.id) && (!startTime || text(new Date(at)) >= startTime) && (!endTime || text(new Date(at)) <= endTime))
  return paged(own.map(({ camera, at, what }, n) => ({
    picurl: `${who.origin}/demo/media/corridor.svg`, statusval: what, comment: camera.place, logtime: n % 2 ? String(at) : at, ...n % 4 !== 2 && { brandname: '安视', devnum: `AS-${camera.id}` },
  })), query)
})
answer(api.cameraPoint, ({ pid }, who) => {
  const { bid, place } = cameras.find(camera => same(camera.pid, pid) && isKnown(camera.bid, who)) ?? refuse('该摄像头不存在！')
  return { pointid: String(pid), devtypename: '智能摄像头', comment: `${place}上方`, floor: bid % 2 ? 1 : -1 }
})

const row = ({ devtypeName, pointid, comment }: typeof allPoints[number]) => ({ devtypename: devtypeName, devnum: pointid, comment })
answer(api.relatedPoints, ({ vid, ...query }, who) => {
  const camera = find(vid, who)
  return paged(camera.points.map(id => ({ id: `r${String(id)}`, ...row(allPoints.find(point => same(point.id, id))!) })), query)
})
answer(api.otherPoints, ({ vid, search = '', ...query }, who) => {
  const camera = find(vid, who)
  const others = pointsOf(camera.bid).filter(({ id, pointid, comment }) =>
    !camera.points.some(other => same(other, id)) && (pointid + comment).includes(search.trim()))
  return paged(others.map(point => ({ pid: point.id, ...row(point) })), query)
})
answer(api.bindPoints, ({ binds = [] }, who) => {
  for (const { pid, vid } of binds) {
    const camera = find(vid, who)
    if (!camera.points.some(id => same(id, pid))) camera.points.push(pid)
  }
})
answer(api.unbindPoint, ({ pid, vid }, who) => {
  const camera = find(vid, who)
  camera.points = camera.points.filter(id => !same(`r${String(id)}`, pid))
})

tell(25, ({ orgCode }, { origin }) => buildingsOf(orgCode).flatMap(({ bid, buildingName }) => alarms.filter(({ camera }) => camera.bid === bid).map(({ camera, at, what = '报警' }) => ({
  title: buildingName, subTitle: camera.place, content: what, createTime: text(new Date(at)), bid, pid: camera.pid, vid: camera.id, path: origin + camera.path,
}))))
