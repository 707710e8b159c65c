import type { DataOptions } from '../../core/types'
import type { Choice } from '../../shared/choices/chipLook'
import type { StyleLink } from '../../shared/links/styleLink'
import type { SearchFieldConfig } from '../../shared/search/searchConfig'

/** The keys of categories and devices in static data. A data source has those that the options bind. */
export const STATIC_KEYS = {
  categoryName: 'categoryName',
  childrenKey: 'children',
  name: 'name',
  dateColor: 'dateColor',
  dueDate: 'dueDate',
  code: 'code',
}

export type DeviceKeys = typeof STATIC_KEYS

/** Its other keys are the look of its chips. */
export interface ChipRow extends Record<string, unknown> {
  show?: boolean
  buttonList?: Choice[]
  /** The request parameter that takes the choice. */
  filterKey?: string
}

export interface DeviceButton {
  show?: boolean
  name?: string
  link?: StyleLink
}

export interface DeviceOptions extends DataOptions, Partial<Record<keyof DeviceKeys, { model?: string }>> {
  /** The path of the categories inside the source's answer. */
  dataSourceKey?: string
  /** The static categories. */
  defValue?: unknown
  /** Stands before a device's code. */
  labelName?: string
  categoryConfig?: ChipRow & { dataSourceKey?: string; labelKey?: string; valueKey?: string }
  filterConfig?: ChipRow & { defValue?: unknown }
  searchInputConfig?: SearchFieldConfig & { backColor?: string }
  itemLink?: StyleLink
  /** For overdue devices. */
  btn1?: DeviceButton
  btn2?: DeviceButton
  showBottom?: boolean
  showAllCheck?: boolean
  showDetailed?: boolean
}
