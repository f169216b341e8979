/** Handlers for `v-bind`: a sideways swipe over the element turns to the next (1) or the previous (-1) of its pages. */
export function useSwipe(turn: (step: 1 | -1) => void) {
  let from: Touch | undefined
  return {
    onTouchstartPassive: ({ touches }: TouchEvent) => from = touches.length === 1 ? touches[0] : undefined,
    onTouchend({ changedTouches: [to] }: TouchEvent) {
      if (!from || !to || from.clientX < 30) return // from the screen's edge it is the phone's own way back
      const across = to.clientX - from.clientX
      if (Math.abs(across) > 60 && Math.abs(across) > 2 * Math.abs(to.clientY - from.clientY)) turn(across < 0 ? 1 : -1)
    },
  }
}
