// Boxes that rise over every screen and give one answer. They go with the page that asked.
import { ActionSheet } from 'vant/es/action-sheet'
import { createApp, h, nextTick, ref, type VNode } from 'vue'
import { takeBack } from '../../core/backbutton'
import { router } from '../../core/navigation'

/** Shows a popup until it answers; without an answer it was closed. `show` goes to the popup, which slides out by it. */
export function ask<Answer>(popup: (show: boolean, answer: (given?: Answer) => void) => VNode) {
  return new Promise<Answer | undefined>((resolve) => {
    const show = ref(false) // a popup that is there from the start doesn't slide in
    let open = true
    const box = document.body.appendChild(document.createElement('div'))
    const app = createApp(() => popup(show.value, answer))
    const leave = [router.afterEach(() => answer()), takeBack(() => answer())]
    function answer(given?: Answer) {
      if (!open) return
      show.value = open = false
      for (const end of leave) end()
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
  const actions = entries.map(entry => typeof entry === 'string' ? { name: entry } : entry)
  return ask<Name>((show, answer) => h(ActionSheet, {
    show,
    actions,
    cancelText: '取消',
    'onUpdate:show': () => answer(),
    onSelect: (_: object, index: number) => answer(actions[index]?.name),
  }))
}
