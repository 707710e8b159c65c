// Calculates the heights in the device list. Titles and rows have fixed heights, so nothing must be measured,
// and rows far from the screen need not be rendered.
import type { Category } from './deviceRules'

export const TITLE_HEIGHT = 40
export const ROW_HEIGHT = 59

/** The list may be this much higher than the available space, in px, before it gets its own scroll area. */
const TOLERANCE = 10

/** Returns the height of a category, in px. An empty category has one row, which says that it is empty. */
const heightOf = ({ devices }: Category) => TITLE_HEIGHT + ROW_HEIGHT * Math.max(devices.length, 1)

export function deviceListHeights(
  categories: Category[],
  availableHeight: number,
): { tops: number[]; stickyHeight: number | undefined; lastHeight: number } {
  const tops: number[] = []
  let total = 0
  for (const category of categories) {
    tops.push(total)
    total += heightOf(category)
  }
  const isTall = total > availableHeight + TOLERANCE
  const lastPanel = total - (tops[tops.length - 1] ?? 0)
  return {
    tops,
    /** The height of a list that scrolls separately. Undefined if the list is shown in full. */
    stickyHeight: isTall ? availableHeight : undefined,
    /**
     * The height of the empty space below the last category. It allows users to scroll the last category to
     * the top of the list.
     */
    lastHeight: isTall ? Math.max(availableHeight - lastPanel, 0) : 0,
  }
}

/**
 * Returns the index of the category at the top of the list. Adds 1 px to the scroll position, because the
 * browser may report it a fraction of a pixel too small.
 */
export const categoryAt = (tops: number[], scrollTop: number): number =>
  Math.max(tops.filter((top) => top <= scrollTop + 1).length - 1, 0)
