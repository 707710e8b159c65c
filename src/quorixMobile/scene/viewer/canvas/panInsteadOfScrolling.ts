import type { Point } from '../../core/edges'

/**
 * If the user reaches a node with the Tab key, the browser scrolls the canvas to this node. But the canvas must never be
 * scrolled. So this function resets its scroll position, and pans the diagram by the same distance instead.
 */
export function panInsteadOfScrolling(canvas: Element, pan: (by: Point) => void): void {
  const { scrollLeft, scrollTop } = canvas
  if (!scrollLeft && !scrollTop) return
  canvas.scrollLeft = canvas.scrollTop = 0
  pan({ x: -scrollLeft, y: -scrollTop })
}
