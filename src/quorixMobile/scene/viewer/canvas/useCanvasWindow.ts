import type { Ref } from 'vue'
import type { Box, Point } from '../../core/edges'

/** What is seen of a canvas that is larger than the screen, such as that of a big screen: the box around it scrolls. */
export function useCanvasWindow(scroller: Readonly<Ref<HTMLElement | null>>) {
  let own: Point = { x: 0, y: 0 }

  /**
   * Scrolls to a part of the canvas: to its middle, or to the top of what is too high. Unless somebody looks for it,
   * the window stays where the user has scrolled it.
   */
  function show({ x, y, width, height }: Box, isWanted: boolean) {
    const area = scroller.value
    if (!area || (!isWanted && (area.scrollLeft !== own.x || area.scrollTop !== own.y))) return
    area.scrollLeft = x + (width - area.clientWidth) / 2
    area.scrollTop = Math.min(y, y + (height - area.clientHeight) / 2)
    // As far as it could.
    own = { x: area.scrollLeft, y: area.scrollTop }
  }

  return { show }
}
