// Looking through a tree that came whole, and changing it. Nodes are never written to: a change copies those above it.
import type { DecompositionNode } from '../../types/tree'

type Node = DecompositionNode

export const childrenOf = (node: Node) => node.children ?? []

/** From the root down to the node; nothing when the tree does not hold it. */
export function pathTo(root: Node, id: string): Node[] | undefined {
  if (root.id === id) return [root]
  for (const child of childrenOf(root)) {
    const below = pathTo(child, id)
    if (below) return [root, ...below]
  }
  return undefined
}

/** The nodes that stand open when `levels` levels are: the last level that shows lies below them. */
export function idsToDepth(root: Node, levels: number): Set<string> {
  const ids = new Set<string>()
  function add(node: Node, level: number) {
    ids.add(node.id)
    if (level < levels) for (const child of childrenOf(node)) add(child, level + 1)
  }
  add(root, 1)
  return ids
}

/** The nodes whose name holds the keyword, letter by letter, and those above them. */
export function idsMatching(root: Node, keyword: string): Set<string> {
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

/** The side of a new child. The root's children are spread over both, deeper ones stay on their parent's. */
export function sideOfNewChild(parent: Node, isRoot: boolean): 'left' | 'right' {
  if (!isRoot) return parent.direction === 'left' ? 'left' : 'right'
  const siblings = childrenOf(parent)
  const onTheRight = siblings.filter(({ direction }) => direction === 'right').length
  return siblings.length < 2 || onTheRight * 2 < siblings.length ? 'right' : 'left'
}

/** The tree with one node changed, or taken out when `edit` gives nothing. */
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
