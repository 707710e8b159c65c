import type { CSSProperties } from 'vue'
import { addUnit } from '../../core/sizes'
import type { Size } from '../../core/types'
import { asIs, px, styleOf, type Look } from '../box/boxStyles'
import { chipBorder, chipFont, type ChipBorder, type ChipFont } from '../choices/chipLook'
import type { StyleLink } from '../links/styleLink'

export interface ActionButtonLook {
  name?: string
  font?: ChipFont
  border?: ChipBorder
  /** Left and right. */
  padding?: Size
  backgroundColor?: string
  borderRadius?: Size
}

/** A search field, with its margins and paddings. */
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

/** A widget's `search` block. */
export interface SearchConfig extends SearchFieldConfig {
  /** The key under which the keyword is reported. */
  searchKey?: string
  autoFocus?: boolean
  /** Runs on any tap on the field. */
  link?: StyleLink
  backLink?: StyleLink
  /** "1" shows the icon. */
  showFilter?: string
  filterColor?: string
  filterActiveColor?: string
  /** "1" shows the icon, if there are entries. */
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
    backgroundColor: asIs(look.backgroundColor),
    borderRadius: addUnit(look.borderRadius),
  }),
})
