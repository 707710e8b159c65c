// Calculates the position and size of windows, in pixels of the viewport.
import type { Box } from '@/common/use/useDragResize'

/**
 * A length. A number, or a text that contains only digits, means pixels. "50%" means half of the viewport.
 * "auto" means that the window is as large as its content.
 */
export type Size = number | string

interface Extent {
  width: number
  height: number
}

/** Returns the position and size of an element in the viewport. */
export function boxOf(element: Element | null | undefined): Box {
  const { left = 0, top = 0, width = 0, height = 0 } = element?.getBoundingClientRect() ?? {}
  return { left, top, width, height }
}

/** The height of a window's title bar in pixels. At least this much of a dragged window stays visible. */
const HEADER = 50
const SMALLEST = 200

/**
 * Returns a size as CSS, with an odd number rounded up to the next even one. A centred window with an odd
 * size would start at half a pixel and look blurred.
 */
export function toEvenCssSize(size: Size): string {
  const text = String(size).trim()
  const withUnit = /^\d+$/.test(text) ? `${text}px` : text
  return withUnit.replace(/\d+/, (digits) => String(Number(digits) + (Number(digits) % 2)))
}

/**
 * Converts a size to pixels. Returns undefined for a size that only the browser can calculate, such as
 * "auto".
 */
function pixelsOf(size: Size, whole: number): number | undefined {
  const [, number, unit] = /^([\d.]+)\s*(px|%)$/.exec(toEvenCssSize(size)) ?? []
  if (unit === 'px') return Number(number)
  return unit ? Math.trunc((whole * parseFloat(String(size))) / 100) : undefined
}

const fixedAt = (position: Size) => (position === '' ? undefined : parseFloat(String(position)) || 0)

interface Wanted {
  area: readonly Size[]
  top: Size
  left: Size
}

/**
 * Returns the position and size of a window in its normal state (not minimised or maximised). The window is
 * centred if `top` and `left` are not set. `drawn` is the size that the window has on the page now. It is
 * used to centre a window with the size "auto".
 */
export function placeWindow(
  { area, top, left }: Wanted,
  screen: Extent,
  drawn: Extent,
): { left: number; top: number; width: Size; height: Size } {
  const width = pixelsOf(area[0] ?? 'auto', screen.width)
  const height = pixelsOf(area[1] ?? 'auto', screen.height)
  return {
    left: fixedAt(left) ?? Math.max(0, (screen.width - (width ?? drawn.width)) / 2),
    top: fixedAt(top) ?? Math.max(0, (screen.height - (height ?? drawn.height)) / 2),
    width: width ?? toEvenCssSize(area[0] ?? 'auto'),
    height: height ?? toEvenCssSize(area[1] ?? 'auto'),
  }
}

/**
 * Keeps a part of a dragged window visible, so that the user can drag the window back. Returns the corrected
 * position.
 */
export function keepPartInView({ left, top, width, height }: Box, screen: Extent): Box {
  return {
    left: Math.max(HEADER - width, Math.min(left, screen.width - HEADER)),
    top: Math.max(0, Math.min(top, screen.height - HEADER)),
    width,
    height,
  }
}

/** Returns true if the user may resize a window to this size: not too small, and smaller than the screen. */
export const isAllowedSize = ({ width, height }: Extent, screen: Extent) =>
  width >= SMALLEST && height >= SMALLEST && width < screen.width && height < screen.height
