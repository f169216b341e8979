import { nextTick, ref, type ShallowRef } from 'vue'

const distance = ([one, two]: TouchList) => Math.hypot(one!.clientX - two!.clientX, one!.clientY - two!.clientY)

/**
 * What a scroll box holds is magnified by two fingers, or by wheel and Ctrl: from 1, as wide as the box, to 2.
 * The point under the fingers stays there.
 */
export function useMagnify(box: Readonly<ShallowRef<HTMLElement | null>>) {
  const scale = ref(1)
  async function magnify(to: number, x: number, y: number) {
    const factor = Math.min(Math.max(to, 1), 2) / scale.value
    scale.value *= factor
    await nextTick()
    if (!box.value) return
    const { left, top } = box.value.getBoundingClientRect()
    box.value.scrollLeft = (box.value.scrollLeft + x - left) * factor - x + left
    box.value.scrollTop = (box.value.scrollTop + y - top) * factor - y + top
  }

  let apart = 0
  let scaleOld = 1
  return {
    scale,
    pinchStart({ touches }: TouchEvent) {
      if (touches.length !== 2) return
      apart = distance(touches)
      scaleOld = scale.value
    },
    pinch(event: TouchEvent) {
      const { touches } = event
      if (touches.length !== 2) return
      event.preventDefault()
      magnify(scaleOld * distance(touches) / apart, (touches[0]!.clientX + touches[1]!.clientX) / 2, (touches[0]!.clientY + touches[1]!.clientY) / 2)
    },
    wheel: ({ deltaY, clientX, clientY }: WheelEvent) => magnify(scale.value * 2 ** (-deltaY / 300), clientX, clientY),
  }
}
