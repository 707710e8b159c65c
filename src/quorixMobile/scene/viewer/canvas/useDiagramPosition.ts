import { computed, shallowRef, type Ref } from 'vue'
import type { Box, Point } from '../../core/edges'
import { heightCoveredAtTop, layoutBox } from '../../core/viewport'
import type { SceneHolder } from '../../state/useScene'
import { useCanvasSize } from './useCanvasSize'
import { useCanvasView } from './useCanvasView'
import { useCanvasWindow } from './useCanvasWindow'

type ElementRef = Readonly<Ref<HTMLElement | null>>
type Pointer = Pick<MouseEvent, 'clientX' | 'clientY'>

interface Settings {
  holder: SceneHolder
  isPhone: boolean
  isAlwaysCentred: boolean
}

/**
 * Knows where the diagram is on the screen, and moves it. `area` is the canvas. `scroller` is the box around it, which
 * scrolls if the canvas is larger than the screen.
 */
export function useDiagramPosition(
  scroller: ElementRef,
  area: ElementRef,
  { holder, isPhone, isAlwaysCentred }: Settings,
) {
  /** Undefined until the canvas has been measured. */
  const canvasSize = useCanvasSize(area)
  const { visiblePart, scrollToPart, onScroll } = useCanvasWindow(scroller, canvasSize)

  // The boxes around all nodes of the movable and of the fixed layer. `SceneCanvas` sets them whenever they change.
  const nodesBox = shallowRef<Box>(layoutBox([]))
  const fixedNodesBox = shallowRef<Box>()

  /**
   * The height at the top of the canvas that the fixed layer covers. On a phone, this layer contains the buttons that open a
   * view. They would hide the first nodes of a diagram that starts at the top. On the desktop, the height is 0.
   */
  const coveredHeight = computed(() => {
    const [box, visible] = [fixedNodesBox.value, visiblePart.value]
    // A layer without nodes has a box, too, so the number of nodes is also checked.
    if (!isPhone || !box || !visible || !holder.fixed.value.layoutNodeList.length) return 0
    return heightCoveredAtTop({ ...box, y: box.y - visible.y }, visible)
  })

  const { onLayer, ...view } = useCanvasView(holder, {
    nodesBox,
    canvas: canvasSize,
    coveredHeight,
    isAlwaysCentred,
    scrollToPart,
  })

  /**
   * If the user reaches a node with the Tab key, the browser scrolls the canvas to this node. But the canvas itself must
   * never be scrolled, because the fixed layer would move, too. So this function resets the scroll position of the
   * canvas, and pans the diagram by the same distance instead.
   */
  function panInsteadOfScrolling() {
    const canvas = area.value
    if (!canvas?.scrollLeft && !canvas?.scrollTop) return
    view.pan({ x: -canvas.scrollLeft, y: -canvas.scrollTop })
    canvas.scrollLeft = canvas.scrollTop = 0
  }

  /** Returns the position of the pointer relative to the top left corner of the canvas, in pixels. */
  function pointOnCanvas({ clientX, clientY }: Pointer): Point {
    const { left, top } = area.value?.getBoundingClientRect() ?? { left: 0, top: 0 }
    return { x: clientX - left, y: clientY - top }
  }

  const pointOnMovableLayer = (pointer: Pointer) => onLayer(pointOnCanvas(pointer))

  return {
    canvasSize,
    visiblePart,
    onScroll,
    nodesBox,
    fixedNodesBox,
    panInsteadOfScrolling,
    pointOnCanvas,
    pointOnMovableLayer,
    /** The position and the zoom of the movable layer, and the functions that change them. */
    ...view,
  }
}

export type DiagramPosition = ReturnType<typeof useDiagramPosition>
