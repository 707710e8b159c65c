// Chips and small buttons keep their font and border in records of their own, with or without units.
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

/** The properties of a `WqRadioButton` that a designer's settings hold under their own names. */
export const chipLookOf = (look: Look) => Object.fromEntries(LOOK_KEYS.map((key) => [key, look[key]]))
