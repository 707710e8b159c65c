// What an item of the palette becomes where it is dropped.
import { storageImageUrl } from '@/common/storage/fileAddresses'
import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { Point } from './edges'
import { newId } from './newId'
import { newNodeOptions, nodeKinds } from './nodeKinds'
import type { NodeKind, SceneNode } from './scene'
import type { CanvasSize } from './viewport'

/** The scene's kind and style, by which its nodes differ. */
export type SceneStyle = Pick<ErpScene, 'erpSceneType' | 'businessType'>

/** A menu of an application. Its icon is an address, or the id of a file. */
export interface PlacedMenu {
  menuId: string
  name: string
  icon?: string | null
  erpApplicationId?: string
  erpApplicationName?: string
  moduleId?: string
  moduleName?: string
}

export const FLOW = '1'
export const RELATIONS = '2'
const DASHBOARD = '4'

/** A node without a place yet. */
export function newNode(
  kind: NodeKind,
  { businessType }: SceneStyle,
  name = nodeKinds[kind].name,
): SceneNode {
  return {
    id: newId(),
    nodeType: kind,
    name,
    ...(kind === 'merge' && { menuName: name }),
    ...(kind !== 'mainButton' && { type: nodeKinds[kind].isScreen ? 'screen' : 'node' }),
    options: newNodeOptions(kind, businessType),
  }
}

/** On a dashboard a menu loads its own records. Icons are files of the registry. */
export function newMenuNode(
  { name, icon, ...menu }: PlacedMenu,
  scene: SceneStyle,
  registryUrl: string,
  kind: 'menu' | 'mergeMenu' = 'menu',
): SceneNode {
  const { menuId, erpApplicationId, erpApplicationName, moduleId, moduleName } = menu
  const nodeType = kind === 'menu' && scene.erpSceneType === DASHBOARD ? 'alonemenu' : kind
  return {
    ...newNode(nodeType, scene, name),
    menuName: name,
    icon: icon?.includes('//') ? icon : storageImageUrl(registryUrl, icon),
    ...{ menuId, erpApplicationId, erpApplicationName, moduleId, moduleName },
  }
}

const offsets: Partial<Record<NodeKind, Point>> = {
  merge: { x: 210, y: 160 },
  describe: { x: 100, y: 100 },
  apply: { x: 150, y: 100 },
  third: { x: 150, y: 100 },
  img: { x: 100, y: 100 },
  tip: { x: 40, y: 20 },
}

/** From a new node's corner to the pointer that drops it, on the screen: so far whatever the zoom. */
export function dropOffset(kind: NodeKind, { businessType }: SceneStyle): Point {
  if (kind !== 'menu' && kind !== 'alonemenu') return offsets[kind] ?? { x: 0, y: 0 }
  return businessType === FLOW ? { x: 40, y: 10 } : { x: 110, y: 80 }
}

const twoDecimals = (value: number) => Math.round(value * 100) / 100

const onFixedLayer = (node: SceneNode, { x: left, y: top }: Point, { width, height }: CanvasSize) => ({
  ...node,
  left,
  top,
  options: { ...node.options, x: twoDecimals(left / width), y: twoDecimals(top / height) },
})

const LEAST_LEFT = 10
const ROW = 40

/** The button of a new view, and before the first one that of the main view: to its left, or else above or below. */
export function newButtons(
  pointer: Point,
  canvas: CanvasSize,
  scene: SceneStyle,
  hasMainButton: boolean,
): SceneNode[] {
  const at = { x: Math.max(pointer.x - 40, LEAST_LEFT), y: pointer.y - 10 }
  const button = onFixedLayer(newNode('button', scene), at, canvas)
  if (hasMainButton) return [button]
  const isBeside = at.x >= 120
  const mainAt = {
    x: isBeside ? at.x - 120 : LEAST_LEFT,
    y: isBeside ? at.y : at.y < ROW ? at.y + ROW : at.y - ROW,
  }
  return [onFixedLayer(newNode('mainButton', scene), mainAt, canvas), button]
}

/** Why a menu may not be dropped into this view; nothing when it may. */
export const refusalOf = (menuId: string, shown: SceneNode[], { businessType = RELATIONS }: SceneStyle) =>
  businessType === RELATIONS && shown.some((node) => node.menuId === menuId)
    ? '请不要拖拽相同的菜单'
    : undefined

const WITHOUT_MASTER = ['4', '6', '8']

/** The first menu of a view becomes its master. */
export const becomesMaster = (shown: SceneNode[], { erpSceneType = '' }: SceneStyle) =>
  !WITHOUT_MASTER.includes(erpSceneType) && !shown.some(({ nodeType }) => nodeType === 'menu')
