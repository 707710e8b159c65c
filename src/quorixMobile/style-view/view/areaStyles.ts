// Styles that the page, its grids and its columns have in common: sizes with a unit, backgrounds and
// alignment.
import type { CSSProperties } from 'vue'
import { designImageUrl } from '@/common/storage/fileAddresses'
import { textIfSet, styleOf, type Look } from '../shared/box/boxStyles'

/**
 * Returns a CSS length. The number and its unit are stored in two options, for example `width` and
 * `widthUnit`. If the unit is "calc", the result is 100% minus the number in pixels.
 */
export function lengthOf(look: Look, name: string): string | undefined {
  const value = textIfSet(look[name])
  if (value === undefined) return undefined
  const unit = textIfSet(look[`${name}Unit`]) ?? 'px'
  if (unit === 'calc') return `calc(100% - ${value}px)`
  return Number.isNaN(Number(value)) ? value : value + unit
}

const SIZES = ['width', 'maxWidth', 'minWidth', 'height', 'maxHeight', 'minHeight']

export function sizes(look: Look): CSSProperties {
  const lengths = SIZES.map((name) => [name, lengthOf(look, name)] as const)
  // The number 0 means that no size is set. But for a minimum size, 0 is a real value: it allows a box to
  // become smaller than its content.
  const isSize = ([name, length]: (typeof lengths)[number]) =>
    name.startsWith('min') || parseFloat(length ?? '') !== 0
  return styleOf(Object.fromEntries(lengths.filter(isSize)))
}

/** Returns the background colour and picture. The picture is stretched to the size of the box. */
export function background(look: Look, gateway: string): CSSProperties {
  const color = styleOf({ backgroundColor: textIfSet(look.backgroundColor) })
  const picture = designImageUrl(gateway, textIfSet(look.backgroundImage))
  if (!picture) return color
  return {
    ...color,
    backgroundImage: `url("${picture}")`,
    backgroundPosition: '0% 0%',
    backgroundSize: '100% 100%',
    backgroundRepeat: 'no-repeat',
  }
}

/**
 * Vant's values for `justify` and `align`, with their names in CSS. A value that has the same name in Vant
 * and in CSS is not listed.
 */
const FLEX_NAMES: Record<string, string | undefined> = {
  start: 'flex-start',
  top: 'flex-start',
  end: 'flex-end',
  bottom: 'flex-end',
  middle: 'center',
}

const flexName = (value: unknown) => FLEX_NAMES[String(value)] ?? textIfSet(value)

export const alignment = ({ justify, align }: Look): CSSProperties =>
  styleOf({ justifyContent: flexName(justify), alignItems: flexName(align) })
