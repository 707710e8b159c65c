import type { CSSProperties } from 'vue'
import { addUnit } from '../../core/sizes'
import type { Size } from '../../core/types'
import { textIfSet, px, styleOf, type Look } from '../box/boxStyles'
import { chipBorder, chipFont, type ChipBorder, type ChipFont } from '../choices/chipLook'
import type { StyleLink } from '../links/styleLink'

export interface ActionButtonLook {
  name?: string
  font?: ChipFont
  border?: ChipBorder
  /** The padding on the left and on the right. */
  padding?: Size
  backgroundColor?: string
  borderRadius?: Size
}

/** The options of a search field, including its margins and paddings. */
export interface SearchFieldConfig extends Look {
  backgroundColor?: string
  inputBackgroundColor?: string
  showMini?: boolean
  placeholder?: string
  shape?: 'square' | 'round'
  clearable?: boolean
  disabled?: boolean
  readonly?: boolean
  leftIcon?: string
  rightIcon?: string
  inputAlign?: 'left' | 'center' | 'right'
  showBackBtn?: boolean
  backBtnColor?: string
  showRightBtn?: boolean
  rightBtnStyle?: ActionButtonLook
}

export interface SortEntry {
  name?: string
  columnKey: string
  sortType?: string
}

/** The options of a search bar. They are stored as `search` in the options of a widget. */
export interface SearchConfig extends SearchFieldConfig {
  /**
   * The name of the request parameter for the keyword. The event `search` passes the keyword under this name.
   */
  searchKey?: string
  autoFocus?: boolean
  /** The link that opens when the user taps the field. */
  link?: StyleLink
  backLink?: StyleLink
  /** If "1", the filter icon is visible. */
  showFilter?: string
  filterColor?: string
  filterActiveColor?: string
  /** If "1" and `sortList` is not empty, the sort icon is visible. */
  showSort?: string
  sortList?: SortEntry[]
  sortColor?: string
  sortActiveColor?: string
}

export const actionButtonStyle = (look: ActionButtonLook = {}): CSSProperties => ({
  ...chipFont(look.font),
  ...chipBorder(look.border),
  ...styleOf({
    paddingLeft: px(look.padding),
    paddingRight: px(look.padding),
    backgroundColor: textIfSet(look.backgroundColor),
    borderRadius: addUnit(look.borderRadius),
  }),
})
