/**
 * A record or a target can be divided into smaller items, which form a tree. This is one node of such a tree.
 */
export interface DecompositionNode {
  id: string
  /** The id of the target item that this node shows. */
  targetItemId: string
  itemName?: string
  children?: DecompositionNode[] | null
  /** The side of the root on which the node is shown in a mind map. */
  direction?: 'left' | 'right'
  targetPath?: string
}

export interface PathPoint {
  itemId: string
  itemName: string
}
