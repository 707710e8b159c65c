import { toastFailure } from '@/common/ui/toast'
import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import { withNewIds } from '../../core/copiedView'
import { tryReadSceneWithoutRecords } from '../../core/readScene'
import { withNullFieldsRestored } from '../../core/unsetMembers'
import { movableLayer, withView } from '../../core/views'
import { diagramTextToSave } from '../../core/writeScene'
import type { SceneHolder } from '../../state/useScene'
import { ask } from './ask'

/** Returns the scene as a template. A template shows all lines, even if the scene hides some of them. */
export function recordWithAllLinesShown(holder: SceneHolder): ErpScene {
  const scene = holder.scene.value
  const options = { ...scene.options, showFlowLine: true, showRelationLine: true }
  return {
    erpSceneId: '',
    ...withNullFieldsRestored(holder.record),
    erpSceneJson: diagramTextToSave({ ...scene, options }),
  }
}

/**
 * Asks the user, and then replaces the view on the screen by a template. If the main view is on the screen,
 * the whole scene is replaced.
 */
export async function confirmAndApplyTemplate(holder: SceneHolder, template: ErpScene): Promise<void> {
  if (!template.erpSceneJson) return
  const scene = tryReadSceneWithoutRecords(template)
  if (!scene) return toastFailure('模板无法读取，请选择其他模板')
  const question = '选择模板后将覆盖当前视图，确定要覆盖？'
  if ((await ask(question, { confirm: '确定覆盖' })) !== 'confirmed') return
  const viewId = holder.viewId.value
  if (viewId) {
    const view = withNewIds(movableLayer(scene))
    holder.edit((whole) => withView(whole, viewId, (old) => ({ ...old, ...view })))
  } else holder.edit(() => scene)
  holder.chooseMasterMenu(template.masterMenuId ?? '')
  holder.renderFromScratch()
}
