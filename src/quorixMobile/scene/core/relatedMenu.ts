// Where a related menu stands that is placed beside a node.
import type { Point } from './edges'
import type { SceneLine, SceneNode } from './scene'
import { toNumber } from './sizes'

/** Of the menu that is placed: above the node in its relations, or below it. */
export type RelatedSide = 'parent' | 'child'

const STEP = 130

/** Later ones stand below earlier ones. `width` is that of the node's box. */
export function placeBeside(
  node: SceneNode,
  side: RelatedSide,
  lines: SceneLine[],
  { isFlow, width }: { isFlow: boolean; width: number },
): Point {
  const placed = lines.filter((line) => (side === 'child' ? line.source : line.target) === node.id)
  // The steps of a business flow are all of one width, the menus of a data view 210 px at first.
  const away = side === 'child' ? width + (isFlow ? 80 : 50) : isFlow ? -width - 80 : -240
  return { x: toNumber(node.left) + away, y: toNumber(node.top) + placed.length * STEP }
}
