import type { Box } from '@/common/use/useDragResize'

export interface DragLimits {
  axis?: 'x' | 'y' | 'both'
  /** The steps in which a drag goes, across and down. */
  grid?: [number, number]
  lockAspectRatio?: boolean
}

const inSteps = (length: number, step = 1) => Math.round(length / step) * step

/** Where a drag that began at `from` and wants the box at `to` puts it. */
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

/** Moves a box wholly into the page, as far as it fits. */
export const intoPage = (box: Box, page: { width: number; height: number }): Box => ({
  ...box,
  left: Math.max(0, Math.min(box.left, page.width - box.width)),
  top: Math.max(0, Math.min(box.top, page.height - box.height)),
})
