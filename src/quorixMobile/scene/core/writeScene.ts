// From the diagram in memory to the record that is stored.
import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import { newId } from './newId'
import { storable } from './records'
import type { ChildView, Scene, SceneView } from './scene'
import { nullWhereUnset } from './unsetMembers'

/** Merged menus keep their own ids. */
const withSuffix = <View extends SceneView | ChildView>(view: View, suffix: string): View => ({
  ...view,
  layoutNodeList: view.layoutNodeList.map((node) => {
    const { viewData } = node.options
    const options = viewData ? { ...node.options, viewData: withSuffix(viewData, suffix) } : node.options
    return { ...node, id: node.id + suffix, options }
  }),
  lineList: view.lineList.map((line) => ({
    ...line,
    source: line.source + suffix,
    target: line.target + suffix,
  })),
})

/** Stored ids carry a mark of whoever saved them, the same throughout one diagram. */
export const diagramText = (scene: Scene) => JSON.stringify(withSuffix(storable(scene), newId()))

/** As people read it. */
export const plainDiagramText = (scene: Scene, indent?: string | number) =>
  JSON.stringify(storable(scene), null, indent)

/** The record with its diagram as it is now. One that is a template keeps the kind of its owner. */
export const recordToSave = (record: ErpScene, scene: Scene, partyType: string): ErpScene => ({
  ...nullWhereUnset(record),
  erpSceneJson: diagramText(scene),
  partyType: record.templateEditFlag === '1' ? record.partyType : partyType,
})

/** After a save. What the user has changed in the record since it was sent stays. */
export function recordAfterSave(now: ErpScene, sent: ErpScene, saved: ErpScene | null): ErpScene {
  const isNewer = ([name, value]: [string, unknown]) => value !== sent[name as keyof ErpScene]
  return { ...sent, ...saved, ...Object.fromEntries(Object.entries(now).filter(isNewer)) }
}
