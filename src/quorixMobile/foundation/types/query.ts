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
  /** From a field key to the wanted values, joined by ",". */
  customSearchMap?: Record<string, string>
  childrenMenuId?: string
  /** "1": only the user's own records. */
  queryPersonalFlag?: string
  startDate?: string
  endDate?: string
  queryAll?: boolean | string
  command?: string
  sortColumnList?: SortColumn[]
  /** The sorting of a desktop list. */
  wqspMenuSearchSortMeta?: object
  /** The unit whose public records are asked for. */
  enterpriseId?: string
}

/** A tab of the list that users fill with records. */
export interface BusinessLabel {
  labelId: string
  labelName: string
  menuId?: string
  editFlag?: string
}

/** A tab of the list that stands for a condition. */
export interface ConditionLabel {
  key: string
  value: string
  name: string
  /** Selected at the start. */
  checked?: boolean
  /** Buttons that the tab hides; position "2" is the batch bar. A text is read character by character. */
  forbiddenList?: { buttonId: string; position: string | string[] }[]
}
