// The main view, the child views in the buttons, and the fixed layer over both.
import type { ChildView, Scene, SceneLine, SceneNode, SceneView } from './scene'

/** In place of a button's id. */
export const MAIN_VIEW = ''

export const isFixed = ({ options }: SceneNode) => String(options.fixdFlag) === '1'
export const isFixedLine = ({ templateFlag }: SceneLine) => String(templateFlag) === '1'

/** Buttons mostly, with the lines between them. It neither pans nor zooms, and is the same over every view. */
export const fixedLayer = ({ layoutNodeList, lineList }: SceneView): SceneView => ({
  layoutNodeList: layoutNodeList.filter(isFixed),
  lineList: lineList.filter(isFixedLine),
})

export const movableLayer = ({ layoutNodeList, lineList }: SceneView): SceneView => ({
  layoutNodeList: layoutNodeList.filter((node) => !isFixed(node)),
  lineList: lineList.filter((line) => !isFixedLine(line)),
})

export const buttonOf = (scene: Scene, viewId: string) =>
  viewId ? scene.layoutNodeList.find(({ id, options }) => id === viewId && options.viewData) : undefined

export const viewOf = (scene: Scene, viewId: string): Scene | ChildView =>
  buttonOf(scene, viewId)?.options.viewData ?? scene

/** The scene with one of its views changed; the nodes of all others stay the same objects. A view that has gone is none. */
export function withView(
  scene: Scene,
  viewId: string,
  change: <View extends SceneView>(view: View) => View,
): Scene {
  if (!viewId) return change(scene)
  const layoutNodeList = scene.layoutNodeList.map((node) => {
    const { viewData } = node.options
    if (node.id !== viewId || !viewData) return node
    return { ...node, options: { ...node.options, viewData: change(viewData) } }
  })
  return { ...scene, layoutNodeList }
}

/** Pictures have no menu, and neither has a view without a master: such a pair is no match. */
export const isMasterNode = (node: SceneNode, masterMenuId: string | undefined) =>
  !!node.masterNode || (!!node.menuId && node.menuId === masterMenuId)

/** In a business flow a menu is a step of one size; anywhere else it shows records. */
export const isFlowStep = ({ nodeType }: SceneNode, businessType = '2') =>
  (nodeType === 'menu' || nodeType === 'alonemenu') && businessType !== '2'

/** Stable: nodes of one rank keep the scene's order. */
const sortedBy = (nodes: SceneNode[], rankOf: (node: SceneNode) => number) =>
  nodes
    .map((node, index) => ({ node, index, rank: rankOf(node) }))
    .sort((a, b) => a.rank - b.rank || a.index - b.index)
    .map(({ node }) => node)

const lateKinds: (SceneNode['nodeType'] | undefined)[] = ['third', 'apply', 'alonemenu', 'img']

/** A later node is drawn over an earlier one. */
export const inDrawingOrder = (nodes: SceneNode[], masterMenuId?: string) =>
  sortedBy(nodes, (node) => {
    if (node.nodeType === 'mainButton') return 0
    if (node.nodeType === 'button') return 1
    if (isMasterNode(node, masterMenuId)) return 2
    return 4 + lateKinds.indexOf(node.nodeType)
  })

/** The master's section first, tasks last. */
export const inListOrder = (nodes: SceneNode[], masterMenuId?: string) =>
  sortedBy(nodes, (node) => {
    if (node.nodeType === 'apply') return 2
    return isMasterNode(node, masterMenuId) ? 0 : 1
  })
