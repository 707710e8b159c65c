import type { Size, StyleTab } from '../../core/types'
import { valueAtPath } from '../../core/valueAtPath'
import type { MoreLink } from '../../shared/links/styleLink'

export interface TabsOptions {
  /** "line" or "card". */
  type?: string
  lineColor?: string
  /** The colour of the line below the whole tab bar. */
  borderColor?: string
  tabBackground?: string
  tabLineHeight?: Size
  tabLineWidth?: Size
  tabBorderShow?: boolean
  tabBottomLineShow?: boolean
  tabEllipsis?: boolean
  tabAlign?: string
  fontColor?: string
  fontActiveColor?: string
  fontSize?: Size
  fontWeight?: string
  sticky?: boolean
  stickyOffsetTop?: Size
  /** If set, the tab bar sticks below the phone's status bar. */
  tickyTopFill?: boolean
  swipeable?: boolean
  scrollspy?: boolean
  jumpType?: string
  more?: MoreLink
}

/**
 * Returns the "more" link for a tab. If the container has a "more" link, it is used for all tabs. If not, the
 * link of the tab itself is used.
 */
export const shownMore = (options: TabsOptions, tab?: StyleTab) =>
  [options.more, tab?.more].find((link?: MoreLink) => link?.showMore)

export const stickyOffset = (
  { sticky, stickyOffsetTop, tickyTopFill }: TabsOptions,
  headHeight: number,
): number => (sticky ? (Number(stickyOffsetTop) || 0) + (tickyTopFill ? headHeight : 0) : 0)

/** Returns the value at a path such as "data.counts[0].total", or 0 if there is none. */
export function valueAtPathOrZero(data: unknown, path?: string | null): unknown {
  const value = valueAtPath(data, path ?? '')
  return typeof value === 'number' || (typeof value === 'string' && value) ? value : 0
}
