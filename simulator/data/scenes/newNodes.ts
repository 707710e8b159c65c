// A scene with one node of each kind that users can place on the canvas. The nodes have the settings that the
// scene designer gives to a new node.
import { newNodeOptions, nodeKinds } from '@/quorixMobile/scene/core/nodeKinds'
import type { NodeKind, SceneNode } from '@/quorixMobile/scene/core/scene'
import { idOf, type SceneSeed } from './drawing'

const ROW_WIDTH = 900
const GAP = 30

const isPlaced = (kind: NodeKind) => kind !== 'mergeMenu' && kind !== 'alonemenu' && !nodeKinds[kind].isFixed

/** Places the nodes side by side, in as many rows as necessary. */
function placedNodes(): SceneNode[] {
  const next = { left: 0, top: 0, height: 0 }
  return (Object.keys(nodeKinds) as NodeKind[]).filter(isPlaced).map((nodeType) => {
    const { name, width, height, isScreen } = nodeKinds[nodeType]
    if (next.left + width > ROW_WIDTH)
      Object.assign(next, { left: 0, top: next.top + next.height + GAP, height: 0 })
    const { left, top } = next
    next.left += width + GAP
    next.height = Math.max(next.height, height + 40)
    return {
      id: idOf(nodeType),
      nodeType,
      name: name || '菜单',
      type: isScreen ? 'screen' : 'node',
      left,
      top,
      options: newNodeOptions(nodeType, '1'),
    }
  })
}

export default [
  {
    erpSceneId: 'scene-new-nodes',
    erpSceneName: '新组件',
    erpSceneType: '5',
    businessType: '1',
    drawing: { options: { scale: 0.38, viewTop: 0.02 }, layoutNodeList: placedNodes(), lineList: [] },
  },
] satisfies SceneSeed[]
