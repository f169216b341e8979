// What lies over the page, the latest last: it takes Back before the page does, on a phone as in a browser, and Escape.

const takers: (() => void)[] = []

/**
 * What lies over the page (a box, the scanner) takes Back until it calls the function returned here. Then the button that
 * opened it has the focus again: a screen reader goes on from there.
 */
export function takeBack(close: () => void) {
  takers.push(close)
  const opener = document.activeElement
  return () => {
    const place = takers.lastIndexOf(close)
    if (place < 0) return
    takers.splice(place, 1)
    if (opener instanceof HTMLElement && !opener.matches('input, textarea')) opener.focus({ preventScroll: true })
  }
}

let covers = 0
/**
 * What stands beside the application, not in it, covers all of that until it calls `uncover`: neither a screen reader nor a
 * keyboard gets below it.
 */
export const cover = () => document.getElementById('app')?.toggleAttribute('inert', ++covers > 0)
export const uncover = () => document.getElementById('app')?.toggleAttribute('inert', --covers > 0)

export const topmost = () => takers.at(-1)

// First of all: a box of the control kit listens to the key, too. While a word is being composed, Escape belongs to that.
addEventListener('keydown', (event) => {
  const close = event.key === 'Escape' && !event.isComposing && topmost()
  if (!close) return
  event.stopPropagation()
  close()
}, true)
