import type { Ref } from 'vue'
import type { SceneHolder } from '../../state/useScene'
import { handlesPressWhenLocked, handlesPressWhenUnlocked, nodeAt } from './nodeAt'
import { prepareFastMoving } from './scrollRoom'
import { useCanvasGestures } from './useCanvasGestures'
import type { DiagramPosition } from './useDiagramPosition'
import { useNodeDragResize } from './useNodeDragResize'

interface Settings {
  holder: SceneHolder
  position: DiagramPosition
  /** True while the user can drag and resize the nodes. */
  isUnlocked: Readonly<Ref<boolean>>
}

/**
 * Lets the user move the diagram with the fingers or the mouse. While the nodes are unlocked, the user can also drag and
 * resize each node. `area` is the canvas, and `movable` the layer that the user pans and zooms.
 */
export function useDiagramMoves(
  area: Readonly<Ref<HTMLElement | null>>,
  movable: Readonly<Ref<HTMLElement | null>>,
  { holder, position, isUnlocked }: Settings,
) {
  /** Returns whether the diagram moves if the user presses this element and drags. */
  function movesDiagram(pressed: EventTarget | null): boolean {
    if (!holder.scene.value.options.dragFlag) return false
    if (!isUnlocked.value) return !handlesPressWhenLocked(pressed)
    // If the user presses an unlocked node, only this node moves.
    return !handlesPressWhenUnlocked(pressed) && !nodeAt(holder, pressed)
  }

  const { isMoving, markAsMoving, endMovingSoon } = useCanvasGestures(area, {
    isMovable: movesDiagram,
    // While the nodes are locked, the wheel pans the diagram, as if the user scrolled a page.
    doesWheelZoom: () => isUnlocked.value,
    pan: position.pan,
    zoom: position.zoom,
    onStart: () => movable.value && prepareFastMoving(movable.value),
    onEnd: position.storePosition,
  })
  const { draggedNodes, isDragging } = useNodeDragResize(area, {
    holder,
    isUnlocked: () => isUnlocked.value,
    scale: () => position.viewport.value.scale,
    canvas: () => position.canvasSize.value,
    onMove: markAsMoving,
    onEnd: endMovingSoon,
  })
  return { isMoving, draggedNodes, isDragging }
}
