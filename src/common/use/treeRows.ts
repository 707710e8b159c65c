/** "idle": the level was never asked for. */
export type LevelState = 'idle' | 'loading' | 'failed' | 'loaded'

/** The nodes directly under one node, or at the top. */
export interface Level<Node> {
  nodes: Node[]
  state: LevelState
  /** Why the state is "failed". */
  failure?: unknown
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
  /** Why that level has failed. */
  failure?: unknown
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

/** The rows of each level that has been open, by its path. */
export type KnownRows<Node> = Map<string, TreeRow<Node>[]>

const areSame = <Item>(one: Item[], other: Item[] = []) =>
  one.length === other.length && one.every((item, index) => item === other[index])

/**
 * What can be seen of a tree, from top to bottom. A row that did not change stays the same object, so that a component
 * that draws one need not draw it again.
 */
export function treeRows<Node>(
  roots: Node[],
  { keyOf, levelUnder, openKeys }: TreeShape<Node>,
  knownRows: KnownRows<Node> = new Map(),
) {
  const rows: TreeRow<Node>[] = []

  function addLevel(nodes: Node[], ancestors: Node[]) {
    const keysAbove = ancestors.map(keyOf)
    const path = keysAbove.map((key) => `${key}/`).join('')
    const before = knownRows.get(path)
    const known = areSame(ancestors, before?.[0]?.ancestors) ? before : undefined

    function rowOf(node: Node, index: number): TreeRow<Node> {
      const old = known?.[index]?.node === node ? known[index] : undefined
      const below = levelUnder(node)
      // Of thousands of people most are passed by here.
      if (old?.kind === 'leaf' && !below) return old
      const key = keyOf(node)
      // A node that the server lists under itself would unfold without end.
      const level = keysAbove.includes(key) ? undefined : below
      const isOpen = !!level && openKeys.has(key)
      const { state = 'loaded', failure } = level ?? {}
      const kind = kindOf(level)
      const isOld = old?.isOpen === isOpen && old.state === state && old.kind === kind
      if (isOld && old.failure === failure) return old
      return { id: path + key, node, ancestors, isOpen, kind, state, failure }
    }

    const ofLevel = nodes.map(rowOf)
    knownRows.set(path, ofLevel)
    for (const row of ofLevel) {
      rows.push(row)
      if (row.isOpen) addLevel(levelUnder(row.node)?.nodes ?? [], [...ancestors, row.node])
    }
  }

  addLevel(roots, [])
  return rows
}
