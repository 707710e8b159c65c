import type { DataOptions } from '../../core/types'
import type { Choice } from '../../shared/choices/chipLook'
import type { StyleLink } from '../../shared/links/styleLink'
import type { SearchFieldConfig } from '../../shared/search/searchConfig'

/**
 * The default field names of categories and devices. Static data always uses these names. For a data source,
 * the options can contain other names.
 */
export const STATIC_KEYS = {
  categoryName: 'categoryName',
  childrenKey: 'children',
  name: 'name',
  dateColor: 'dateColor',
  dueDate: 'dueDate',
  code: 'code',
}

export type DeviceKeys = typeof STATIC_KEYS

/** A row of filter chips. Keys that are not named here set the style of the chips. */
export interface ChipRow extends Record<string, unknown> {
  show?: boolean
  buttonList?: Choice[]
  /** The name of the request parameter that receives the selected value. */
  filterKey?: string
}

export interface DeviceButton {
  show?: boolean
  name?: string
  link?: StyleLink
}

export interface DeviceOptions extends DataOptions, Partial<Record<keyof DeviceKeys, { model?: string }>> {
  /** The path to the categories in the response of the data source. */
  dataSourceKey?: string
  /** The categories and devices that are displayed if the data is static. */
  defValue?: unknown
  /** The label in front of a device's code. */
  labelName?: string
  categoryConfig?: ChipRow & { dataSourceKey?: string; labelKey?: string; valueKey?: string }
  filterConfig?: ChipRow & { defValue?: unknown }
  searchInputConfig?: SearchFieldConfig & { backColor?: string }
  itemLink?: StyleLink
  /** The button for overdue devices. */
  btn1?: DeviceButton
  btn2?: DeviceButton
  showBottom?: boolean
  showAllCheck?: boolean
  showDetailed?: boolean
}
