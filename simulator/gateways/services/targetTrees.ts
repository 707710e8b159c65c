// Trees of targets (goals). Each tree shows how a record or a target is divided into smaller parts.
import type { DecompositionNode } from '@/quorixMobile/work/types/tree'
import { nodePositions } from '../../data/listedTargets'
import {
  addTarget,
  removeTargetTree,
  childTargetsOf,
  findTarget,
  noteTargetChange,
  rootTargetOf,
  targetPathOf,
  targetsOf,
} from '../../world/targets'
import type { Target } from '../../world/workTypes'
import { defineService, ok, Refused } from '../service'

const ITEM = '/target/auth/item'

/**
 * The id "generated-3000" returns a tree with 3000 nodes on four levels. The benchmark needs such large
 * trees.
 */
const GENERATED = /^generated-(\d+)$/
const GENERATED_CHILDREN = 16

function generatedTree(rootId: string, count: number): DecompositionNode {
  const nodes = Array.from({ length: count }, (_, index): DecompositionNode => {
    const id = index ? `${rootId}-${index}` : rootId
    return { id, targetItemId: id, itemName: `第 ${index + 1} 项工作`, direction: 'right', children: [] }
  })
  nodes.forEach((node, index) => {
    if (index) nodes[Math.floor((index - 1) / GENERATED_CHILDREN)]?.children?.push(node)
  })
  return nodes[0] as DecompositionNode
}

export default defineService('units', (app, db) => {
  function targetOf(itemId: string): Target {
    const target = findTarget(db, itemId)
    if (!target) throw new Refused(404, '节点不存在')
    return target
  }

  function sideOf({ itemId }: Target, index: number): DecompositionNode['direction'] {
    const position = db(nodePositions)[itemId]?.position ?? (index % 2 ? -1 : 1)
    return position === 1 ? 'right' : 'left'
  }

  function nodeOf(
    target: Target,
    direction: DecompositionNode['direction'],
    isRoot = false,
  ): DecompositionNode {
    const { itemId, itemName } = target
    return {
      ...{ id: itemId, targetItemId: itemId, itemName, direction },
      targetPath: targetPathOf(db, itemId),
      children: childTargetsOf(db, itemId).map((child, index) =>
        nodeOf(child, isRoot ? sideOf(child, index) : direction),
      ),
    }
  }

  app.post(`${ITEM}/master/sync`, async (c) => {
    const { businessId, businessName } = await c.req.json<{ businessId: string; businessName?: string }>()
    const root = targetsOf(db).find((target) => !target.parentId && target.businessId === businessId)
    const { enterpriseId, identityId } = c.var.user
    const details = { enterpriseId, identityId, businessId, itemName: businessName || '未命名' }
    return ok((root ?? addTarget(db, { ...details, itemType: '1' })).itemId)
  })

  app.post(`${ITEM}/query/getJsMind`, async (c) => {
    const { rootItemId } = await c.req.json<{ rootItemId: string }>()
    const [, count] = GENERATED.exec(rootItemId) ?? []
    const data = count
      ? generatedTree(rootItemId, Number(count))
      : nodeOf(targetOf(rootItemId), 'right', true)
    return ok({ meta: { name: '分解结构' }, format: 'node_tree', data })
  })

  app.get(`${ITEM}/getParentNodeList/:itemId`, (c) => {
    const path = []
    for (let target = findTarget(db, c.req.param('itemId')); target; target = findTarget(db, target.parentId))
      path.unshift({ itemId: target.itemId, itemName: target.itemName })
    return ok(path)
  })

  app.post(`${ITEM}/create`, async (c) => {
    const { itemNameHtml, parentItemId } = await c.req.json<{ itemNameHtml: string; parentItemId: string }>()
    const { enterpriseId, identityId } = c.var.user
    const parentId = targetOf(parentItemId).itemId
    const { itemId, itemName } = addTarget(db, { enterpriseId, identityId, itemName: itemNameHtml, parentId })
    return ok({ id: itemId, itemName, targetPath: targetPathOf(db, itemId) })
  })

  app.post(`${ITEM}/position`, async (c) => {
    const { itemId, position, itemSort } = await c.req.json<{
      itemId: string
      position: number
      itemSort: number
    }>()
    db(nodePositions)[targetOf(itemId).itemId] = { position, itemSort }
    return ok(true)
  })

  app.post('/target//auth/item/modify', async (c) => {
    const { itemId, itemNameHtml } = await c.req.json<{ itemId: string; itemNameHtml: string }>()
    targetOf(itemId).itemName = itemNameHtml
    noteTargetChange(db, itemId, c.var.user.identityId, `把名称改为 <b>${itemNameHtml}</b>`)
    return ok(true)
  })

  app.post(`${ITEM}/placeOnFile/:itemId`, (c) => {
    const target = targetOf(c.req.param('itemId'))
    const root = rootTargetOf(db, target)
    removeTargetTree(db, target)
    if (root !== target)
      noteTargetChange(db, root.itemId, c.var.user.identityId, `归档了 <b>${target.itemName}</b>`)
    return ok(true)
  })
})
