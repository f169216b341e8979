// What lies over the page, the latest last: it takes Back before the page does, on a phone as in a browser.

const takers: (() => void)[] = []

/** What lies over the page (a box, the scanner) takes Back until it calls the function returned here. */
export function takeBack(close: () => void) {
  takers.push(close)
  return () => {
    const place = takers.lastIndexOf(close)
    if (place >= 0) takers.splice(place, 1)
  }
}
export const topmost = () => takers.at(-1)
