import { useAddedOnce } from '@/common/use/useAddedOnce'
import { createItem, renameItem } from '../../api/targetTreeApi'
import type { DecompositionNode } from '../../types/tree'
import { childrenOf, pathTo } from './treeRules'

type Node = DecompositionNode

/** Adds one node under `parent`. `askTree` is for a further try, after an answer that got lost. */
export function newNodeUnder(parent: Node, rootItemId: string, askTree: () => Promise<Node | undefined>) {
  const known = new Set(childrenOf(parent).map(({ id }) => id))

  const { addOnce } = useAddedOnce(async (name: string) => {
    const tree = await askTree()
    const siblings = childrenOf((tree && pathTo(tree, parent.id)?.pop()) ?? parent)
    return siblings.find(({ id, itemName }) => itemName === name && !known.has(id))
  })

  return (itemName: string) =>
    addOnce(itemName, async (added): Promise<Pick<Node, 'id' | 'itemName'>> => {
      if (!added) {
        const body = { itemNameHtml: itemName, parentItemId: parent.targetItemId, rootItemId }
        return (await createItem(body)).data
      }
      if (added.itemName !== itemName) await renameItem({ itemId: added.id, itemNameHtml: itemName })
      return { ...added, itemName }
    })
}
