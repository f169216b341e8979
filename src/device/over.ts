// What lies over the page, the latest last: it takes Back before the page does, on a phone as in a browser, and Escape.

const layers: { close: () => void, beside: boolean }[] = []

/**
 * What lies over the page (a box, the scanner) takes Back until it calls the function returned here. Then the button that
 * opened it has the focus again: a screen reader goes on from there. One that stands `beside` the application, not in it,
 * shuts that off while it is the newest: no screen reader and no Tab key gets below it.
 */
export function takeBack(close: () => void, beside = false) {
  const layer = { close, beside }
  const opener = document.activeElement
  layers.push(layer)
  fence()
  return () => {
    const place = layers.indexOf(layer)
    if (place < 0) return
    layers.splice(place, 1)
    fence()
    // Whatever has come since has the focus now.
    if (place === layers.length && opener instanceof HTMLElement && !opener.matches('input, textarea')) opener.focus({ preventScroll: true })
  }
}

const fence = () => document.getElementById('app')?.toggleAttribute('inert', !!layers.at(-1)?.beside)

export const topmost = () => layers.at(-1)?.close

// First of all: a box of the control kit listens to the key, too. While a word is being composed, Escape belongs to that.
addEventListener('keydown', (event) => {
  const close = event.key === 'Escape' && !event.isComposing && topmost()
  if (!close) return
  event.stopPropagation()
  close()
}, true)
