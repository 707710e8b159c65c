// Converts the font and the border of chips and small buttons from the page designer's options to CSS. Sizes
// that are plain numbers get the unit "px".
import { addUnit } from '../../core/sizes'
import type { Size } from '../../core/types'
import { styleOf, type Look } from '../box/boxStyles'

export interface Choice {
  label?: string | number
  value?: unknown
}

export interface ChipFont {
  fontSize?: Size
  fontWeight?: Size
  color?: string
}

export interface ChipBorder {
  borderColor?: string
  borderStyle?: string
  borderWidth?: Size
}

export const chipFont = (font?: ChipFont | null) =>
  styleOf({ fontSize: addUnit(font?.fontSize), fontWeight: font?.fontWeight, color: font?.color })

export const chipBorder = (border?: ChipBorder | null) =>
  styleOf({
    borderWidth: addUnit(border?.borderWidth),
    borderStyle: border?.borderStyle,
    borderColor: border?.borderColor,
  })

const LOOK_KEYS = [
  'border',
  'activeBorder',
  'font',
  'activeFont',
  'backgroundColor',
  'activeBackgroundColor',
  'gutter',
  'width',
  'borderRadius',
]

/** Returns those options of a widget that have the same names as the props of `WqRadioButton`. */
export const pickChipProps = (look: Look): { [k: string]: unknown } =>
  Object.fromEntries(LOOK_KEYS.map((key) => [key, look[key]]))
