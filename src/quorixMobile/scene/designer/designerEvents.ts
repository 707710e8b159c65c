import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { PlacedMenu } from '../core/newNode'
import type { Scene } from '../core/scene'

/**
 * The events that the desktop designer sends to its host, which is the page or component that embeds it. The
 * designer also sends the events of every diagram.
 */
export interface DesignerEvents {
  /** The user has clicked "编辑" in a scene that is only displayed. */
  editFlow: []
  /** The user leaves the designer. */
  cancel: []
  /** The scene was saved. `masterMenuId` is omitted for a dashboard, which has no master menu. */
  saveCallBack: [saved: ErpScene, masterMenuId?: string]
  templateSaveCall: [scene: Scene]
}

export type RaiseDesignerEvent = <Name extends keyof DesignerEvents>(
  name: Name,
  ...args: DesignerEvents[Name]
) => void

/** The settings that the host passes to the desktop designer. */
export interface DesignerSettings {
  /**
   * The child view that is displayed first, for every scene that is opened. If the scene has no such view,
   * the main view is displayed.
   */
  childViewId?: string | null
  /**
   * If true, the scene can be edited with palette, property panel and toolbar. Otherwise it is only
   * displayed.
   */
  editFlag?: boolean
  /**
   * If true, a scene that is only displayed has a bar with an edit button, and the user can unlock and move
   * its nodes.
   */
  showEdit?: boolean
  /** The type of the scene's owner. It is saved with the scene. */
  partyType?: string
  /** The menu that becomes the master of the main view if this view has no menu yet. */
  masterMenu?: PlacedMenu
  /** The name of the page from which the scene was opened. */
  viewSrcName?: string
}
