import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { SceneNode } from '../core/scene'

/** The functions of the desktop designer that can be called by the page or component that embeds it. */
export interface DesignerOperations {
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

export const designerOperationNames: (keyof DesignerOperations)[] = [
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
