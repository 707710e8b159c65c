import { expect, test } from 'vitest'
import { effectScope, nextTick, shallowRef } from 'vue'
import { useScene } from '../../state/useScene'
import { nodeKey } from './nodeAt'
import { useNodeDragResize } from './useNodeDragResize'

test.each([0.2, 1, 3])(
  'a mouse that moves a little during a click does not drag the node (zoom %d)',
  async (zoom) => {
    const holder = useScene({
      diagram: { layoutNodeList: [{ id: 'a', nodeType: 'tip', left: 0, top: 0, options: {} }] },
    })
    const [node] = holder.shown.value.layoutNodeList
    const area = document.createElement('div')
    const place = area.appendChild(document.createElement('div'))
    place.className = 'scene-place'
    place.dataset.node = nodeKey(holder.viewId.value, node!)
    const scope = effectScope()
    const { draggedNodes } = scope.run(() =>
      useNodeDragResize(shallowRef(area), {
        holder,
        isUnlocked: () => true,
        scale: () => zoom,
        canvas: () => ({ width: 300, height: 300 }),
        onMove: () => {},
        onEnd: () => {},
      }),
    )!
    await nextTick()
    const isDraggedAfter = (clientX: number) => {
      document.dispatchEvent(new MouseEvent('mousemove', { clientX, buttons: 1 }))
      return draggedNodes.size > 0
    }
    place.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }))
    expect([isDraggedAfter(2), isDraggedAfter(4)]).toEqual([false, true])
    scope.stop()
  },
)
