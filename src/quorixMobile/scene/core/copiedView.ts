// Taking a view out of one button, or out of the main view, and putting it into another.
import { newId } from './newId'
import { storable } from './records'
import type { ChildView, Scene, SceneNode } from './scene'
import { fixedLayer, movableLayer, withView } from './views'

/** `masterMenuId` is the main view's. A view without nodes is not worth copying. */
export function viewToCopy(scene: Scene, button: SceneNode, masterMenuId?: string): ChildView | undefined {
  const view =
    button.nodeType === 'mainButton' ? { ...movableLayer(scene), masterMenuId } : button.options.viewData
  return view?.layoutNodeList.length ? storable(view) : undefined
}

/** So that a view may stand twice in one scene. Menus inside a merge node get new ids, too. */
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

/** The main view keeps its fixed layer and its master menu; a child view becomes the copy, master menu included. */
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
