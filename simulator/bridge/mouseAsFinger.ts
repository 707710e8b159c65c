/**
 * Wheels, swipes and pulling to refresh listen to touches only: on a laptop the mouse makes them. The server
 * writes this function's text into the page, so it may use nothing from outside its own body.
 */
export function mouseAsFinger() {
  const TAP_RADIUS = 8
  let pressed: PointerEvent | undefined
  let isTap = true

  /** False when the page has cancelled the touch. */
  function touch(type: string, { clientX, clientY, pageX, pageY }: PointerEvent) {
    const target = pressed?.target
    const finger = { identifier: 0, target, clientX, clientY, pageX, pageY }
    const listOf = <Entry>(...list: Entry[]) =>
      Object.assign(list, { item: (index: number) => list[index] ?? null })
    const changedTouches = listOf(finger)
    const touches = type === 'touchend' ? listOf() : changedTouches
    // Desktop browsers lack the TouchEvent constructor.
    const event = new Event(type, { bubbles: true, cancelable: true })
    return target?.dispatchEvent(Object.assign(event, { touches, targetTouches: touches, changedTouches }))
  }
  const on = <Type extends keyof WindowEventMap>(
    type: Type,
    listener: (event: WindowEventMap[Type]) => void,
  ) => window.addEventListener(type, listener, true)

  on('pointerdown', (event) => {
    pressed = event.pointerType === 'mouse' && event.button === 0 ? event : undefined
    isTap = true
    if (pressed) touch('touchstart', event)
  })
  on('pointermove', (event) => {
    if (!pressed) return
    if (Math.hypot(event.clientX - pressed.clientX, event.clientY - pressed.clientY) > TAP_RADIUS)
      isTap = false
    if (!isTap && !touch('touchmove', event)) getSelection()?.removeAllRanges()
  })
  on('pointerup', (event) => {
    if (pressed && !touch('touchend', event)) isTap = false
    pressed = undefined
    setTimeout(() => (isTap = true))
  })
  on('dragstart', (event) => event.preventDefault())
  // A finger that has moved, or whose touch was cancelled, does not click.
  on('click', (event) => {
    if (isTap || !event.isTrusted) return
    event.preventDefault()
    event.stopPropagation()
  })
}
