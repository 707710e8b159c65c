import { onScopeDispose, shallowRef, watch, type Ref } from 'vue'
import type { Box, Point } from '../../core/edges'
import type { CanvasSize } from '../../core/viewport'
import { useCanvasSize } from './useCanvasSize'

/** After that long without a movement the window has come to rest. */
const REST_MS = 100

/** What is seen of a canvas that is larger than the screen, such as that of a big screen: the box around it scrolls. */
export function useCanvasWindow(
  scroller: Readonly<Ref<HTMLElement | null>>,
  canvas: Readonly<Ref<CanvasSize | undefined>>,
) {
  let own: Point = { x: 0, y: 0 }
  /** The part of the canvas on which the window rests. */
  const seen = shallowRef<Box>()
  let rest: ReturnType<typeof setTimeout> | undefined

  function look() {
    clearTimeout(rest)
    const { scrollLeft: x = 0, scrollTop: y = 0, clientWidth = 0, clientHeight = 0 } = scroller.value ?? {}
    if (!canvas.value || !clientWidth) return
    const width = Math.min(clientWidth, canvas.value.width)
    seen.value = { x, y, width, height: Math.min(clientHeight, canvas.value.height) }
  }

  function onScroll() {
    clearTimeout(rest)
    rest = setTimeout(look, REST_MS)
  }

  watch([useCanvasSize(scroller), canvas], look, { flush: 'post' })
  onScopeDispose(() => clearTimeout(rest))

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
    look()
  }

  return { seen, show, onScroll }
}
