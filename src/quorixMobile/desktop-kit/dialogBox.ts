import type { Box } from '@/common/use/useDragResize'

export interface DragLimits {
  axis?: 'x' | 'y' | 'both'
  /** The dialog moves and changes its size in steps of this many pixels: [horizontally, vertically]. */
  grid?: [number, number]
  lockAspectRatio?: boolean
}

const inSteps = (length: number, step = 1) => Math.round(length / step) * step

/**
 * Returns the new position and size of a dialog while the user drags or resizes it. `from` is the position
 * and size before the drag. `to` is the position and size that the user wants. The limits, such as the steps
 * of the grid, are then applied to `to`.
 */
export function limitDrag(
  from: Box,
  to: Box,
  { axis = 'both', grid = [1, 1], lockAspectRatio }: DragLimits,
): Box {
  const width = from.width + inSteps(to.width - from.width, grid[0])
  const height = from.height + inSteps(to.height - from.height, grid[1])
  return {
    left: axis === 'y' ? from.left : from.left + inSteps(to.left - from.left, grid[0]),
    top: axis === 'x' ? from.top : from.top + inSteps(to.top - from.top, grid[1]),
    width,
    height: lockAspectRatio ? (width * from.height) / from.width : height,
  }
}

/**
 * Moves a box so that all of it is inside the page. A box that is larger than the page starts at the page's
 * left or upper edge.
 */
export const moveIntoPage = (box: Box, page: { width: number; height: number }): Box => ({
  ...box,
  left: Math.max(0, Math.min(box.left, page.width - box.width)),
  top: Math.max(0, Math.min(box.top, page.height - box.height)),
})
