// What rises over every screen and gives one answer. It goes with the page that asked.
import { cloneVNode, createApp, h, nextTick, ref, type VNode } from 'vue'
import { router } from '../../core/navigation'
import type { IconId } from '../icons/sprite'
import Choices from './Choices.vue'
import GraveQuestion from './GraveQuestion.vue'

/** Shows a popup made of `Sheet.vue` until it answers; without an answer it was closed. */
export function ask<Answer>(popup: (answer: (given?: Answer) => void) => VNode) {
  return new Promise<Answer | undefined>((resolve) => {
    const show = ref(false) // a popup that is there from the start doesn't slide in
    let open = true
    const box = document.body.appendChild(document.createElement('div'))
    const app = createApp(() => cloneVNode(popup(answer), { show: show.value, 'onUpdate:show': () => answer() }))
    const stay = router.afterEach((_to, _from, failure) => failure || answer())
    function answer(given?: Answer) {
      if (!open) return
      show.value = open = false
      stay()
      resolve(given)
      setTimeout(() => {
        app.unmount()
        box.remove()
      }, 300)
    }
    app.mount(box)
    nextTick(() => show.value = open)
  })
}

/** A sheet of names to tap, some in a colour of their own; nothing when it is closed. */
export function choose<Name extends string>(...entries: (Name | { name: Name, color?: string })[]) {
  const choices = entries.map(entry => typeof entry === 'string' ? { name: entry } : entry)
  return ask<Name>(answer => h(Choices, { choices, onAnswer: (name?: string) => answer(name as Name | undefined) }))
}

/** A question with consequences. "确认" may follow a link, such as a telephone number. */
export const askGravely = (text: string, icon: IconId, link?: string) =>
  ask<boolean>(answer => h(GraveQuestion, { text, icon, link, onAnswer: answer }))
