// What lies over the application now and then: the advert, the pop-out about buildings. There are none until a request to /demo brings one.
import * as api from '../../src/core/api.ts'
import { answer, answerAnyone, refuse } from '../answer.ts'
import { newId, same } from '../ids.ts'

const adverts: api.Advert[] = []
let popout: { id: number, read: Set<number> } | undefined

answer(api.adverts, () => adverts)
answer(api.popoutInfo, (_, { person }) => popout && { id: popout.id, status: popout.read.has(person.userid) ? 1 : 0 })
answer(api.popoutRead, ({ id }, { person }) => {
  if (same(popout?.id, id)) popout!.read.add(person.userid)
  return []
})
answerAnyone(api.versionComparison, () => refuse('已是最新版本'))

export function advertise(advert?: api.Advert) {
  adverts.splice(0, adverts.length, ...advert?.photoPath ? [advert] : [])
}
export function popOut() {
  popout = { id: newId(), read: new Set() }
  return { id: popout.id }
}
