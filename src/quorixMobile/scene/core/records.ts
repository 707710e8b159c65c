// The records in a scene: taking them out, and taking a fill's over.
import type { ChildView, SceneNode, SceneView } from './scene'
import { nullWhereUnset } from './unsetMembers'

/** At every depth: merged menus and child views, also merged menus inside a child view. */
export function withoutRecords(node: SceneNode): SceneNode {
  const {
    businessIds,
    businessList,
    businessCount,
    instantRoute,
    masterNode,
    subRelation,
    blinkId,
    options: { linkArgs, ...options },
    ...stored
  } = node
  if (options.menuList) options.menuList = options.menuList.map(withoutRecords)
  if (options.viewData) options.viewData = emptied(options.viewData)
  return { ...stored, options }
}

/** The same view without any record. */
export const emptied = <View extends SceneView | ChildView>(view: View): View => ({
  ...view,
  layoutNodeList: view.layoutNodeList.map(withoutRecords),
})

/** A view as it is stored and as it is sent for a fill. */
export const storable = <View extends SceneView | ChildView>(view: View): View =>
  emptied(nullWhereUnset(view))

/** Nodes that the filled view lacks stay as they are, and the same objects. */
export function withFill<View extends SceneView>(view: View, filled: SceneView): View {
  const fills = new Map(filled.layoutNodeList.map((node) => [node.id, node]))
  const layoutNodeList = view.layoutNodeList.map((node) => {
    const fill = fills.get(node.id)
    if (!fill) return node
    const { businessIds, businessCount, businessList, instantRoute, subRelation, masterNode, options } = fill
    // A dashboard menu has loaded its own, and a service may name it with empty lists.
    if (node.nodeType === 'alonemenu') return { ...node, options }
    return {
      ...node,
      businessIds,
      businessCount,
      businessList,
      instantRoute,
      subRelation,
      masterNode,
      options,
    }
  })
  return { ...view, layoutNodeList }
}
