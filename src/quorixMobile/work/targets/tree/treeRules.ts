// Functions that search and change a tree whose nodes are all loaded. They never modify a node. For a change,
// they copy the changed node and all nodes above it.
import type { DecompositionNode } from '../../types/tree'

type Node = DecompositionNode

export const childrenOf = (node: Node): DecompositionNode[] => node.children ?? []

/**
 * Returns all nodes from the root down to the node with this id. Returns undefined if the tree does not
 * contain this node.
 */
export function pathTo(root: Node, id: string): Node[] | undefined {
  if (root.id === id) return [root]
  for (const child of childrenOf(root)) {
    const below = pathTo(child, id)
    if (below) return [root, ...below]
  }
  return undefined
}

/**
 * Returns the ids of the nodes to expand, so that the user sees the first `levels` levels and the level below
 * them. For example, with 1, only the root is expanded, and the user sees the root and its children.
 */
export function idsToDepth(root: Node, levels: number): Set<string> {
  const ids = new Set<string>()
  function add(node: Node, level: number) {
    ids.add(node.id)
    if (level < levels) for (const child of childrenOf(node)) add(child, level + 1)
  }
  add(root, 1)
  return ids
}

/**
 * Returns the ids of the nodes whose name contains the keyword, and of all nodes above them. The search is
 * case-sensitive.
 */
export function idsMatchingAndAbove(root: Node, keyword: string): Set<string> {
  const ids = new Set<string>()
  function search(node: Node): boolean {
    const holdsMatch = childrenOf(node).map(search).includes(true)
    const isShown = holdsMatch || (node.itemName ?? '').includes(keyword)
    if (isShown) ids.add(node.id)
    return isShown
  }
  search(root)
  return ids
}

/**
 * Returns the side on which a new child is shown in the mind map. The children of the root are spread over
 * both sides. All other nodes are on the side of their parent.
 */
export function sideOfNewChild(parent: Node, isRoot: boolean): 'left' | 'right' {
  if (!isRoot) return parent.direction === 'left' ? 'left' : 'right'
  const siblings = childrenOf(parent)
  const onTheRight = siblings.filter(({ direction }) => direction === 'right').length
  return siblings.length < 2 || onTheRight * 2 < siblings.length ? 'right' : 'left'
}

/**
 * Returns a copy of the tree in which one node is changed. If `edit` returns undefined, the node is removed.
 */
export function withNode(root: Node, id: string, edit: (node: Node) => Node | undefined): Node | undefined {
  const [first, ...below] = pathTo(root, id) ?? []
  if (!first) return root
  const [next] = below
  if (!next) return edit(first)
  const children = childrenOf(first).flatMap((child) =>
    child === next ? (withNode(child, id, edit) ?? []) : child,
  )
  return { ...first, children }
}
