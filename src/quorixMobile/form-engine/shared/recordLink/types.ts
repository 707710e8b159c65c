import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'

/** The value of a record link. An empty one is stored as `{}`, "" or null. */
export interface BusinessInputValue {
  businessId: string
  businessName?: string
  instantRoute?: string
  menuId?: string
  /** The name of the record's menu. Only set if the picker offers several menus. */
  parentBusinessName?: string
}

export interface RecordLinkFilterField {
  /** The name of a field in the linked menu's records. */
  key?: string
  /** The value that this field must have: a fixed text, or the model of the field that contains the value. */
  value?: string
  /** "1": a fixed text. "2": a field of the same form or row. "3": a field of the main form. */
  type?: string
  /** If set, the records are compared with this operator. Otherwise they must have exactly this value. */
  queryOperator?: string
}

export interface RecordLinkFilter {
  command?: string
  fields?: RecordLinkFilterField[]
  /** If true, the picker also opens while a field that the filter needs is empty. */
  relationNullCheck?: boolean
  /** If true, the link is cleared when the value of a field that the filter needs has changed. */
  changeClear?: boolean
}

export interface FieldCopyRule {
  /** The field of the linked record whose value is copied. */
  dynamicData?: { value?: string; type?: string }
  /** The field of this form or row that is filled. */
  formData?: { value?: string; type?: string }
  /**
   * Only for copying into an inner business table: defines how the linked record's rows become rows of this
   * table.
   */
  relationData?: object
}

export interface RecordLinkOptions {
  dialogId?: string
  /** The filter for each menu, by menu id. */
  filterData?: Record<string, RecordLinkFilter | undefined>
  /** One list of copy rules for all menus, or one list for each menu id. */
  dynamicData?: FieldCopyRule[] | Record<string, FieldCopyRule[] | undefined>
  /** If true, the picker displays only the titles of the records. */
  isSelect?: boolean
  validatorRepeatCheck?: boolean
  validateRepeatMessage?: string
  /** If true, the values of the linked record are copied again when a saved record is edited. */
  editRefreshFlag?: boolean
}

/** The conditions that all records in a picker must meet. The field that opens the picker sets them. */
export type LinkQuery = Pick<BusinessListQuery, 'command' | 'customSearchMap' | 'searchValueList'>
