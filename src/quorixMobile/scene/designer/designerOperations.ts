import { watch } from 'vue'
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

const names: (keyof DesignerOperations)[] = [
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

/**
 * Forwards calls to the desktop designer, whose code is loaded later. While it is loading, the calls wait. If
 * there is no desktop designer, for example on a phone, calls do nothing.
 */
export function forwardOperations(
  designer: () => DesignerOperations | null | undefined,
  isLoading: () => boolean,
): DesignerOperations {
  const waiting: (() => void)[] = []
  watch(designer, () => waiting.splice(0).forEach((call) => call()))

  const forward =
    (name: keyof DesignerOperations) =>
    (...args: unknown[]): unknown => {
      const operation = designer()?.[name] as ((...given: unknown[]) => unknown) | undefined
      if (operation) return operation(...args)
      if (isLoading()) waiting.push(() => forward(name)(...args))
      return undefined
    }
  return Object.fromEntries(names.map((name) => [name, forward(name)])) as unknown as DesignerOperations
}
