import type { SceneNode } from '../../core/scene'
import { useMouseDragAndDrop } from '../dragging/useMouseDragAndDrop'

/** The parts of a node from which the user can draw a line have this class. */
const HANDLE = '.flow-node-drag'

/**
 * Lets the user draw a line from a node's handle to another node. Calls `connect` when the user releases the
 * mouse button over the other node. `drawn` is the line that the user is drawing. It is undefined if there is none.
 */
export function useLineDrawing(
  nodeAt: (element: EventTarget | null) => SceneNode | undefined,
  connect: (from: SceneNode, to: SceneNode) => Promise<void>,
) {
  const { dragged: drawn, press: pressItem } = useMouseDragAndDrop()

  function press(event: MouseEvent) {
    const from = event.target instanceof Element && event.target.closest(HANDLE) && nodeAt(event.target)
    if (!from) return
    pressItem(event, {
      drop({ target }) {
        const to = nodeAt(target)
        if (to) void connect(from, to)
      },
    })
  }

  return { drawn, press }
}
