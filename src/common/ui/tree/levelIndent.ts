import type { TreeRow } from '../../use/treeRows'

/** How far a row of a tree stands in, in pixels. Rows deeper than `deepest` would have no room for their names. */
export const levelIndent = ({ ancestors }: TreeRow<unknown>, { step = 18, deepest = 8 } = {}) =>
  Math.min(ancestors.length, deepest) * step
