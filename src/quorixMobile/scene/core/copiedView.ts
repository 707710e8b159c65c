// A button opens a view: the main view or a child view. These functions copy the view of one button and paste
// it into another button.
import { newId } from './newId'
import { storable } from './records'
import type { ChildView, Scene, SceneNode } from './scene'
import { fixedLayer, movableLayer, withView } from './views'

/**
 * Returns a copy of the view that the button opens, without the records. Returns undefined if the view has no
 * nodes.
 * `masterMenuIdOfMainView` is the menu whose record the main view is about. It is only used if the button
 * opens the main view.
 */
export function buttonViewWithoutRecords(
  scene: Scene,
  button: SceneNode,
  masterMenuIdOfMainView?: string,
): ChildView | undefined {
  const view =
    button.nodeType === 'mainButton'
      ? { ...movableLayer(scene), masterMenuId: masterMenuIdOfMainView }
      : button.options.viewData
  return view?.layoutNodeList.length ? storable(view) : undefined
}

/**
 * Gives new ids to all nodes and menus of a copied view, so that the user can paste the view several times
 * into the same scene.
 */
export function withNewIds(view: ChildView): ChildView {
  const ids = new Map(view.layoutNodeList.map(({ id }) => [id, newId()]))
  const renamed = (id: string) => ids.get(id) ?? id
  const withNewMenus = ({ menuList, ...options }: SceneNode['options']) =>
    menuList ? { ...options, menuList: menuList.map((menu) => ({ ...menu, id: newId() })) } : options
  return {
    ...view,
    layoutNodeList: view.layoutNodeList.map((node) => ({
      ...node,
      id: renamed(node.id),
      options: withNewMenus(node.options),
    })),
    lineList: view.lineList.map((line) => ({
      ...line,
      source: renamed(line.source),
      target: renamed(line.target),
    })),
  }
}

/**
 * Replaces the view that `button` opens by the copied view. If this is the main view, two things stay: its
 * master menu (the menu whose record the view is about), and the nodes that are shown over every view.
 */
export function withPastedView(scene: Scene, button: SceneNode, copied: ChildView): Scene {
  const view = withNewIds(copied)
  if (button.nodeType !== 'mainButton')
    return withView(scene, button.id, (old) => ({ ...old, masterMenuId: '', ...view }))
  const fixed = fixedLayer(scene)
  return {
    ...scene,
    layoutNodeList: [...fixed.layoutNodeList, ...view.layoutNodeList],
    lineList: [...fixed.lineList, ...view.lineList],
  }
}
