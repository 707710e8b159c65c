import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { SceneNode } from '../core/scene'
import type { MasterListener } from '../state/useScene'
import type { DiagramEvents } from './useDiagramEvents'

export type SceneLayout = 'view' | 'list'

export interface ViewerEvents extends DiagramEvents {
  toMaster: [master: Parameters<MasterListener>[0] | SceneNode | undefined, ids: string[]]
  /** "编辑" */
  editFlow: []
  saveCallBack: [saved: ErpScene]
  'update:viewLayoutDef': [layout: SceneLayout]
}

/** What a host may ask of the viewer on the desktop. */
export interface DesktopOperations {
  saveData: () => void
  addToColumn: () => void
  shareFlow: () => void
  addToTemplate: () => void
}

const names = [
  'saveData',
  'addToColumn',
  'shareFlow',
  'addToTemplate',
] as const satisfies (keyof DesktopOperations)[]

/** Their code comes late: what is asked before waits for it. `arrive` is for the reference in the template. */
export function lateOperations() {
  let arrived: (tools: DesktopOperations) => void
  const tools = new Promise<DesktopOperations>((resolve) => (arrived = resolve))
  return {
    arrive: (view: unknown) => void (view && arrived(view as DesktopOperations)),
    operations: Object.fromEntries(
      names.map((name) => [name, () => void tools.then((all) => all[name]())]),
    ) as Record<keyof DesktopOperations, () => void>,
  }
}
