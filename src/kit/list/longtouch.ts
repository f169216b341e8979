import type { Directive } from 'vue'

const HOLD = 800
const DOWN = 100

const actions = new WeakMap<HTMLElement, () => void>()
const endings = new WeakMap<HTMLElement, () => void>()

/**
 * What the press changed may now lie under the finger, such as a button that decides: the tap that ends the press
 * reaches its element or nothing. Keys and scripts tap with a `detail` of 0.
 */
function keepEnd(element: HTMLElement) {
  const tap = (event: MouseEvent) => event.detail && !element.contains(event.target as Node) && event.stopPropagation()
  addEventListener('click', tap, true)
  addEventListener('pointerdown', () => removeEventListener('click', tap, true), { once: true, capture: true })
}

/**
 * `v-longtouch="() => choose(row)"`: finger or mouse held on the element, without moving far down.
 * The tap that ends it still reaches the element.
 */
export const vLongtouch: Directive<HTMLElement, () => void> = {
  mounted(element, { value }) {
    actions.set(element, value)
    let timer: ReturnType<typeof setTimeout>
    let from = 0
    let down = 0
    const end = () => clearTimeout(timer)
    function start(y: number) {
      end()
      from = y
      down = 0
      timer = setTimeout(() => {
        if (down >= DOWN) return
        keepEnd(element)
        actions.get(element)?.()
      }, HOLD)
    }
    element.addEventListener('touchstart', event => start(event.touches[0]!.screenY), { passive: true })
    element.addEventListener('touchmove', event => down = event.touches[0]!.screenY - from, { passive: true })
    element.addEventListener('mousedown', event => event.button || start(event.screenY))
    element.addEventListener('mousemove', event => down = event.screenY - from)
    for (const name of ['touchend', 'touchcancel', 'mouseup', 'mouseleave']) element.addEventListener(name, end)
    // A held finger would also select text or open the browser's menu.
    element.addEventListener('contextmenu', event => event.preventDefault())
    element.style.cssText += '; user-select: none; -webkit-user-select: none; -webkit-touch-callout: none'
    endings.set(element, end)
  },
  updated: (element, { value }) => actions.set(element, value),
  beforeUnmount: element => endings.get(element)?.(),
}
