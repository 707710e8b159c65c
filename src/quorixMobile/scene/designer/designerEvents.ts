import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { PlacedMenu } from '../core/newNode'
import type { Scene } from '../core/scene'

/**
 * The events that the desktop designer sends to the page or component that embeds it. The designer also sends
 * the events of every diagram (`DiagramEvents`).
 */
export interface DesignerEvents {
  /** The user has clicked "编辑" (edit) in a scene that was opened for viewing only. */
  editFlow: []
  /** The user leaves the designer. */
  cancel: []
  /**
   * The scene was saved. `masterMenuId` is the menu whose record the scene is about. It is omitted for a
   * dashboard, which has no such menu.
   */
  saveCallBack: [saved: ErpScene, masterMenuId?: string]
  templateSaveCall: [scene: Scene]
}

export type RaiseDesignerEvent = <Name extends keyof DesignerEvents>(
  name: Name,
  ...args: DesignerEvents[Name]
) => void

/** The settings of the desktop designer. They are set by the page or component that embeds it. */
export interface DesignerSettings {
  /**
   * The id of the child view that the designer displays whenever it opens a scene. If the scene has no such
   * view, the designer displays the main view.
   */
  childViewId?: string | null
  /**
   * If true, the user can edit the scene, with palette, property panel and toolbar. Otherwise the scene is
   * for viewing only.
   */
  editFlag?: boolean
  /**
   * If true, a scene that is for viewing only has an edit button above it, and the user can unlock and move
   * its nodes. Ignored if `editFlag` is true.
   */
  showEdit?: boolean
  /** The type of the scene's owner. It is saved with the scene. */
  partyType?: string
  /**
   * The menu for which the designer was opened. If the main view has no menu yet, this menu is added as its
   * master menu (the menu whose record the view is about).
   */
  masterMenu?: PlacedMenu
  /** The name of the page from which the scene was opened. */
  viewSrcName?: string
}
