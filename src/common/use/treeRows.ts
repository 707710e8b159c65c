/** "idle": the level was never asked for. */
export type LevelState = 'idle' | 'loading' | 'failed' | 'loaded'

/** The nodes directly under one node, or at the top. */
export interface Level<Node> {
  nodes: Node[]
  state: LevelState
}

export interface TreeRow<Node> {
  /** Made of the whole path: a person can stand under two organisations. */
  id: string
  node: Node
  /** From the top down to the node's parent. */
  ancestors: Node[]
  /** "empty": a branch under which nothing was found. */
  kind: 'leaf' | 'branch' | 'empty'
  isOpen: boolean
  /** Of the level below it. */
  state: LevelState
}

interface TreeShape<Node> {
  keyOf: (node: Node) => string
  /** Nothing for a leaf. */
  levelUnder: (node: Node) => Level<Node> | undefined
  openKeys: ReadonlySet<string>
}

function kindOf(level: Level<unknown> | undefined): TreeRow<unknown>['kind'] {
  if (!level) return 'leaf'
  return level.state === 'loaded' && !level.nodes.length ? 'empty' : 'branch'
}

/** What can be seen of a tree, from top to bottom. */
export function treeRows<Node>(roots: Node[], { keyOf, levelUnder, openKeys }: TreeShape<Node>) {
  const rows: TreeRow<Node>[] = []

  function addLevel(nodes: Node[], ancestors: Node[]) {
    const keysAbove = ancestors.map(keyOf)
    const path = keysAbove.map((key) => `${key}/`).join('')
    for (const node of nodes) {
      const key = keyOf(node)
      // A node that the server lists under itself would unfold without end.
      const level = keysAbove.includes(key) ? undefined : levelUnder(node)
      const isOpen = !!level && openKeys.has(key)
      const state = level?.state ?? 'loaded'
      rows.push({ id: path + key, node, ancestors, isOpen, kind: kindOf(level), state })
      if (isOpen) addLevel(level.nodes, [...ancestors, node])
    }
  }

  addLevel(roots, [])
  return rows
}

const isSameRow = <Node>(one: TreeRow<Node>, other: TreeRow<Node>) =>
  one.node === other.node &&
  one.isOpen === other.isOpen &&
  one.state === other.state &&
  one.kind === other.kind &&
  one.ancestors.length === other.ancestors.length &&
  one.ancestors.every((node, depth) => node === other.ancestors[depth])

/** Rows that did not change stay the same objects, so that a component that draws one need not draw it again. */
export function keepSameRows<Node>(rows: TreeRow<Node>[], before: TreeRow<Node>[] = []): TreeRow<Node>[] {
  const known = new Map(before.map((row) => [row.id, row]))
  return rows.map((row) => {
    const old = known.get(row.id)
    return old && isSameRow(old, row) ? old : row
  })
}
