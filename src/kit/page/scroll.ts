import { onActivated, type ShallowRef } from 'vue'

/** Keeps an element's scroll offset while its page is hidden. Returns the handler of its scroll events. */
export function useScroll(element: Readonly<ShallowRef<HTMLElement | null>>) {
  let top = 0
  onActivated(() => {
    if (!top || !element.value) return
    element.value.scrollTop = top // setting it lays out the page at once
    top = element.value.scrollTop // what was emptied meanwhile begins anew
  })
  return (event: Event) => top = (event.target as HTMLElement).scrollTop
}
