import type { Component } from 'vue'
import type { Paging } from '@/common/types/envelope'
import type { ObjectParam, Size, StyleModel, StyleOptions, StyleWidget } from '../core/types'
import type { StyleView } from '../runtime/types'

/** What a widget can be given. It gets only what it declares, so it may declare fewer. */
export interface StyleWidgetProps<OwnOptions = unknown, Data = unknown> {
  widget: StyleWidget<OwnOptions>
  /** Nothing for an item that loads nothing, and for records in the designer's canvas. */
  data?: StyleModel<Data>
  /** True is the live page; false the designer's canvas. */
  preview?: boolean
  width?: Size
  height?: Size
  containerKey?: string
  businessUrl?: string
  objectParam?: ObjectParam | null
}

export interface StyleWidgetEvents {
  callBack: Parameters<StyleView['callBack']>
  refresh: []
  reloadPage: [pageData: Partial<Paging>]
}

export interface StyleWidgetEntry {
  /** As definitions name them, without "wqms_". */
  types: string[]
  /** True where the widget scrolls by itself: the item's box then takes the height of its container. */
  fillsHeight?: (options: StyleOptions) => boolean
  load: () => Promise<{ default: Component }>
}

export const defineStyleWidget = (entry: StyleWidgetEntry) => entry
