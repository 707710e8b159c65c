import Sortable from 'sortablejs'
import { onScopeDispose, watch, type Ref } from 'vue'

/** Returns a copy of the list in which one entry has moved to another position. */
export function withMoved<Entry>(list: Entry[], from: number, to: number): Entry[] {
  const others = list.filter((_, index) => index !== from)
  return [...others.slice(0, to), ...list.slice(from, from + 1), ...others.slice(to)]
}

/**
 * Lets the user sort the children of `element` with drag and drop. `handle` is a selector for the part of a
 * child that the user can drag. `move` must change the order of the list that the page renders.
 */
export function useSorting(
  element: Readonly<Ref<HTMLElement | null>>,
  { handle, move }: { handle: string; move: (from: number, to: number) => void },
): void {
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
        // Does not use the browser's own drag and drop, because that looks and behaves differently on each
        // system.
        forceFallback: true,
        animation: 200,
        onEnd({ item, oldIndex = 0, newIndex = 0 }) {
          // Puts the element back into its old position. The page renders the new order itself, and Vue
          // expects the old order until then.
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
