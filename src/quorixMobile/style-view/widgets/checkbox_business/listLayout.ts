// Titles and rows have fixed heights, so nothing is measured, and far rows need not be drawn.
import type { Category } from './deviceRules'

export const TITLE_HEIGHT = 40
export const ROW_HEIGHT = 59

/** A list that is hardly higher than its room is not worth a scrolling of its own. */
const TOLERANCE = 10

/** An empty category says so in one row. */
const heightOf = ({ devices }: Category) => TITLE_HEIGHT + ROW_HEIGHT * Math.max(devices.length, 1)

export function listLayout(categories: Category[], available: number) {
  const tops: number[] = []
  let total = 0
  for (const category of categories) {
    tops.push(total)
    total += heightOf(category)
  }
  const isTall = total > available + TOLERANCE
  const lastPanel = total - (tops[tops.length - 1] ?? 0)
  return {
    tops,
    /** Without it the list is as high as its rows. */
    stickyHeight: isTall ? available : undefined,
    /** The space that lets the last category be scrolled to the top. */
    lastHeight: isTall ? Math.max(available - lastPanel, 0) : 0,
  }
}

/** The index of the category at the list's top. A scroll position may be a fraction short. */
export const categoryAt = (tops: number[], scrollTop: number) =>
  Math.max(tops.filter((top) => top <= scrollTop + 1).length - 1, 0)
