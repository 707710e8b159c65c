import { watch, type Ref } from 'vue'

export type Swipe = 'swipeup' | 'swipedown' | 'swipeleft' | 'swiperight'

const PRESS_MS = 500
const LEAST_MOVE = 2

/**
 * Returns the direction of a swipe that has moved `right` pixels to the right and `up` pixels upwards.
 * Returns undefined for a tap.
 */
export function swipeOf(right: number, up: number): Swipe | undefined {
  if (Math.abs(right) < LEAST_MOVE && Math.abs(up) < LEAST_MOVE) return undefined
  const angle = (Math.atan2(up, right) * 180) / Math.PI
  if (angle >= -45 && angle < 45) return 'swiperight'
  if (angle >= 45 && angle < 135) return 'swipeup'
  return angle >= -135 && angle < -45 ? 'swipedown' : 'swipeleft'
}

/**
 * Calls a handler when the user presses the element for a long time, or when a swipe has ended. The element
 * still gets its touch events and can be scrolled as usual.
 */
export function useTouchGestures(
  target: Readonly<Ref<HTMLElement | null | undefined>>,
  handlers: Partial<Record<Swipe | 'press', () => void>>,
): void {
  let start: Pick<Touch, 'pageX' | 'pageY'> | undefined
  let pressTimer: ReturnType<typeof setTimeout> | undefined
  const cancelPress = () => clearTimeout(pressTimer)

  function touchstart({ touches }: TouchEvent) {
    cancelPress()
    const finger = touches[0]
    // The coordinates are copied, because old iOS versions change the same touch object during the whole
    // movement.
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
