import { withNode } from '../../core/edits'
import { withMenuMoved, withoutMenu } from '../../core/mergeEdits'
import type { SceneNode } from '../../core/scene'
import type { SceneHolder } from '../../state/useScene'
import { ask } from '../frame/ask'

/** Moves or removes a menu inside a merge node (one node that combines several menus). */
export function useMergedMenuEdits(
  holder: SceneHolder,
  node: () => SceneNode,
  menu: () => SceneNode,
): { moveTo: (index: number) => void; remove: () => Promise<void> } {
  const changeNode = (change: (node: SceneNode) => SceneNode) =>
    holder.edit((scene) => withNode(scene, holder.viewId.value, node(), change))

  return {
    /** Moves the menu to another position. This works even if nothing else in the scene can be edited. */
    moveTo: (index: number) => changeNode((held) => withMenuMoved(held, menu(), index)),
    remove: async () => {
      const removed = menu()
      const answer = await ask(`确定要删除${removed.name}吗?`)
      if (answer === 'confirmed') changeNode((held) => withoutMenu(held, removed))
    },
  }
}
