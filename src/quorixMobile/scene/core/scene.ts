// What a scene's diagram holds. Members that are not named here are carried along.
import type { ColumnTitle } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

export type NodeKind =
  | 'menu'
  /** A menu of a dashboard, which loads its own records. */
  | 'alonemenu'
  | 'merge'
  /** A menu inside a merge node. */
  | 'mergeMenu'
  | 'describe'
  | 'apply'
  | 'third'
  | 'img'
  | 'tip'
  | 'video'
  | 'button'
  | 'mainButton'
  | 'histogram'
  | 'bread'
  | 'brokenLine'
  | 'brokenAreaLine'
  | 'theDashboard'
  | 'scrollBoard'
  | 'outBorder'
  | 'titleBorder'
  | 'wave'
  | 'weather'

/** Number fields of the designer store texts. */
export type Size = number | string

/** A column of a menu's records. */
export interface SceneColumn extends ColumnTitle {
  width?: Size
  /** "1": creator or creation date stand whole in the hover text. */
  showTitle?: string
  /** "1": drawn in the colour of a link. */
  isKeyword?: string
}

/** A parameter of an embedded page or component. */
export interface QueryRow {
  queryKey: string
  /** "1": `queryValue` is its value; otherwise the fill supplies it. */
  queryType?: string
  queryValue?: string
  /** What the fill takes: "1" the id, "2" the title, "3" the menu, "4" the record type, "5" the application. */
  queryRelationType?: string
  /** Of the node whose record it is. */
  queryRelationMenuId?: string
}

export interface NodeOptions {
  textFontWeight?: boolean
  textFontSize?: string
  textColor?: string
  borderColor?: string
  borderWidth?: string
  borderStyle?: string
  backgroundColor?: string
  showBgImg?: boolean
  backgroundImageId?: string
  dataWidth?: Size
  dataHeight?: Size
  /** "1": stands on the fixed layer, at `x` and `y`, which are fractions of the screen. */
  fixdFlag?: string
  x?: Size
  y?: Size

  // Menus, also merged ones.
  showAdd?: boolean
  showTask?: boolean
  showApply?: boolean
  showTarget?: boolean
  titleColumn?: SceneColumn[]
  /** "card"; anything else is a table. */
  layoutType?: string
  hideTitle?: boolean
  hideHeaderTitle?: boolean
  hideOrderNum?: boolean
  menuList?: SceneNode[]
  tableHeight?: Size

  // Embedded pages and components, pictures and videos.
  linkType?: string
  linkUrl?: string
  tokenFlag?: boolean
  options?: QueryRow[] | null
  /** Filled with the records; never stored. */
  linkArgs?: Record<string, unknown> | null
  imgId?: string
  dialogWidth?: Size
  dialogHeight?: Size
  videoSrc?: string
  autoplay?: boolean
  controls?: boolean
  loop?: boolean

  // Tips.
  iconDirection?: string
  iconColor?: string
  iconSize?: string
  iconClass?: string

  /** What a button shows. */
  viewData?: ChildView
  bindErpSceneId?: string
  bindErpSceneName?: string
  bindErpScene?: object

  /** The settings of a chart or a big-screen widget. */
  option?: Record<string, unknown>
  colorFlag?: string
  gradientStart?: string
  gradientEnd?: string
  /** The caption under a gauge. */
  titleStyle?: { show?: boolean; name?: string; color?: string; fontSize?: Size; fontWeight?: string }
}

/** What a fill writes into a node. It lives in memory only, and `withoutRecords` takes it out again. */
export interface NodeRecords {
  businessIds?: string[]
  /** The first of them. */
  businessList?: BusinessRecord[]
  businessCount?: number
  /** The menu's record type. */
  instantRoute?: string
  /** Holds the master record. */
  masterNode?: boolean
  /** Its records belong to the master record, and so does one that is added here. */
  subRelation?: unknown
  blinkId?: string
}

export interface SceneNode extends NodeRecords {
  /** 32 characters. Two views may hold the same ids. */
  id: string
  nodeType?: NodeKind
  name?: string
  menuName?: string
  left?: Size
  top?: Size
  icon?: string
  menuId?: string
  erpApplicationId?: string
  erpApplicationName?: string
  moduleId?: string
  moduleName?: string
  type?: string
  /** Rich text. */
  describe?: string
  options: NodeOptions
  /** Of a button: where its child view stands. */
  viewTop?: number
  viewLeft?: number
}

export interface SceneLine {
  source: string
  target: string
  label?: string
  /** "flow" or "relation". */
  lineType?: string
  /** "1" direct, "2" indirect, "3" none, "9" dashed. */
  relationType?: string
  /** The menus through which an indirect relation runs. */
  jointList?: { menuId: string; menuName?: string }[]
  /** The ids of those that count. */
  checkJointList?: string[]
  /** "1": a line of the fixed layer. */
  templateFlag?: string
}

export interface SceneView {
  layoutNodeList: SceneNode[]
  lineList: SceneLine[]
}

export interface ChildView extends SceneView {
  masterMenuId?: string
  /** Of a new button only: where its view stands is stored in the button itself. */
  viewTop?: number
  viewLeft?: number
}

export interface SceneOptions {
  scale: number
  showFlowLine: boolean
  showRelationLine: boolean
  dragFlag: boolean
  scaleFlag: boolean
  isShowLine: boolean
  width: Size
  height: Size
  showBgImg: boolean
  backgroundImageId: string
  /** "Flowchart"; anything else draws straight lines. */
  connector: string
  /** Where the main view stands, as a fraction of the screen. */
  viewTop?: number
  viewLeft?: number
}

/** The whole diagram: the main view, the fixed layer, and in its buttons the child views. */
export interface Scene extends SceneView {
  options: SceneOptions
}
