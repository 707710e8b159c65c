import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { PlacedMenu } from '../core/newNode'
import type { Scene } from '../core/scene'

/** What the desktop's designer tells its host, beside the events of any diagram. */
export interface DesignerEvents {
  /** "编辑" in the mode that only shows the scene. */
  editFlow: []
  /** The user leaves the designer. */
  cancel: []
  /** A dashboard has no master menu. */
  saveCallBack: [saved: ErpScene, masterMenuId?: string]
  templateSaveCall: [scene: Scene]
}

export type RaiseDesignerEvent = <Name extends keyof DesignerEvents>(
  name: Name,
  ...args: DesignerEvents[Name]
) => void

/** How a host sets the desktop's designer up. */
export interface DesignerSettings {
  /** Every scene opens on this child view, if it has it. */
  childViewId?: string | null
  /** Palette, panel and toolbar; otherwise the scene is only shown. */
  editFlag?: boolean
  /** A scene that is only shown has a bar from which it can be edited, and its nodes can be unlocked. */
  showEdit?: boolean
  /** Who owns what is saved. */
  partyType?: string
  /** Becomes the master of a main view that has no menu yet. */
  masterMenu?: PlacedMenu
  /** Where the scene was opened from. */
  viewSrcName?: string
}
