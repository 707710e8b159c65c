import { toastFailure } from '@/common/ui/toast'
import { withoutNodeAndUnneededButton, isProtected } from '../../core/deletions'
import { withLine } from '../../core/edits'
import type { SceneLine, SceneNode } from '../../core/scene'
import type { Designer } from '../../state/useDesigner'
import { ask } from './ask'

/** Asks the user, and then deletes nodes and lines. */
export function useDeletion({ holder, selected }: Designer, showMainView: () => void) {
  async function deleteNode(node: SceneNode) {
    if (isProtected(node, holder.master.value.menuId, holder.record)) return toastFailure('主节点不能删除')
    if ((await ask('确定要删除节点?')) !== 'confirmed') return
    // If the node is a button, the view that it opens is deleted, too. If the user is looking at this view,
    // the main view is shown instead.
    if (node.id === holder.viewId.value) showMainView()
    holder.edit((scene) => withoutNodeAndUnneededButton(scene, holder.viewId.value, node))
  }

  async function deleteLine(line: SceneLine) {
    if ((await ask('确定删除所点击的线吗?')) === 'confirmed')
      holder.edit((scene) => withLine(scene, holder.viewId.value, line, () => undefined))
  }

  /** Deletes the selected node or line, whose properties the panel shows. */
  async function deleteElement() {
    const element = selected.value
    if (element?.kind === 'line') await deleteLine(element.line)
    else if (element) await deleteNode(element.node)
  }

  return { deleteNode, deleteElement }
}
