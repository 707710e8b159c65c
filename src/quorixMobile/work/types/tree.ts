/** An item in the tree that a record or a root item is broken down into. */
export interface DecompositionNode {
  id: string
  /** The item behind the node. */
  targetItemId: string
  itemName?: string
  children?: DecompositionNode[] | null
  /** On which side of the root it stands where the tree is drawn as a map. */
  direction?: 'left' | 'right'
  targetPath?: string
}

export interface PathPoint {
  itemId: string
  itemName: string
}
