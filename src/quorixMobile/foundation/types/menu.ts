// A menu defines one type of record, the form of these records, and the settings of the screens that show
// them. Fields with names that end in `Json` or `Str` contain JSON text.

/** If `statusKey` has this value, the menu shows the flow status of its records instead of a form field. */
export const FLOW_STATUS_KEY = 'business_status'

export interface StatusOption {
  value: string
  label: string
  /** A short explanation of the status. */
  content?: string
  /** The code of the picture for this status, from "0" to "4". */
  businessStatus?: string
}

export interface MenuAttr {
  /**
   * The key of the field that contains the status, or `FLOW_STATUS_KEY`. Empty if the menu shows no status.
   */
  statusKey?: string
  /** JSON text of a list of `StatusOption`. */
  statusList?: string
  /** The code of the status picture, by status value. */
  statusMapping?: Record<string, string>
  /** "1": users may change the status. */
  statusModifyFlag?: string
  /** The key of the field that contains the progress, from 0 to 100. */
  processKey?: string
  /** "1": the detail page has a checkbox that sends the record to the work collection (汇集中心). */
  syncAssembleFlag?: string
}

/** The settings of a menu. The backend calls this type `wqspErpMenuMeta`. */
export interface MenuMeta {
  menuId: string
  menuName: string
  instantRoute: string
  menuType?: string
  menuIcon?: string
  formId?: string
  erpApplicationId?: string
  /** Some responses use this name for `erpApplicationId`. */
  applicationId?: string
  parentId?: string
  statusKey?: string
  attr?: MenuAttr | null
  /** "2": the tabs of the list are the `ConditionLabel` entries in `labelJson`. */
  labelType?: string
  labelJson?: string
  /** JSON text. Its `mobileTopBroadCast` is the file id of the banner that the list shows. */
  menuArgsJson?: string
  /** "2" or "3": the list shows how many users have read each record. */
  readQueryMode?: string
  /**
   * JSON text of an object with panel numbers as keys. If the value of a panel is truthy, the detail page
   * hides this panel.
   */
  disableActionList?: string
  /** JSON text of a `PageConfig`. */
  pageConfigJson?: string
  existDetailsHead?: boolean
  detailsHeadStyleId?: string
  existBusinessGuide?: boolean
  businessGuideStyleId?: string
  existDataView?: boolean
  dataViewStyleId?: string
  existDashboard?: boolean
  dashboardStyleId?: string
}

/** A field that is shown on a card or at the top of a record. */
export interface ColumnTitle {
  titleKey: string
  titleName?: string
  /** Other settings, which tell how to display the value. */
  [setting: string]: unknown
}

export interface HeadConfig {
  show?: boolean
  /** The field that contains the picture. */
  icon?: ColumnTitle | string
  firstLine?: ColumnTitle[]
  /** The columns of the second line. Each column can have a caption (`title`). */
  secondLine?: (ColumnTitle & { title?: string })[]
}

/** Shows or hides parts of the detail page. If a part is missing here, its default applies. */
export interface PageConfig {
  headConfig?: HeadConfig
  tipConfig?: { show?: boolean }
  tabConfig?: { show?: boolean }
  formTitleConfig?: { show?: boolean; titleName?: string; editBtn?: boolean }
}

export interface FormMeta {
  formId: string
  formStructureStr?: string
  formName?: string
  menuType?: string
}

export interface MenuAssembleMeta {
  wqspErpMenuMeta: MenuMeta
  /**
   * The response from `requestUrl` contains the initial data of the form, such as default values and the
   * options of its fields.
   */
  wqspErpMenuInitializeMeta?: { requestUrl?: string } | null
  wqspFormMeta?: FormMeta | null
}

export interface RelatedMenu {
  /**
   * The id of the relation, not of the menu. When users choose their own related menus, the choice is stored
   * with these ids.
   */
  id?: string
  relationMenuId: string
  relationDisplayName: string
  /** "more-business": this entry does not open an add form. */
  buttonType?: string
}

export interface RelatedMenuGroup {
  parentMenuId?: string
  parentMenuName?: string
  childrenList?: RelatedMenu[]
}

/** A work component that a menu shows instead of records. */
export interface ThirdComponent {
  componentName?: string
  /** JSON text of a list of {`key`}: the form fields whose values are passed to the component. */
  componentArgs?: string
  /** "1": the component is updated while the user edits these fields. */
  timerTriggerFlag?: string
  wqspApplicationLinkResourceMeta?: { linkResouceUrl?: string; webUrlType?: string }
}
