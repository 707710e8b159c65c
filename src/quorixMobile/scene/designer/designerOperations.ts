import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { SceneNode } from '../core/scene'

/** The functions of the desktop designer that can be called by the page or component that embeds it. */
export interface DesignerOperations {
  /** Opens another scene. */
  initView: (scene: ErpScene) => void
  saveData: () => void
  /** Returns the scene record with the current diagram as readable JSON. */
  getCurrentViewData: () => ErpScene | undefined
  /** Renders the current scene from scratch. */
  reload: () => void
  addMasterMenu: () => void
  selectTemplate: () => void
  selectTemplateBack: (template: ErpScene) => void
  addToTemplate: () => void
  addToColumn: () => void
  shareFlow: () => void
  dataInfo: () => void
  downloadData: () => void
  deleteElement: () => void
  deleteNode: (node: SceneNode) => void
  handleCommand: (lineType: 'relation' | 'flow') => void
  cancel: () => void
}

const names: (keyof DesignerOperations)[] = [
  'initView',
  'saveData',
  'getCurrentViewData',
  'reload',
  'addMasterMenu',
  'selectTemplate',
  'selectTemplateBack',
  'addToTemplate',
  'addToColumn',
  'shareFlow',
  'dataInfo',
  'downloadData',
  'deleteElement',
  'deleteNode',
  'handleCommand',
  'cancel',
]

/** Forwards calls to the desktop designer, whose code is loaded later. Until then, calls do nothing. */
export const forwardOperations = (
  designer: () => DesignerOperations | null | undefined,
): DesignerOperations =>
  Object.fromEntries(
    names.map((name) => [
      name,
      (...args: unknown[]) =>
        (designer()?.[name] as ((...given: unknown[]) => unknown) | undefined)?.(...args),
    ]),
  ) as unknown as DesignerOperations
