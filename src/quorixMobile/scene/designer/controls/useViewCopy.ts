import { tabStorage } from '@/common/session/textStorage'
import { toastFailure, toastSuccess } from '@/common/ui/toast'
import { buttonViewWithoutRecords, withPastedView } from '../../core/copiedView'
import { readCopiedView } from '../../core/readScene'
import type { ChildView, SceneNode } from '../../core/scene'
import type { SceneHolder } from '../../state/useScene'
import { ask } from '../frame/ask'

/**
 * The key under which the copied view is stored. All designers in this browser tab use the same key, so a
 * view can be pasted into another scene.
 */
const KEY = 'copy-view-data-key'

/** Copies the view of a button, and pastes it into another button. */
export function useViewCopy(holder: SceneHolder) {
  function copy(button: SceneNode) {
    const view = buttonViewWithoutRecords(
      holder.scene.value,
      button,
      holder.record?.masterMenuId ?? undefined,
    )
    if (!view) return toastFailure('没有可以复制的视图')
    const text = JSON.stringify(view)
    tabStorage.set(KEY, text)
    if (tabStorage.get(KEY) === text) toastSuccess('复制成功')
    else toastFailure('视图内容过多，无法复制')
  }

  function readCopy(): ChildView | undefined {
    try {
      return readCopiedView(tabStorage.get(KEY) ?? '', holder.record?.businessType)
    } catch {
      toastFailure('复制的视图无法读取，请重新复制')
      return undefined
    }
  }

  /**
   * Replaces the button's view by the copied view, but only if the user confirms this. Returns true if the
   * view was replaced.
   */
  async function paste(button: SceneNode): Promise<boolean> {
    const answer = await ask('粘贴后将覆盖当前视图，确定要覆盖？', { confirm: '确定覆盖' })
    const view = answer === 'confirmed' && readCopy()
    if (!view) return false
    holder.edit((scene) => withPastedView(scene, button, view))
    if (button.id === holder.viewId.value) holder.chooseMasterMenu(view.masterMenuId ?? '')
    return true
  }

  return { canPaste: () => !!tabStorage.get(KEY), copy, paste }
}
