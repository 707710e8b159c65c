import { onScopeDispose, shallowRef } from 'vue'
import type { Point } from '../../core/edges'
import type { SceneNode } from '../../core/scene'

/** The parts of a node from which the user can draw a line have this class. */
const HANDLE = '.flow-node-drag'
/**
 * A line appears after the pointer has moved by this many pixels. A shorter movement counts as a click,
 * because the pointer often moves a little during a click.
 */
const LEAST_MOVE = 4

interface Drawing {
  from: SceneNode
  start: Point
  end: Point
}

const pointOf = ({ clientX: x, clientY: y }: MouseEvent): Point => ({ x, y })

/**
 * Lets the user draw a line from a node's handle to another node. Calls `connect` when the user releases the
 * mouse button over the other node.
 */
export function useLineDrawing(
  nodeAt: (element: EventTarget | null) => SceneNode | undefined,
  connect: (from: SceneNode, to: SceneNode) => Promise<void>,
) {
  let pressed: Drawing | undefined
  /** The line that the user is drawing, in pixels of the window. Undefined if there is none. */
  const drawing = shallowRef<Drawing>()

  function press(event: MouseEvent) {
    const from = event.target instanceof Element && event.target.closest(HANDLE) && nodeAt(event.target)
    if (!from || event.button) return
    pressed = { from, start: pointOf(event), end: pointOf(event) }
    document.addEventListener('mousemove', move)
    document.addEventListener('mouseup', release)
  }

  function move(event: MouseEvent) {
    // Stops drawing if the user has released the mouse button outside the window.
    if (!pressed || !(event.buttons & 1)) return stop()
    const { start } = pressed
    const end = pointOf(event)
    if (drawing.value || Math.hypot(end.x - start.x, end.y - start.y) >= LEAST_MOVE)
      drawing.value = { ...pressed, end }
  }

  function release(event: MouseEvent) {
    const from = drawing.value?.from
    const to = nodeAt(event.target)
    stop()
    if (from && to) void connect(from, to)
  }

  function stop() {
    pressed = drawing.value = undefined
    document.removeEventListener('mousemove', move)
    document.removeEventListener('mouseup', release)
  }
  onScopeDispose(stop)

  return { drawing, press }
}
