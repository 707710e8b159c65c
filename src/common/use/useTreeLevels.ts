import { getCurrentScope, onScopeDispose, shallowReactive } from 'vue'
import { alreadyShown } from '../http/failure'
import type { Level } from './treeRows'

/** Fails for a level that did not come. An answer without a list is an empty level. */
export type LevelAnswer<Node> = Promise<Node[] | null | undefined>

/** The key of the node above a level; none for the top. */
type ParentKey = string | undefined
type Edit<Node> = (nodes: Node[]) => Node[]

/** The levels that `useLazyTree` has asked for, and their requests. */
export function useTreeLevels<Node>(keyOf: (node: Node) => string) {
  const levels = shallowReactive(new Map<ParentKey, Level<Node>>())
  /** For each level's newest request, the edits made since it left: its answer may not know of them. */
  const underWay = new Map<ParentKey, Edit<Node>[]>()

  const get = (key: ParentKey): Level<Node> => levels.get(key) ?? { nodes: [], state: 'idle' }
  const onceEach = (nodes: Node[]) => [...new Map(nodes.map((node) => [keyOf(node), node])).values()]

  /** The level's nodes stay until the answer has come, and after a failure. */
  async function request(key: ParentKey, load: () => LevelAnswer<Node>) {
    const edits: Edit<Node>[] = []
    const isNewest = () => underWay.get(key) === edits
    underWay.set(key, edits)
    levels.set(key, { ...get(key), state: 'loading' })
    try {
      const answer = (await load()) ?? []
      if (!isNewest()) return
      const nodes = edits.reduce((edited, edit) => edit(edited), answer)
      levels.set(key, { nodes: onceEach(nodes), state: 'loaded' })
    } catch (error) {
      alreadyShown(error)
      if (isNewest()) levels.set(key, { ...get(key), state: 'failed', failure: error })
    } finally {
      if (isNewest()) underWay.delete(key)
    }
  }

  /** Patches a fetched level after a save. One that was never asked for will come with the change in it. */
  function change(key: ParentKey, edit: Edit<Node>) {
    const { nodes, state } = get(key)
    if (state === 'idle') return
    underWay.get(key)?.push(edit)
    levels.set(key, { nodes: onceEach(edit(nodes)), state })
  }

  function clear() {
    underWay.clear()
    levels.clear()
  }

  if (getCurrentScope()) onScopeDispose(() => underWay.clear())
  return { get, request, change, clear }
}
