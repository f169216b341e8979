// Push notifications: the phone's address for them, and where an opened one leads.
import { push } from '../device/push'
import { open, router, type RouteName } from '../core/navigation'
import type { Id } from '../core/request'
import { findTeam, readHeaders, same, switchTeam } from '../core/session'
import { fetchTeams } from '../core/teamlist'
import { toastTip } from '../core/toast'

const RETRIES = 10

/** Keeps the phone's address for the next login, which sends it. It comes late: the phone registers at its own pace. */
export async function getRegistrationID() {
  for (let callNum = 0; callNum <= RETRIES; callNum++) {
    await new Promise(resolve => setTimeout(resolve, 1000))
    const id = await push.registrationID()
    if (id) return localStorage.setItem('registrationID', id)
  }
}

interface Extra { type: Id, orgCode: Id }

/** The message lists by type; other types have none to open. */
const lists = new Map(Object.entries<RouteName>({
  1: 'noticesystem',
  2: 'noticeapplyteam',
  3: 'noticebuilding',
  4: 'noticefire',
  5: 'noticefault',
  6: 'noticemanager',
  7: 'noticewb',
  8: 'noticemonthly',
  9: 'noticeextinguisher',
  11: 'noticeelectricalsafety',
  14: 'noticeproprietor',
  15: 'noticelinkage',
  20: 'noticedefect',
  23: 'noticeqitigangping',
  24: 'noticeweiyi',
  25: 'noticevideo',
}))

let latest = 0

/** Leads to the notification's message list, in its team; unless the user has gone on meanwhile. */
export async function onOpenNotification(extraParam: unknown) {
  const extra = parse(extraParam)
  if (!extra) return console.warn('A notification without type and team')
  const mine = ++latest
  await inside()
  const page = router.currentRoute.value
  const reply = await fetchTeams()
  if (mine !== latest || page !== router.currentRoute.value) return
  if (!reply.ok) toastTip(reply.msg)
  else if (reply.data.length) makesure(extra)
}

function parse(text: unknown): Extra | undefined {
  try {
    return JSON.parse(String(text)) ?? undefined
  } catch {
    return undefined
  }
}

/** Waits for a page behind the login: until then the start page decides where the user goes, and would lead away again. */
function inside() {
  return new Promise<void>((resolve) => {
    if (router.currentRoute.value.meta.auth) return resolve()
    const stop = router.afterEach((to, _from, failure) => {
      if (failure || !to.meta.auth) return
      stop()
      resolve()
    })
  })
}

function makesure({ type, orgCode }: Extra) {
  const team = findTeam(orgCode)
  if (!team) return
  const follow = () => {
    if (!same(readHeaders().orgCode, orgCode)) switchTeam(team)
  }
  const name = lists.get(String(type))
  // A page with a team of its own keeps it as long as it is on the screen: until the list has arrived, or for good.
  if (name) {
    const stop = router.beforeResolve((to) => {
      if (to.name === name) follow()
    })
    open(name, { typeId: String(type), orgCode }).then(stop)
  } else if (router.currentRoute.value.meta.page?.team == null) {
    follow()
  }
}
