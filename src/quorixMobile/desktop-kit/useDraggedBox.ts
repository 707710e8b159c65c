import { onScopeDispose, shallowRef, type Ref } from 'vue'
import { useDragResize, type Box, type Drag } from '@/common/use/useDragResize'
import { boxOf } from './placement'

interface DragRules {
  /**
   * Returns whether the user moves or resizes the box by dragging this element. Returns undefined if the user
   * cannot drag this element.
   */
  dragFrom: (pressed: Element) => Drag | undefined
  /**
   * Returns the new position and size of the dialog. `from` is the position and size before the drag. `to` is
   * where the pointer would put the dialog.
   */
  place: (from: Box, to: Box) => Box
}

/**
 * Lets the user drag and resize a dialog. `dragged` is the position and size that the user has given the
 * dialog. It is undefined until the first drag, and again after the browser window has changed its size.
 */
export function useDraggedBox(frame: Readonly<Ref<HTMLElement | null | undefined>>, rules: DragRules) {
  const dragged = shallowRef<Box>()
  let from = boxOf(undefined)

  const dragging = useDragResize(frame, {
    begin(pressed) {
      const drag = rules.dragFrom(pressed)
      from = boxOf(frame.value)
      return drag && { drag, box: from }
    },
    follow: (wanted) => void (dragged.value = rules.place(from, wanted)),
  })

  // Moves the dialog back to its original position. Also called when the browser window changes its size,
  // because the dialog could then be outside the visible area.
  const putBack = () => void (dragged.value = undefined)
  addEventListener('resize', putBack)
  onScopeDispose(() => removeEventListener('resize', putBack))

  return { dragged, dragging, putBack }
}
