import { autoUpdate, computePosition, flip, shift, type Placement } from '@floating-ui/dom'

/** A selector, an element, or a function that gives one. */
export type Anchor = string | Element | null | (() => Element | null | undefined)

const SCREEN_MARGIN = 5

export function elementOf(anchor: Anchor | undefined) {
  if (typeof anchor === 'string') return document.querySelector(anchor)
  return typeof anchor === 'function' ? anchor() : anchor
}

/** Holds a box against its anchor and on the screen, until the returned function is called. */
export function keepPlaced(box: HTMLElement, anchor: Element, placement: Placement, sides: string[]) {
  const [, alignment] = placement.split('-')
  const fallbackPlacements = sides.map((side) => (alignment ? `${side}-${alignment}` : side) as Placement)
  const middleware = [
    // Along its side the box is shifted, not flipped: a wide one would fit on no side.
    flip({ fallbackPlacements, padding: SCREEN_MARGIN, crossAxis: false }),
    shift({ padding: SCREEN_MARGIN, crossAxis: true }),
  ]

  async function place() {
    const { x, y } = await computePosition(anchor, box, { placement, middleware, strategy: 'fixed' })
    Object.assign(box.style, { left: `${x}px`, top: `${y}px` })
  }
  return autoUpdate(anchor, box, () => void place())
}
