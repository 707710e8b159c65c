/**
 * Turns mouse events into touch events. Wheel pickers, swiping and pull-to-refresh only listen to touches, so
 * they would not work with the mouse of a laptop. The server inserts the text of this function into the page,
 * so the function must not use anything from outside its own body.
 */
export function mouseAsFinger(): void {
  const TAP_RADIUS = 8
  let pressed: PointerEvent | undefined
  let isTap = true

  /** Dispatches a touch event. Returns false if the page has cancelled the event. */
  function touch(type: string, { clientX, clientY, pageX, pageY }: PointerEvent) {
    const target = pressed?.target
    const finger = { identifier: 0, target, clientX, clientY, pageX, pageY }
    const listOf = <Entry>(...list: Entry[]) =>
      Object.assign(list, { item: (index: number) => list[index] ?? null })
    const changedTouches = listOf(finger)
    const touches = type === 'touchend' ? listOf() : changedTouches
    // Some desktop browsers have no `TouchEvent` constructor.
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
  // Suppresses the mouse click after a drag, or if the page has cancelled the touch. A real phone creates no
  // click in these two cases.
  on('click', (event) => {
    if (isTap || !event.isTrusted) return
    event.preventDefault()
    event.stopPropagation()
  })
}
