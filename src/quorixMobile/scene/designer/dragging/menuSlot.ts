/**
 * Where a menu would be dropped into a merge node, and the line on the screen that says so. The node's list carries its
 * id in `data-menu-list`; each child of the list is a menu.
 */
export interface MenuSlot {
  nodeId: string
  index: number
  line: { left: number; top: number; width: number }
}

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
    // Rows that the list has scrolled away lie outside of it.
    line: { left, width, top: Math.min(Math.max(top, first), last) },
  }
}
