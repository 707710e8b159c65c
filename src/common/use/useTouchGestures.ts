import { watch, type Ref } from 'vue'

export type Swipe = 'swipeup' | 'swipedown' | 'swipeleft' | 'swiperight'

const PRESS_MS = 500
const LEAST_MOVE = 2

/** The swipe of a finger that has moved so far to the right and upwards; nothing for a tap. */
export function swipeOf(right: number, up: number): Swipe | undefined {
  if (Math.abs(right) < LEAST_MOVE && Math.abs(up) < LEAST_MOVE) return undefined
  const angle = (Math.atan2(up, right) * 180) / Math.PI
  if (angle >= -45 && angle < 45) return 'swiperight'
  if (angle >= 45 && angle < 135) return 'swipeup'
  return angle >= -135 && angle < -45 ? 'swipedown' : 'swipeleft'
}

/** Reports a long press, and a swipe once the finger has lifted. It only listens: the element scrolls as ever. */
export function useTouchGestures(
  target: Readonly<Ref<HTMLElement | null | undefined>>,
  handlers: Partial<Record<Swipe | 'press', () => void>>,
) {
  let start: Pick<Touch, 'pageX' | 'pageY'> | undefined
  let pressTimer: ReturnType<typeof setTimeout> | undefined
  const cancelPress = () => clearTimeout(pressTimer)

  function touchstart({ touches }: TouchEvent) {
    cancelPress()
    const finger = touches[0]
    // Old iOS reuses the touch object for the whole movement.
    start = finger && { pageX: finger.pageX, pageY: finger.pageY }
    if (handlers.press) pressTimer = setTimeout(handlers.press, PRESS_MS)
  }

  function touchend({ changedTouches }: TouchEvent) {
    const end = changedTouches[0]
    const swipe = start && end && swipeOf(end.pageX - start.pageX, start.pageY - end.pageY)
    touchcancel()
    if (swipe) handlers[swipe]?.()
  }

  function touchcancel() {
    cancelPress()
    start = undefined
  }

  const listeners = Object.entries({ touchstart, touchmove: cancelPress, touchend, touchcancel }) as [
    string,
    EventListener,
  ][]
  watch(
    target,
    (element, _, onCleanup) => {
      for (const [type, listener] of listeners) element?.addEventListener(type, listener, { passive: true })
      onCleanup(() => {
        touchcancel()
        for (const [type, listener] of listeners) element?.removeEventListener(type, listener)
      })
    },
    { immediate: true, flush: 'post' },
  )
}
