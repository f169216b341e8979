// The server's messages to a logged-in user: a renewed login, a changed list of teams.
import type EventBus from '@vertx/eventbus-bridge-client.js'
import { alert } from './box'
import { open, startOver } from './navigation'
import { SERVERROOT, version } from './resource'
import {
  currentOrg, currentRoles, currentUser, decodeToken, hasTeam, isReplaced, login, onClear, readHeaders, same, setOrgans, setRoles, storeHeaders, switchTeam,
  type OrganEntry, type TeamList, type UserRecord,
} from './session'

/** What a message may carry: a login token, a token with the user's teams. */
interface Body { user?: string, organs?: string }
type Handlers = Record<string, (body: Body) => void>

/** The open or opening bus; there is one at most. */
let eb: ReturnType<typeof connect> | undefined
/** Reopenings in this run. */
let connectCount = 0
let reopening: ReturnType<typeof setTimeout> | undefined

/** Opens the bus for the logged-in user, who has a team. */
export function creatWbSocket() {
  const { userid, lastOrgid = '' } = currentUser.value
  if (userid == null) return
  eb ??= connect({
    [`${userid}/user/authorization/jwt/client`]: newToken,
    [`${userid}/user/org/jwt/client`]: newTeams,
    [`${userid}/${lastOrgid}/voice/socket`]: () => {}, // no screen takes voice commands
  })
}

/** A bus that never opened isn't tried again; one that closes is opened anew, at most twice in a run. */
async function connect(handlers: Handlers) {
  const { Authorization } = readHeaders()
  const headers = { ...(Authorization && { Authorization }), Dev: 'app', Version: version }
  const client = await import('@vertx/eventbus-bridge-client.js').catch(() => undefined)
  if (!client) return
  const bus = new client.default(`${SERVERROOT}/platform/ws-bus/`)
  let opened = false
  return Object.assign(bus, {
    onopen() {
      opened = true
      for (const [address, take] of Object.entries(handlers)) {
        bus.registerHandler(address, headers, (error, message) => {
          if (!error && !isReplaced()) take(message?.body ?? {})
        })
      }
    },
    onclose() {
      if (!opened) return
      eb = undefined
      if (connectCount++ < 2) reopening = setTimeout(creatWbSocket, 5000)
    },
  })
}

export async function closeWbSocket() {
  clearTimeout(reopening)
  const closing = eb
  eb = undefined
  const bus: EventBus | undefined = await closing
  delete bus?.onopen
  delete bus?.onclose
  bus?.close()
}
// The next user must not get this one's messages.
onClear(closeWbSocket)

function newToken({ user: token }: Body) {
  if (!token) return
  storeHeaders({ ...readHeaders(), Authorization: token })
  const record = decodeToken<UserRecord>(token)
  if (record?.user) login({ ...record, roles: currentRoles() })
}

/** The latest list, and whether the user is being told that the current team isn't in it. */
let teams: OrganEntry[] = []
let telling = false

async function newTeams({ organs }: Body) {
  const list = decodeToken<TeamList>(organs)?.organs
  if (!Array.isArray(list)) return
  teams = list.filter(entry => entry?.base)
  if (telling) return
  const current = () => teams.find(({ base }) => same(base.orgCode, currentOrg.value))
  if (hasTeam() && !current()) {
    telling = true
    await alert('您已被移除该团队!')
    telling = false
  }
  setOrgans(teams)
  if (!hasTeam()) return
  const team = current()
  if (team) return setRoles([team.base.roleCode])
  switchTeam(teams[0])
  await (teams[0] ? open('noticegroup') : startOver('/guideRoot/guide'))
}
