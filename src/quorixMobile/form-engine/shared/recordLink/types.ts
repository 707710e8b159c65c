import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'

/** The value of a field that links to a record. An empty field may contain `{}`, "" or null. */
export interface BusinessInputValue {
  businessId: string
  businessName?: string
  instantRoute?: string
  menuId?: string
  /**
   * The name of the menu to which the record belongs. Only set if the user can select records of several
   * menus.
   */
  parentBusinessName?: string
}

/** A link to which the field has reacted. */
export interface TrackedLink {
  link: BusinessInputValue
  /** Returns false if the user has linked another record in the meantime, or if the field was removed. */
  isCurrent: () => boolean
  /** When the field got this link. All values that are copied from the linked record get this time (see `valueTimes.ts`). */
  linkedAt: number
}

export interface RecordLinkFilterField {
  /** The key of a field in the records that the user can select. */
  key?: string
  /**
   * The value that this field must have. Depending on `type`, it is a fixed text, or the key of the form
   * field that contains the value.
   */
  value?: string
  /**
   * "1": `value` is a fixed text. "2": it is the key of a field in the same form or table row. "3": it is the
   * key of a field in the main form.
   */
  type?: string
  /** How the values are compared. If omitted, they must be equal. */
  queryOperator?: string
}

export interface RecordLinkFilter {
  command?: string
  fields?: RecordLinkFilterField[]
  /**
   * If true, the picker opens even if the filter needs a form field that is still empty. If false, the user
   * must fill in that field first.
   */
  relationNullCheck?: boolean
  /** If true, the link is cleared when a form field that the filter needs has changed. */
  changeClear?: boolean
}

export interface FieldCopyRule {
  /** The field of the linked record from which the value is copied. */
  dynamicData?: { value?: string; type?: string }
  /** The field of this form or table row to which the value is copied. */
  formData?: { value?: string; type?: string }
  /** Only for copying a table: says which rows of the linked record are copied, and into which columns. */
  relationData?: object
}

export interface RecordLinkOptions {
  dialogId?: string
  /** The filters. Each menu can have its own. The keys are menu ids. */
  filterData?: Record<string, RecordLinkFilter | undefined>
  /**
   * The rules for copying values of the linked record into other fields: either one list for all menus, or an
   * object with one list for each menu id.
   */
  dynamicData?: FieldCopyRule[] | Record<string, FieldCopyRule[] | undefined>
  /** If true, the picker shows only the titles of the records. */
  isSelect?: boolean
  validatorRepeatCheck?: boolean
  validateRepeatMessage?: string
  /** If true, the values of the linked record are copied again when the user edits a saved record. */
  editRefreshFlag?: boolean
}

/** The conditions of the form field that opens the picker. The picker only shows records that meet them. */
export type LinkQuery = Pick<BusinessListQuery, 'command' | 'customSearchMap' | 'searchValueList'>
