import type { ObjectParam, Size, StyleModel, StyleWidget } from '../core/types'

/**
 * All properties that a style widget can receive. Each widget declares only those that it needs, and receives
 * no others.
 */
export interface StyleWidgetProps<OwnOptions = unknown, Data = unknown> {
  widget: StyleWidget<OwnOptions>
  /**
   * The data to display, with its load status. Undefined if the widget loads nothing. In the page designer,
   * also undefined for a widget that shows records.
   */
  data?: StyleModel<Data>
  /** True on a live page, false in the page designer. */
  preview?: boolean
  width?: Size
  height?: Size
  containerKey?: string
  businessUrl?: string
  objectParam?: ObjectParam | null
}
