/** A node in the tree of items that a record or a target is broken down into. */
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
