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
    for (const node of nodes) {
      const key = keyOf(node)
      // A node that the server lists under itself would unfold without end.
      const level = keysAbove.includes(key) ? undefined : levelUnder(node)
      const isOpen = !!level && openKeys.has(key)
      const id = [...keysAbove, key].join('/')
      rows.push({ id, node, ancestors, isOpen, kind: kindOf(level), state: level?.state ?? 'loaded' })
      if (isOpen) addLevel(level.nodes, [...ancestors, node])
    }
  }

  addLevel(roots, [])
  return rows
}
