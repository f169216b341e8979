// The kinds of messages with their unread counts, as the hub and the class page show them.
import { computed, watch } from 'vue'
import { useAction } from '../../../kit/page/action'
import { usePagedList } from '../../../kit/list/list'
import type { Page } from '../../../kit/page'
import { open, type RouteName } from '../../../core/navigation'
import { listOf, type Id } from '../../../core/request'
import { actForTeam, currentOrg, hasTeam, same } from '../../../core/session'
import { setReaded } from '../api'
import { types } from './kinds'
import { type MenuEntry, type MessageMenu, msgClassify } from '../../../shared/api'

export const classes = [
  { type: 1, title: '待办事项', icon: 'icon-notice-backlog' },
  { type: 2, title: '报告', icon: 'icon-notice-Presentation' },
  { type: 3, title: '通知', icon: 'icon-notice-notify' },
  { type: 4, title: '报警', icon: 'icon-baojing' },
] as const

/** The current team's menu for a class of messages, 0 for all. `told` learns what each load brought: the menu, or nothing after a failure. */
export function useMenu({ call, onReturn }: Page, type: Id, told?: (menu?: MessageMenu) => void) {
  const { rows, loaded, refresh, clear, failed, complete } = usePagedList(call, {
    load: () => msgClassify({ orgCode: currentOrg.value, type }), rows: (menu: MessageMenu) => [menu], id: () => null,
  })
  const menu = computed(() => rows.value[0])

  let latest = 0
  async function load() {
    if (!hasTeam()) return actForTeam() // its menu then comes by itself
    const mine = ++latest
    const before = rows.value
    await refresh()
    if (mine === latest) told?.(failed.value || rows.value === before ? undefined : menu.value ?? {})
  }
  watch(currentOrg, () => {
    clear()
    if (hasTeam()) load()
  })
  load()
  onReturn(load)

  const list = {
    rows: computed(() => listOf(menu.value?.msgMenu)), id: (entry: MenuEntry) => entry.typeId,
    loaded: computed(() => loaded.value || !hasTeam()), failed, complete, refresh: load, more: async () => {},
  }
  return { menu, list }
}

/** What a tap on a kind of messages does: they count as read, and their list opens. An unknown kind has none. */
export function useReading({ call, shown }: Page, read: () => void) {
  const isread = useAction().once(async (typeId: Id, list: RouteName) => {
    const orgCode = currentOrg.value
    const reply = await call(setReaded({ typeId }))
    if (!reply.ok) return
    read()
    if (shown() && same(orgCode, currentOrg.value)) await open(list, { typeId, orgCode })
  })
  return (typeId: Id) => types[typeId] && isread(typeId, types[typeId].name)
}

export function numberText(count?: Id) {
  const whole = Math.trunc(Number(count)) || 0
  return whole > 99 ? '99+' : String(whole)
}
