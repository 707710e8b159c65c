// Where a related menu stands that is placed beside a node.
import { overlap, type Box, type Point } from './edges'

/** Of the menu that is placed: above the node in its relations, or below it. */
export type RelatedSide = 'parent' | 'child'

const STEP = 130
const GAP = 20
/** Of a new menu in a data view. */
const MENU = { width: 210, height: 165 }

/** Later ones stand below earlier ones, and none on top of another node. */
export function placeBeside(
  node: Box,
  side: RelatedSide,
  { isFlow, placedCount, taken }: { isFlow: boolean; placedCount: number; taken: Box[] },
): Point {
  // The steps of a business flow are all of one size.
  const { width, height } = isFlow ? node : MENU
  const away = side === 'child' ? node.width + (isFlow ? 80 : 50) : -width - (isFlow ? 80 : 30)
  const x = node.x + away
  let y = node.y + placedCount * STEP
  for (;;) {
    const below = taken.find((box) => overlap(box, { x, y, width, height }))
    if (!below) return { x, y }
    y = below.y + below.height + GAP
  }
}
