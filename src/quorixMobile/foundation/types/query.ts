/** One condition of a filter form. */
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
  /** The values to search for, by field key. Several values are joined with ",". */
  customSearchMap?: Record<string, string>
  childrenMenuId?: string
  /** "1": only the user's own records. */
  queryPersonalFlag?: string
  startDate?: string
  endDate?: string
  queryAll?: boolean | string
  command?: string
  sortColumnList?: SortColumn[]
  /** The sort order of a list on the desktop. */
  wqspMenuSearchSortMeta?: object
  /** The unit whose public records are loaded. */
  enterpriseId?: string
}

/** A label under which users file records. The list shows each label as a tab. */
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
   * The buttons that are hidden while this tab is selected. Position "2" is the bar for several selected
   * rows. If `position` is a text, each of its characters is a position.
   */
  forbiddenList?: { buttonId: string; position: string | string[] }[]
}
