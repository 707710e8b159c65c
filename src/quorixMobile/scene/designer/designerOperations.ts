import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { SceneNode } from '../core/scene'

/** What a host may ask of the desktop's designer. */
export interface DesignerOperations {
  /** Opens another scene. */
  initView: (scene: ErpScene) => void
  saveData: () => void
  /** The record with its diagram as it is now, as people read it. */
  getCurrentViewData: () => ErpScene | undefined
  /** Draws the scene anew, as it is now. */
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

/** The designer's code comes late: until then nothing happens. */
export const forwardOperations = (designer: () => DesignerOperations | null | undefined) =>
  Object.fromEntries(
    names.map((name) => [
      name,
      (...args: unknown[]) =>
        (designer()?.[name] as ((...given: unknown[]) => unknown) | undefined)?.(...args),
    ]),
  ) as unknown as DesignerOperations
