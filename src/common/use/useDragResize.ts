import { onScopeDispose, shallowRef, watch, type Ref } from 'vue'

export interface Box {
  left: number
  top: number
  width: number
  height: number
}

export type Drag = 'move' | 'resize'

export interface DragRules {
  /** What a press on this element begins, and where its box stands then. Nothing leaves the press to the page. */
  begin: (pressed: Element) => { drag: Drag; box: Box } | undefined
  /** Hears at each step where the pointer wants the box. What is kept is up to the listener. */
  follow: (wanted: Box, drag: Drag) => void
  end?: (drag: Drag) => void
  /** How large the surroundings are drawn, where they can be zoomed. */
  scale?: () => number
}

interface Point {
  clientX: number
  clientY: number
}

/** For `begin`: what was pressed has a use of its own for it. */
export const isControl = (pressed: Element) =>
  !!pressed.closest('input, textarea, select, button, a, [contenteditable]')

/** The box after the pointer has travelled so far. A resize holds its upper left corner. */
function travelled({ left, top, width, height }: Box, drag: Drag, x: number, y: number): Box {
  return drag === 'move'
    ? { left: left + x, top: top + y, width, height }
    : { left, top, width: width + x, height: height + y }
}

/**
 * Moves or resizes an element with the mouse or one finger. `dragging` says what is under way: cover embedded pages
 * as long as it does, because they would take the pointer. Old web views know no pointer events.
 */
export function useDragResize(target: Readonly<Ref<HTMLElement | null | undefined>>, rules: DragRules) {
  const dragging = shallowRef<Drag>()
  let start: { at: Point; box: Box } | undefined

  function press(pressed: EventTarget | null, { clientX, clientY }: Point) {
    const begun = pressed instanceof Element && rules.begin(pressed)
    if (!begun) return false
    dragging.value = begun.drag
    start = { at: { clientX, clientY }, box: begun.box }
    listen(document, whileDragging)
    return true
  }

  function moveTo({ clientX, clientY }: Point) {
    if (!start || !dragging.value) return
    const scale = rules.scale?.() || 1
    const [x, y] = [(clientX - start.at.clientX) / scale, (clientY - start.at.clientY) / scale]
    rules.follow(travelled(start.box, dragging.value, x, y), dragging.value)
  }

  function release() {
    const ended = dragging.value
    ignore(document, whileDragging)
    start = dragging.value = undefined
    if (ended) rules.end?.(ended)
  }

  const whileDragging = {
    mousemove(event: MouseEvent) {
      // The button may have been released outside of the window.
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
      // Otherwise the movement would select the page's text.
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
