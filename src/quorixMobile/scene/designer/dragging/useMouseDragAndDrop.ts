import { onScopeDispose, shallowRef } from 'vue'
import type { Point } from '../../core/edges'
import { menuSlotAt, type MenuSlot } from './menuSlot'

export interface DraggedItem {
  /** Displayed beside the pointer. */
  name?: string
  /**
   * Returns whether the item may be inserted at this position into a merge node (one node that combines
   * several menus).
   */
  fits?: (slot: MenuSlot) => boolean
  /** Called when the user releases the item, at any position in the window. */
  drop: (pointer: MouseEvent, slot?: MenuSlot) => void
}

/**
 * A drag starts after the pointer has moved by this many pixels. A shorter movement counts as a click,
 * because the pointer often moves a little during a click.
 */
const LEAST_MOVE = 4

/**
 * Lets the user drag an item, or draw a line, with the mouse. Dragging is cancelled if the user presses Escape, or releases
 * the mouse button outside the window.
 */
export function useMouseDragAndDrop() {
  /** The dragged item, with its positions in pixels of the window. Undefined if nothing is being dragged. */
  const dragged = shallowRef<{ name?: string; start: Point; x: number; y: number; slot?: MenuSlot }>()
  let pressed: { item: DraggedItem; start: Point } | undefined

  function slotFor(item: DraggedItem, event: MouseEvent) {
    const slot = item.fits && menuSlotAt(event)
    return slot && item.fits?.(slot) ? slot : undefined
  }

  function mousemove(event: MouseEvent) {
    if (!pressed || !(event.buttons & 1)) return end()
    const { item, start } = pressed
    const { clientX: x, clientY: y } = event
    if (!dragged.value && Math.hypot(x - start.x, y - start.y) < LEAST_MOVE) return
    dragged.value = { name: item.name, start, x, y, slot: slotFor(item, event) }
  }

  function mouseup(event: MouseEvent) {
    const item = dragged.value && pressed?.item
    end()
    item?.drop(event, slotFor(item, event))
  }

  const keydown = (event: KeyboardEvent) => event.key === 'Escape' && end()

  function end() {
    pressed = dragged.value = undefined
    document.removeEventListener('mousemove', mousemove)
    document.removeEventListener('mouseup', mouseup)
    document.removeEventListener('keydown', keydown)
  }
  onScopeDispose(end)

  function press(event: MouseEvent, item: DraggedItem) {
    if (event.button) return
    pressed = { item, start: { x: event.clientX, y: event.clientY } }
    document.addEventListener('mousemove', mousemove)
    document.addEventListener('mouseup', mouseup)
    document.addEventListener('keydown', keydown)
  }

  return { dragged, press }
}

export type ItemDrag = ReturnType<typeof useMouseDragAndDrop>
