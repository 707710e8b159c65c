import type { Component } from 'vue'
import type { Paging } from '@/common/types/envelope'
import type { ObjectParam, Size, StyleModel, StyleOptions, StyleWidget } from '../core/types'
import type { StyleView } from '../runtime/types'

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

/**
 * The events that a widget can send to its page. `callBack` is passed on to the component that embeds the
 * page. `refresh` loads the widget's data again. `reloadPage` loads another page of rows, which replaces the
 * current rows.
 */
export interface StyleWidgetEvents {
  callBack: Parameters<StyleView['callBack']>
  refresh: []
  reloadPage: [pageData: Partial<Paging>]
}

/**
 * Describes a widget: the types that it renders, and how its code is loaded. The `entry.ts` of each widget
 * folder exports one such description.
 */
export interface StyleWidgetEntry {
  /** The type names that page definitions use, for example "portal_news". */
  types: string[]
  /**
   * Returns true if the widget has its own scroll area. The element around the widget is then as high as its
   * container, so that the widget can fill it.
   */
  fillsHeight?: (options: StyleOptions) => boolean
  load: () => Promise<{ default: Component }>
}

export const defineStyleWidget = (entry: StyleWidgetEntry): StyleWidgetEntry => entry
