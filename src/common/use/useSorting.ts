import Sortable from 'sortablejs'
import { onScopeDispose, watch, type Ref } from 'vue'

/** The list with one entry in another place. */
export function withMoved<Entry>(list: Entry[], from: number, to: number): Entry[] {
  const others = list.filter((_, index) => index !== from)
  return [...others.slice(0, to), ...list.slice(from, from + 1), ...others.slice(to)]
}

/** Lets the children of `element` be dragged into another order by what `handle` selects. */
export function useSorting(
  element: Readonly<Ref<HTMLElement | null>>,
  { handle, move }: { handle: string; move: (from: number, to: number) => void },
) {
  let sorting: Sortable | undefined
  const stop = () => {
    sorting?.destroy()
    sorting = undefined
  }

  watch(
    element,
    (list) => {
      stop()
      if (!list) return
      sorting = Sortable.create(list, {
        handle,
        // The browser's own dragging would look and end otherwise on each system.
        forceFallback: true,
        animation: 200,
        onEnd({ item, oldIndex = 0, newIndex = 0 }) {
          // The page draws the new order itself, and counts on the old one until then.
          item.remove()
          list.insertBefore(item, list.children[oldIndex] ?? null)
          if (newIndex !== oldIndex) move(oldIndex, newIndex)
        },
      })
    },
    { immediate: true, flush: 'post' },
  )
  onScopeDispose(stop)
}
