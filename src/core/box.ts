// Message boxes: plain text, one box at a time, and each gives one answer.
import type { DialogOptions } from 'vant/es/dialog'
import { takeBack } from '../device/over'
import { router } from './navigation'

type Words = Pick<DialogOptions, 'title' | 'confirmButtonText' | 'cancelButtonText' | 'showCancelButton'>

/** Tells something, whatever page is shown meanwhile. Settles when the box is closed. */
export const alert = (message: string) => inTurn({ message })

/** Whether the user agrees. Leaving the page is a no. */
export function confirm(message: string, words: Words = {}) {
  let stop!: () => void
  const left = new Promise<boolean>(resolve => stop = router.afterEach((_to, _from, failure) => failure || resolve(false)))
  return inTurn({ message, showCancelButton: true, ...words }, left).finally(stop)
}

let turn: Promise<unknown> = Promise.resolve()
function inTurn(options: DialogOptions, left?: Promise<boolean>) {
  const answer = turn.then(() => show(options, left))
  turn = answer
  return answer
}

async function show(options: DialogOptions, left = new Promise<boolean>(() => {})) {
  const kit = await Promise.all([import('vant/es/dialog'), import('vant/es/dialog/style/index')]).then(([kit]) => kit, () => undefined)
  if (!kit) return window.confirm(String(options.message)) // a bad line must not swallow the question
  const name = { 'aria-label': options.message, 'aria-labelledby': undefined } // the kit points to an id that isn't there
  let release!: () => void
  const closed = new Promise<boolean>(resolve => release = takeBack(() => resolve(false), true))
  const answer = await Promise.race([
    left,
    closed,
    kit.showDialog({ title: '提示', closeOnPopstate: false, ...options, ...name }).then(() => true, () => false),
  ])
  release()
  kit.closeDialog()
  return answer
}
