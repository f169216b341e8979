import { h } from 'vue'
import { router } from '../../core/navigation'
import { toastTip } from '../../core/toast'

let choosing: Promise<boolean> | undefined

/** Lets the user change the current team. True after a switch, false when the chooser was closed without one. */
export const chooseTeam = () => choosing ??= show().finally(() => choosing = undefined)

async function show() {
  const page = router.currentRoute.value
  const parts = await Promise.all([import('../../kit/ask/ask'), import('./TeamChooser.vue')]).catch(() => toastTip('服务连接出错，请稍后再试！'))
  if (!parts || router.currentRoute.value !== page) return false
  const [{ ask }, { default: TeamChooser }] = parts
  return !!await ask<true>(answer => h(TeamChooser, { onSwitched: () => answer(true) }))
}
