// A menu names one record type, one form, and the settings of the screens that show its records.
// Fields whose names end in `Json` or `Str` hold JSON texts.

/** As `statusKey`: the status is the record's own flow state, not one of its fields. */
export const FLOW_STATUS_KEY = 'business_status'

export interface StatusOption {
  value: string
  label: string
  /** A line of explanation. */
  content?: string
  /** The code of the status picture, "0" to "4". */
  businessStatus?: string
}

export interface MenuAttr {
  /** A field key or `FLOW_STATUS_KEY`; empty when the menu shows no status. */
  statusKey?: string
  /** JSON text of a list of `StatusOption`. */
  statusList?: string
  /** From a status value to the code of its picture. */
  statusMapping?: Record<string, string>
  /** "1": users may change the status. */
  statusModifyFlag?: string
  /** The field that holds the progress, 0 to 100. */
  processKey?: string
  /** "1": the detail offers to push the record to the collection centre. */
  syncAssembleFlag?: string
}

/** The backend's `wqspErpMenuMeta`. */
export interface MenuMeta {
  menuId: string
  menuName: string
  instantRoute: string
  menuType?: string
  menuIcon?: string
  formId?: string
  erpApplicationId?: string
  /** The same, as some answers name it. */
  applicationId?: string
  parentId?: string
  statusKey?: string
  attr?: MenuAttr | null
  /** "2": the list's tabs are the `ConditionLabel`s in `labelJson`. */
  labelType?: string
  labelJson?: string
  /** Its `mobileTopBroadCast` is the file id of the list's banner. */
  menuArgsJson?: string
  /** "2" or "3": the list shows how many have read a record. */
  readQueryMode?: string
  /** JSON text of a record from panel number to a truthy value, which hides that panel of the detail. */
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

/** A field shown on a card or in a head. */
export interface ColumnTitle {
  titleKey: string
  titleName?: string
  /** Further keys tell the field formatter how to show the value. */
  [setting: string]: unknown
}

export interface HeadConfig {
  show?: boolean
  /** Names the field that holds the picture. */
  icon?: ColumnTitle | string
  firstLine?: ColumnTitle[]
  /** Each column with its caption. */
  secondLine?: (ColumnTitle & { title?: string })[]
}

/** Switches parts of the detail; an absent part keeps its default. */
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
  /** The answer of `requestUrl` is the form's initial data. */
  wqspErpMenuInitializeMeta?: { requestUrl?: string } | null
  wqspFormMeta?: FormMeta | null
}

export interface RelatedMenu {
  /** Of the relation, by which a user's own choice of related menus names it. */
  id?: string
  relationMenuId: string
  relationDisplayName: string
  /** "more-business": an entry without an add action. */
  buttonType?: string
}

export interface RelatedMenuGroup {
  parentMenuId?: string
  parentMenuName?: string
  childrenList?: RelatedMenu[]
}

/** A work component that a menu shows in place of its records. */
export interface ThirdComponent {
  componentName?: string
  /** JSON text of a list of {`key`}: the form fields whose values the component is handed. */
  componentArgs?: string
  /** "1": the component follows those fields while they change. */
  timerTriggerFlag?: string
  wqspApplicationLinkResourceMeta?: { linkResouceUrl?: string; webUrlType?: string }
}
