import { computed, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { treeRows, type KnownRows, type Level } from './treeRows'
import { useTreeLevels, type LevelAnswer } from './useTreeLevels'

export interface LazyTreeOptions<Node> {
  /** Unique among the branches, and within each level. */
  keyOf: (node: Node) => string
  /** The top level, where the caller has it: the unit itself, the rows of a paged list, a whole tree. */
  roots?: MaybeRefOrGetter<Node[]>
  /** In place of `roots`; asked at once. */
  loadRoots?: () => LevelAnswer<Node>
  loadChildren?: (parent: Node) => LevelAnswer<Node>
  /** Children that came with their node. Like `roots` they are the caller's to change. */
  childrenOf?: (node: Node) => Node[] | null | undefined
  /** Whether a node can be opened. Without it, every node can. */
  isBranch?: (node: Node) => boolean
  opensFirstRoot?: boolean
}

/** A tree that is fetched level by level, as a flat list for `TreeRows`. It never writes into a node. */
export function useLazyTree<Node>(options: LazyTreeOptions<Node>) {
  const { keyOf, loadRoots, loadChildren, childrenOf, isBranch = () => true } = options
  const levels = useTreeLevels(keyOf)
  /** Assigning a new set fetches nothing: it is for a tree that came whole. */
  const openKeys = shallowRef<ReadonlySet<string>>(new Set())

  const given = (nodes: Node[]): Level<Node> => ({ nodes, state: 'loaded' })
  const top = computed(() => (loadRoots ? levels.get(undefined) : given(toValue(options.roots) ?? [])))

  function levelUnder(node: Node) {
    if (!isBranch(node)) return undefined
    const children = childrenOf?.(node)
    return children || !loadChildren ? given(children ?? []) : levels.get(keyOf(node))
  }

  const knownRows: KnownRows<Node> = new Map()
  const rows = computed(() =>
    treeRows(top.value.nodes, { keyOf, levelUnder, openKeys: openKeys.value }, knownRows),
  )

  /** Asks for the level under a node again, or for the top. Other branches stay as they are. */
  async function reload(parent?: Node) {
    if (parent === undefined) return loadTop()
    if (loadChildren) await levels.request(keyOf(parent), () => loadChildren(parent))
  }

  async function loadTop() {
    const isFirst = !loadRoots || !top.value.nodes.length
    if (loadRoots) await levels.request(undefined, loadRoots)
    const [root] = top.value.nodes
    if (options.opensFirstRoot && isFirst && root !== undefined) await open(root)
  }

  /** Fetches the level, unless it is there or on its way. */
  async function open(node: Node) {
    openKeys.value = new Set(openKeys.value).add(keyOf(node))
    const state = levelUnder(node)?.state
    if (state === 'idle' || state === 'failed') await reload(node)
  }

  function close(node: Node) {
    openKeys.value = new Set([...openKeys.value].filter((key) => key !== keyOf(node)))
  }

  const toggle = (node: Node) => (openKeys.value.has(keyOf(node)) ? close(node) : void open(node))

  /** Forgets every level and whatever is under way, and starts anew. */
  function reset() {
    levels.clear()
    openKeys.value = new Set()
    return loadTop()
  }

  void loadTop()
  return {
    rows,
    /** Of the top level. */
    state: computed(() => top.value.state),
    /** Why the top level has failed. */
    failure: computed(() => top.value.failure),
    openKeys,
    open,
    close,
    toggle,
    reload,
    reset,
    change: levels.change,
  }
}

export type LazyTree<Node> = ReturnType<typeof useLazyTree<Node>>
