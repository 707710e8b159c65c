import type { TreeRow } from '../../use/treeRows'

/**
 * Returns how far a row of a tree is indented, in pixels. Rows on levels deeper than `deepest` are not
 * indented any further, because there would be no room for their names.
 */
export const levelIndent = ({ ancestors }: TreeRow<unknown>, { step = 18, deepest = 8 } = {}): number =>
  Math.min(ancestors.length, deepest) * step
