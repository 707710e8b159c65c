import { computed, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { treeRows, type KnownRows, type Level } from './treeRows'
import { useKeepUpToDate } from './useKeepUpToDate'
import { useLevelLoader, type LevelAnswer } from './useLevelLoader'

export interface LazyTreeOptions<Node> {
  /**
   * Returns the key of a node. Nodes with the same parent need different keys. A node that can be opened
   * needs a key that is unique in the whole tree.
   */
  keyOf: (node: Node) => string
  /**
   * The nodes at the top of the tree, if the caller already has them: for example the unit itself, the rows
   * of a paged list, or a whole tree.
   */
  roots?: MaybeRefOrGetter<Node[]>
  /** Loads the nodes at the top of the tree, if there are no `roots`. Called immediately. */
  loadRoots?: () => LevelAnswer<Node>
  loadChildren?: (parent: Node) => LevelAnswer<Node>
  /**
   * Returns the children of a node, if they were loaded together with the node. The caller must update these
   * children in its own data: the tree's function `change` has no effect on them.
   */
  childrenOf?: (node: Node) => Node[] | null | undefined
  /** Returns whether a node can be opened. If omitted, every node can. */
  isBranch?: (node: Node) => boolean
  opensFirstRoot?: boolean
}

/**
 * A tree whose levels are loaded when the user opens them. `rows` is the flat list of visible rows for
 * `TreeRows`. The nodes themselves are never changed.
 */
export function useLazyTree<Node>(options: LazyTreeOptions<Node>) {
  const { keyOf, loadRoots, loadChildren, childrenOf, isBranch = () => true } = options
  const levels = useLevelLoader(keyOf)
  /**
   * The keys of all open nodes. Assigning a new set opens nodes without loading their children, so only do
   * this if the whole tree is loaded.
   */
  const openKeys = shallowRef<ReadonlySet<string>>(new Set())

  const given = (nodes: Node[]): Level<Node> => ({ nodes, state: 'loaded' })
  const top = computed(() => (loadRoots ? levels.get(undefined) : given(toValue(options.roots) ?? [])))

  function levelUnder(node: Node) {
    if (!isBranch(node)) return undefined
    const children = childrenOf?.(node)
    return children || !loadChildren ? given(children ?? []) : levels.get(keyOf(node))
  }

  /** `treeRows` keeps its rows here and uses them again, so that Vue does not render unchanged rows. */
  const knownRows: KnownRows<Node> = new Map()
  const rows = computed(() =>
    treeRows(top.value.nodes, { keyOf, levelUnder, openKeys: openKeys.value }, knownRows),
  )

  /** Reloads the level below a node, or the top level if no node is given. Other levels stay as they are. */
  async function reload(parent?: Node) {
    if (parent === undefined) return loadTop()
    if (loadChildren) await levels.request(keyOf(parent), () => loadChildren(parent))
  }

  async function loadTop() {
    // Reloading the roots does not open the first one again, because the user may have closed it.
    const isReload = loadRoots && top.value.nodes.length > 0
    if (loadRoots) await levels.request(undefined, loadRoots)
    const [root] = top.value.nodes
    if (options.opensFirstRoot && !isReload && root !== undefined) await open(root)
  }

  /** Opens a node. Loads its children, unless they are loaded or loading already. */
  async function open(node: Node) {
    openKeys.value = new Set(openKeys.value).add(keyOf(node))
    const state = levelUnder(node)?.state
    if (state === 'idle' || state === 'failed') await reload(node)
  }

  function close(node: Node) {
    openKeys.value = new Set([...openKeys.value].filter((key) => key !== keyOf(node)))
  }

  const toggle = (node: Node) => (openKeys.value.has(keyOf(node)) ? close(node) : void open(node))

  /** Removes all levels, ignores the running requests, and loads the tree again from the top. */
  function reset() {
    levels.clear()
    openKeys.value = new Set()
    return loadTop()
  }

  /** Reloads all visible levels. The others are loaded again when the user opens them. */
  async function reloadVisible() {
    const shown = rows.value.filter(({ isOpen }) => isOpen).map(({ node }) => node)
    openKeys.value = new Set(shown.map(keyOf))
    levels.keepOnly([undefined, ...openKeys.value])
    // Children that were loaded together with their parent are not requested separately.
    const parents = shown.filter((node) => !childrenOf?.(node))
    await Promise.all([loadRoots && loadTop(), ...parents.map((node) => reload(node))])
  }
  useKeepUpToDate(reloadVisible)

  void loadTop()
  return {
    rows,
    /** The loading state of the top level. */
    state: computed(() => top.value.state),
    /** The reason, if the top level has failed to load. */
    failure: computed(() => top.value.failure),
    openKeys,
    open,
    close,
    toggle,
    reload,
    reloadVisible,
    reset,
    change: levels.change,
    changeAll: levels.changeAll,
  }
}

export type LazyTree<Node> = ReturnType<typeof useLazyTree<Node>>
