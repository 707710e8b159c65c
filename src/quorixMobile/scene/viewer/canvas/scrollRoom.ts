import type { Point } from '../../core/edges'

/** Boxes that scroll their own content inside a diagram carry this class. */
export const SCROLLING_AREA = 'node-overflow-area'

/** Whether content that follows the finger by so much has further to go. */
function canFollow(area: Element, { x, y }: Point): boolean {
  const isUpright = Math.abs(y) >= Math.abs(x)
  const [by, offset, room] = isUpright
    ? [y, area.scrollTop, area.scrollHeight - area.clientHeight]
    : [x, area.scrollLeft, area.scrollWidth - area.clientWidth]
  // Offsets on a fine screen are fractions.
  return by > 0 ? offset > 0 : by < 0 && offset < room - 1
}

/** Whether a movement that began on this element belongs to a scrolling box around it, and not to the diagram. */
export function belongsToArea(start: EventTarget | null, by: Point): boolean {
  let area = start instanceof Element ? start.closest(`.${SCROLLING_AREA}`) : null
  while (area) {
    if (canFollow(area, by)) return true
    area = area.parentElement?.closest(`.${SCROLLING_AREA}`) ?? null
  }
  return false
}

const fits = ({ scrollWidth, scrollHeight, clientWidth, clientHeight }: Element) =>
  scrollWidth <= clientWidth && scrollHeight <= clientHeight

/** Marks the boxes in which nothing is cut off. In a movement every box that clips costs time in each frame. */
export function markFitting(layer: Element) {
  const boxes = [...layer.querySelectorAll(`.${SCROLLING_AREA}, .van-ellipsis`)]
  // All are measured before the first is marked, so that the browser lays nothing out in between.
  const marks = boxes.map(fits)
  boxes.forEach((box, index) => box.toggleAttribute('data-fits', marks[index]))
}
