// To add a scene, add a file to this folder whose default export is a list of `SceneSeed`. The file needs no
// import: `scenes.ts` finds it automatically.
import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type {
  ChildView,
  NodeKind,
  NodeOptions,
  SceneColumn,
  SceneLine,
  SceneNode,
  SceneOptions,
} from '@/quorixMobile/scene/core/scene'
import { APPLICATION_ID } from '../menus/sampleMenu'

export interface Drawing {
  options?: Partial<SceneOptions>
  layoutNodeList: SceneNode[]
  lineList: SceneLine[]
}

export interface SceneSeed extends Omit<ErpScene, 'erpSceneJson'> {
  /**
   * The content of the scene. Undefined if nobody has drawn the scene yet. A string is stored without a
   * change, so that a scene can also contain broken JSON.
   */
  drawing?: Drawing | string
  /** If set, only this unit has the scene. */
  enterpriseId?: string
}

/**
 * Returns the id of a node. Nodes with the same name have the same id in every scene. Only the first 8
 * characters of the name count.
 */
export const idOf = (name: string): string =>
  [...name.slice(0, 8)]
    .map((character) => character.charCodeAt(0).toString(16).padStart(4, '0'))
    .join('')
    .padEnd(32, '0')

const frame: NodeOptions = {
  textFontWeight: true,
  textFontSize: '14px',
  textColor: '#5C5C5C',
  borderColor: '#B8B8B8',
  borderWidth: '1px',
  borderStyle: 'solid',
  backgroundColor: '#FFFFFF',
  showBgImg: false,
  backgroundImageId: '',
}

type Point = [left: number, top: number]

export const node = (
  nodeType: NodeKind,
  name: string,
  [left, top]: Point,
  options: NodeOptions = {},
  more: Partial<SceneNode> = {},
): SceneNode => ({
  id: idOf(name),
  nodeType,
  name,
  left,
  top,
  type: 'node',
  ...more,
  options: { ...frame, ...options },
})

/**
 * Creates the columns of a node. Each key is a field, with or without the width of its column: "input_name"
 * or "input_name:180".
 */
export const columns = (titles: Record<string, string>): SceneColumn[] =>
  Object.entries(titles).map(([key, titleName], index) => {
    const [titleKey = '', width] = key.split(':')
    return {
      titleKey,
      titleName,
      width: Number(width ?? 100),
      showOrder: index + 1,
      isKeyword: index ? '0' : '1',
    }
  })

const menuMembers = (menuId: string, menuName: string) => ({
  menuId,
  menuName,
  erpApplicationId: APPLICATION_ID,
  erpApplicationName: '客户管理',
})

const menuOptions: NodeOptions = {
  textColor: '#2779be',
  dataWidth: 260,
  dataHeight: 120,
  showAdd: true,
  showTask: true,
  showApply: false,
  showTarget: true,
  titleColumn: [],
  layoutType: 'table',
  hideTitle: false,
  hideHeaderTitle: false,
  hideOrderNum: true,
}

export const menu = (
  menuId: string,
  name: string,
  at: Point,
  options: NodeOptions = {},
  more: Partial<SceneNode> = {},
) => node('menu', name, at, { ...menuOptions, ...options }, { ...menuMembers(menuId, name), ...more })

/**
 * Creates one of the menus that a merge node combines. (A merge node is a single node that shows several
 * menus.)
 */
export const menuInMergeNode = (menuId: string, name: string, options: NodeOptions = {}): SceneNode => ({
  id: idOf(name),
  nodeType: 'mergeMenu',
  name,
  ...menuMembers(menuId, name),
  options: { showAdd: true, showTask: true, showTarget: true, titleColumn: [], ...options },
})

const buttonOptions: NodeOptions = {
  textFontWeight: false,
  textFontSize: '12px',
  textColor: '#FFFFFF',
  borderColor: '#1879FF',
  backgroundColor: '#1A6FD1',
  dataWidth: 76,
  dataHeight: 28,
  fixdFlag: '1',
}

/**
 * Creates the button that opens the main view of the scene. All buttons are in a row at the top, and do not
 * move with the diagram. `x` is the position as a fraction of the width.
 */
export const mainButton = (x = 0.03) => node('mainButton', '主视图', [0, 0], { ...buttonOptions, x, y: 0.02 })

export const button = (name: string, x: number, viewData: ChildView) =>
  node('button', name, [0, 0], {
    ...buttonOptions,
    x,
    y: 0.02,
    viewData,
    bindErpSceneId: '',
    bindErpSceneName: '',
  })

/** Creates a line between the two nodes with these names. */
export const line = (sourceName: string, targetName: string, more: Partial<SceneLine> = {}): SceneLine => ({
  source: idOf(sourceName),
  target: idOf(targetName),
  label: '',
  lineType: 'relation',
  relationType: '1',
  templateFlag: '0',
  ...more,
})

/**
 * Returns the drawing with ids of 64 characters instead of 32. Real drawings can have such long ids, because
 * some views add an ending to every id when they are saved.
 */
export function withLongIds(drawing: Drawing): Drawing {
  const text = JSON.stringify(drawing)
  const suffix = '0b5e6c1d7f2a4839b1c4d7e8f9a0b2c3'
  return JSON.parse(text.replace(/"(id|source|target)":"([\da-f]{32})"/g, `"$1":"$2${suffix}"`)) as Drawing
}
