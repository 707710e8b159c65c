import { alreadyShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { toastFailure } from '@/common/ui/toast'
import { getMenuById, type SceneMenu } from '@/quorixMobile/foundation/api/erpSceneApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { withNewLine, withNewNode } from '../../core/edits'
import { newLine } from '../../core/lineRules'
import { FLOW, newMenuNode, RELATIONS } from '../../core/newNode'
import { placeBeside, type RelatedSide } from '../../core/relatedMenu'
import type { SceneNode } from '../../core/scene'
import { viewOf } from '../../core/views'
import type { Designer } from '../../state/useDesigner'
import { nodeKey } from '../../viewer/canvas/useNodeDrag'

interface Beside {
  node: SceneNode
  side: RelatedSide
  viewId: string
  /** Of the node's box. */
  width: number
}

/** Places menus that no drop has put somewhere: the host's own, and those related to a node. */
export function useMenuPlacing({ holder, lineType, masterMenu, selectNode }: Designer) {
  const store = useAppStore()
  const nodes = () => holder.shown.value.layoutNodeList
  const nodeOf = (menu: Parameters<typeof newMenuNode>[0]) =>
    newMenuNode(menu, holder.record ?? {}, store.registerCenterUrl)

  /** A main view without menus begins with that of the host. */
  function addMasterMenu() {
    const isNeeded =
      !holder.viewId.value && !nodes().some(({ nodeType }) => nodeType === 'menu' || nodeType === 'alonemenu')
    if (!masterMenu || !isNeeded) return
    const node = nodeOf(masterMenu)
    holder.edit((scene) => withNewNode(scene, '', { ...node, left: -80, top: -50 }))
    holder.chooseMasterMenu(masterMenu.menuId)
  }

  /** In its layer's pixels, whatever the zoom. */
  const widthOf = (node: SceneNode) =>
    document.querySelector<HTMLElement>(`[data-node="${nodeKey(holder.viewId.value, node)}"]`)?.offsetWidth ??
    0

  function place(menu: SceneMenu, { node, side, viewId, width }: Beside) {
    const { businessType } = holder.record ?? {}
    const view = viewOf(holder.scene.value, viewId)
    if (!view.layoutNodeList.some(({ id }) => id === node.id)) return
    if (businessType === RELATIONS && view.layoutNodeList.some(({ menuId }) => menuId === menu.id))
      return toastFailure('业务单元已经添加过，请不要重复添加')
    const { x: left, y: top } = placeBeside(node, side, view.lineList, {
      isFlow: businessType === FLOW,
      width,
    })
    const { id: menuId, menuName: name, parentId: moduleId, parentName: moduleName, ...place } = menu
    const related = { ...nodeOf({ ...place, menuId, name, moduleId, moduleName }), left, top }
    const [from, to] = side === 'child' ? [node, related] : [related, node]
    const line = newLine(from, to, lineType.value, { relationType: '1' })
    holder.edit((scene) => withNewLine(withNewNode(scene, viewId, related), viewId, line))
    if (viewId === holder.viewId.value) selectNode(related)
  }

  /** With the line that joins it to the node, in the view in which it was chosen. */
  async function addRelated(node: SceneNode, menuId: string, side: RelatedSide) {
    const beside = { node, side, viewId: holder.viewId.value, width: widthOf(node) }
    try {
      const { data: menu } = await whileLoading(() => getMenuById(menuId))
      if (menu) place(menu, beside)
      else toastFailure('业务单元不存在或已被删除')
    } catch (error) {
      alreadyShown(error)
    }
  }

  return { addMasterMenu, addRelated }
}
