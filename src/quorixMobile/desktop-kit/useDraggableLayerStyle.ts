import { computed, onMounted, onScopeDispose, shallowRef, watch, type CSSProperties, type Ref } from 'vue'
import { isControl, useDragResize } from '@/common/use/useDragResize'
import { MAXIMISED, MINIMISED, type LayerWindow } from './layerWindow'
import { boxOf, isAllowedSize, keepPartInView, placeWindow } from './placement'

const screenNow = () => ({ width: innerWidth, height: innerHeight })

/**
 * Lets the user drag and resize a window, and returns the window's position and size as a CSS style. Until
 * the user drags or resizes the window, its options decide the position and size.
 */
export function useDraggableLayerStyle(
  { options, state }: LayerWindow,
  root: Readonly<Ref<HTMLElement | null>>,
) {
  const screen = shallowRef(screenNow())
  const drawn = shallowRef({ width: 0, height: 0 })

  function measure() {
    screen.value = screenNow()
    state.dragged = undefined
    if (root.value) drawn.value = boxOf(root.value)
  }
  onMounted(measure)
  watch(() => state.changes, measure, { flush: 'post' })
  addEventListener('resize', measure)
  onScopeDispose(() => removeEventListener('resize', measure))

  function dragFrom(pressed: Element) {
    if (pressed.closest('.el-layer-resize')) return 'resize'
    return pressed.closest(options.dragHandle) && !isControl(pressed) ? 'move' : undefined
  }

  const dragging = useDragResize(root, {
    begin(pressed) {
      const drag = state.maxMiniState === MINIMISED ? undefined : dragFrom(pressed)
      return drag && { drag, box: boxOf(root.value) }
    },
    follow(wanted, drag) {
      if (drag === 'move') state.dragged = keepPartInView(wanted, screen.value)
      else if (isAllowedSize(wanted, screen.value)) state.dragged = wanted
    },
  })

  const style = computed<CSSProperties>(() => {
    const { zIndex } = options
    if (state.maxMiniState === MINIMISED) return {}
    if (state.maxMiniState === MAXIMISED) return { zIndex, left: 0, top: 0, width: '100%', height: '100%' }
    const box = state.dragged ?? placeWindow(options, screen.value, drawn.value)
    const lengths = Object.entries(box).map(([side, length]) => [
      side,
      typeof length === 'number' ? `${length}px` : length,
    ])
    return { zIndex, ...(Object.fromEntries(lengths) as CSSProperties) }
  })

  return { style, dragging }
}
