// Where windows stand, in pixels of the viewport.
import type { Box } from '@/common/use/useDragResize'

/** A number or a text of digits is in pixels; a text with "%" is a share of the viewport; "auto" follows the content. */
export type Size = number | string

interface Extent {
  width: number
  height: number
}

/** Where an element is drawn. */
export function boxOf(element: Element | null | undefined): Box {
  const { left = 0, top = 0, width = 0, height = 0 } = element?.getBoundingClientRect() ?? {}
  return { left, top, width, height }
}

/** So much of a dragged window stays in view, and that is how high its header is. */
const HEADER = 50
const SMALLEST = 200

/** A centred window with an odd size would stand on half a pixel, and look blurred. */
export function evenSize(size: Size): string {
  const text = String(size).trim()
  const withUnit = /^\d+$/.test(text) ? `${text}px` : text
  return withUnit.replace(/\d+/, (digits) => String(Number(digits) + (Number(digits) % 2)))
}

/** Nothing for a size that only the browser can work out. */
function pixelsOf(size: Size, whole: number): number | undefined {
  const [, number, unit] = /^([\d.]+)\s*(px|%)$/.exec(evenSize(size)) ?? []
  if (unit === 'px') return Number(number)
  return unit ? Math.trunc((whole * parseFloat(String(size))) / 100) : undefined
}

const fixedAt = (position: Size) => (position === '' ? undefined : parseFloat(String(position)) || 0)

interface Wanted {
  area: readonly Size[]
  top: Size
  left: Size
}

/** A window in its normal state: centred, unless it has a fixed place. `drawn` counts where the content decides. */
export function placeWindow({ area, top, left }: Wanted, screen: Extent, drawn: Extent) {
  const width = pixelsOf(area[0] ?? 'auto', screen.width)
  const height = pixelsOf(area[1] ?? 'auto', screen.height)
  return {
    left: fixedAt(left) ?? Math.max(0, (screen.width - (width ?? drawn.width)) / 2),
    top: fixedAt(top) ?? Math.max(0, (screen.height - (height ?? drawn.height)) / 2),
    width: width ?? evenSize(area[0] ?? 'auto'),
    height: height ?? evenSize(area[1] ?? 'auto'),
  }
}

/** A part of the window that can be dragged stays in view. */
export function keepInView({ left, top, width, height }: Box, screen: Extent): Box {
  return {
    left: Math.max(HEADER - width, Math.min(left, screen.width - HEADER)),
    top: Math.max(0, Math.min(top, screen.height - HEADER)),
    width,
    height,
  }
}

export const isFitSize = ({ width, height }: Extent, screen: Extent) =>
  width >= SMALLEST && height >= SMALLEST && width < screen.width && height < screen.height
