// The page that embeds a scene uses these functions to change the records in a node. They only change the
// view that is on the screen. If this view has no node with the given id, nothing changes.
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { SceneNode, SceneView } from '../core/scene'
import { withoutNullProperties } from '../core/unsetMembers'

function withAdded(node: SceneNode, record: BusinessRecord): SceneNode {
  const { businessIds = [], businessList = [], businessCount = 0 } = node
  return {
    ...node,
    businessIds: [record.id, ...businessIds],
    businessList: [record, ...businessList],
    businessCount: businessCount + 1,
  }
}

const withUpdated = (node: SceneNode, record: BusinessRecord): SceneNode => ({
  ...node,
  businessList: node.businessList?.map((held) => (held.id === record.id ? record : held)),
})

export function nodeRecordUpdates(
  changeView: (change: <View extends SceneView>(view: View) => View) => void,
) {
  const change = (id: string, update: (node: SceneNode) => SceneNode) =>
    changeView((view) => ({
      ...view,
      layoutNodeList: view.layoutNodeList.map((node) => (node.id === id ? update(node) : node)),
    }))

  return {
    addNodeBusiness: (id: string, record: BusinessRecord) => change(id, (node) => withAdded(node, record)),
    updataNodeBusiness: (id: string, record: BusinessRecord) =>
      change(id, (node) => withUpdated(node, record)),
    setNodeBusinessList: (id: string, businessList: BusinessRecord[], businessCount: number) =>
      change(id, (node) => ({ ...node, businessList, businessCount })),
    upateAllNodeList: ({ layoutNodeList }: SceneView) =>
      withoutNullProperties(layoutNodeList).forEach(({ id, businessIds, businessList, businessCount }) =>
        change(id, (node) => ({ ...node, businessIds, businessList, businessCount })),
      ),
  }
}
