import { onActivated, type ShallowRef } from 'vue'

/** Keeps an element's scroll offset while its page is hidden. Returns the handler of its scroll events. */
export function useScroll(element: Readonly<ShallowRef<HTMLElement | null>>) {
  let top = 0
  onActivated(() => {
    if (element.value) element.value.scrollTop = top
  })
  return (event: Event) => top = (event.target as HTMLElement).scrollTop
}
