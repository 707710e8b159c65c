// What goes with a deleted node, and which one must stay.
import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import { withoutNode } from './edits'
import type { Scene, SceneNode } from './scene'

const GUIDE = '6'

/** The menu whose record fills the view: a data view and a guide are nothing without it. */
export const isProtected = (
  { nodeType, menuId }: SceneNode,
  masterMenuId: string | undefined,
  { businessType, erpSceneType }: Partial<ErpScene> = {},
) =>
  nodeType === 'menu' &&
  !!menuId &&
  menuId === masterMenuId &&
  (businessType === '2' || (businessType === '1' && erpSceneType === GUIDE))

/** The button of the main view goes with the last one that leads to another view. */
export function afterDeletion(scene: Scene, viewId: string, node: SceneNode): Scene {
  const rest = withoutNode(scene, viewId, node)
  const hasButton = rest.layoutNodeList.some(({ nodeType }) => nodeType === 'button')
  const mainButton = rest.layoutNodeList.find(({ nodeType }) => nodeType === 'mainButton')
  return node.nodeType === 'button' && mainButton && !hasButton ? withoutNode(rest, viewId, mainButton) : rest
}
