import { onScopeDispose, shallowRef, type Ref } from 'vue'
import { useDragResize, type Box, type Drag } from '@/common/use/useDragResize'
import { boxOf } from './placement'

interface DragRules {
  /** What a press on this element begins. */
  dragFrom: (pressed: Element) => Drag | undefined
  /** Where the box comes to stand that began at `from` and is wanted at `to`. */
  place: (from: Box, to: Box) => Box
}

/** Where the user has put a dialog. Nothing while it stands where it opens, and again once the page changes its size. */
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

  // A smaller page would leave it out of reach.
  const putBack = () => void (dragged.value = undefined)
  addEventListener('resize', putBack)
  onScopeDispose(() => removeEventListener('resize', putBack))

  return { dragged, dragging, putBack }
}
