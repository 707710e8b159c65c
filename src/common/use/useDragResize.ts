import { onScopeDispose, shallowRef, watch, type Ref } from 'vue'

export interface Box {
  left: number
  top: number
  width: number
  height: number
}

export type Drag = 'move' | 'resize'

export interface DragHandlers {
  /**
   * Called when the user presses an element inside the target. To start a drag, return its kind and the
   * current position and size of the box. Return undefined to start no drag, for example if the user has
   * pressed a button.
   */
  begin: (pressed: Element) => { drag: Drag; box: Box } | undefined
  /**
   * Called for every movement. `wanted` is the box as it would be if it followed the pointer exactly. The
   * caller changes the real box, and may limit its position or size.
   */
  follow: (wanted: Box, drag: Drag) => void
  end?: (drag: Drag) => void
  /** The zoom factor of the area around the box, if that area can be zoomed. */
  scale?: () => number
}

interface Point {
  clientX: number
  clientY: number
}

/**
 * Returns whether the user has pressed a field, a button or a link. For use in `begin`: such a press should
 * not start a drag.
 */
export const isControl = (pressed: Element) =>
  !!pressed.closest('input, textarea, select, button, a, [contenteditable]')

/**
 * Returns the box after the pointer has moved by `x` and `y`. When the box is resized, its upper left corner
 * stays where it is.
 */
function travelled({ left, top, width, height }: Box, drag: Drag, x: number, y: number): Box {
  return drag === 'move'
    ? { left: left + x, top: top + y, width, height }
    : { left, top, width: width + x, height: height + y }
}

/**
 * Lets the user move or resize an element with the mouse or one finger. The returned ref is "move" or
 * "resize" during the drag, otherwise undefined.
 * The caller must cover iframes during the drag. Otherwise an iframe under the pointer would receive the
 * movements instead of this page.
 * Uses mouse and touch events, because old web views have no pointer events.
 */
export function useDragResize(
  target: Readonly<Ref<HTMLElement | null | undefined>>,
  handlers: DragHandlers,
): Readonly<Ref<Drag | undefined>> {
  const dragging = shallowRef<Drag>()
  let start: { at: Point; box: Box } | undefined

  function press(pressed: EventTarget | null, { clientX, clientY }: Point) {
    const begun = pressed instanceof Element && handlers.begin(pressed)
    if (!begun) return false
    dragging.value = begun.drag
    start = { at: { clientX, clientY }, box: begun.box }
    listen(document, whileDragging)
    return true
  }

  function moveTo({ clientX, clientY }: Point) {
    if (!start || !dragging.value) return
    const scale = handlers.scale?.() || 1
    const [x, y] = [(clientX - start.at.clientX) / scale, (clientY - start.at.clientY) / scale]
    handlers.follow(travelled(start.box, dragging.value, x, y), dragging.value)
  }

  function release() {
    const ended = dragging.value
    ignore(document, whileDragging)
    start = dragging.value = undefined
    if (ended) handlers.end?.(ended)
  }

  const whileDragging = {
    mousemove(event: MouseEvent) {
      // Ends the drag if the mouse button is no longer pressed. The user may have released it outside the
      // window.
      if (event.buttons & 1) moveTo(event)
      else release()
    },
    mouseup: release,
    touchmove(event: TouchEvent) {
      const finger = event.touches[0]
      if (event.cancelable) event.preventDefault()
      if (finger) moveTo(finger)
    },
    touchend: release,
    touchcancel: release,
  }

  const presses = {
    mousedown(event: MouseEvent) {
      // Prevents the movement of the mouse from selecting text on the page.
      if (!event.button && press(event.target, event)) event.preventDefault()
    },
    touchstart({ touches, target: pressed }: TouchEvent) {
      if (touches.length > 1) release()
      else if (touches[0]) press(pressed, touches[0])
    },
  }

  watch(
    target,
    (element, _, onCleanup) => {
      if (!element) return
      listen(element, presses)
      onCleanup(() => ignore(element, presses))
    },
    { immediate: true, flush: 'post' },
  )
  onScopeDispose(release)

  return dragging
}

type Listeners = Record<string, (event: never) => void>

function listen(target: EventTarget, listeners: Listeners) {
  for (const [name, listener] of Object.entries(listeners))
    target.addEventListener(name, listener as EventListener, { capture: true, passive: false })
}

function ignore(target: EventTarget, listeners: Listeners) {
  for (const [name, listener] of Object.entries(listeners))
    target.removeEventListener(name, listener as EventListener, { capture: true })
}
