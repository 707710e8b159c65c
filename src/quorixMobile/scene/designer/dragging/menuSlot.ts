/**
 * The position inside a merge node (one node that combines several menus) at which a dragged menu would be
 * inserted. `line` marks this position on the screen.
 */
export interface MenuSlot {
  nodeId: string
  index: number
  line: { left: number; top: number; width: number }
}

/** Returns the position under the pointer. Returns undefined if the pointer is not over a merge node. */
export function menuSlotAt({ target, clientY }: MouseEvent): MenuSlot | undefined {
  const list = target instanceof Element ? target.closest<HTMLElement>('[data-menu-list]') : null
  if (!list) return undefined
  const { left, width, top: first, bottom: last } = list.getBoundingClientRect()
  const rows = [...list.children].map((row) => row.getBoundingClientRect())
  const next = rows.findIndex(({ top, bottom }) => clientY < (top + bottom) / 2)
  const index = next < 0 ? rows.length : next
  const top = rows[index]?.top ?? rows[rows.length - 1]?.bottom ?? first
  return {
    nodeId: list.dataset.menuList ?? '',
    index,
    // If the position is scrolled out of view, the line is shown at the edge of the list.
    line: { left, width, top: Math.min(Math.max(top, first), last) },
  }
}
