/** One search condition of a filter form. */
export interface SearchCondition {
  searchKey: string
  searchValue?: unknown
  checkedList?: unknown[]
  rangeStart?: unknown
  rangeEnd?: unknown
  operator?: string
  linkType?: string
}

export interface SortColumn {
  columnKey: string
  titleKey?: string
  sortType?: string
}

export interface BusinessListQuery {
  menuId?: string
  currentModuleId?: string
  currentApplicationId?: string
  keywordValue?: string
  identityIds?: string[]
  organIds?: string[]
  labelId?: string
  searchValueList?: SearchCondition[]
  parentBusinessId?: string
  /**
   * The values to search for. Each key is the key of a form field. Several values for the same field are
   * joined with ",".
   */
  customSearchMap?: Record<string, string>
  childrenMenuId?: string
  /** "1": only the user's own records. */
  queryPersonalFlag?: string
  startDate?: string
  endDate?: string
  queryAll?: boolean | string
  command?: string
  sortColumnList?: SortColumn[]
  /** The sort order of the list. Only used on the desktop. */
  wqspMenuSearchSortMeta?: object
  /** The id of a unit, to load the public records of this unit. */
  enterpriseId?: string
}

/** A label with which users group records. Each label is a tab above the list. */
export interface BusinessLabel {
  labelId: string
  labelName: string
  menuId?: string
  editFlag?: string
}

/** A tab that shows only the records that meet a condition. */
export interface ConditionLabel {
  key: string
  value: string
  name: string
  /** True if this tab is selected when the list opens. */
  checked?: boolean
  /**
   * The buttons that are hidden while this tab is selected. `position` says where a button is hidden. For
   * example, "2" is the bar that appears when several rows are selected. Several positions are written as a
   * list (["1", "2"]) or as a text ("12").
   */
  forbiddenList?: { buttonId: string; position: string | string[] }[]
}
