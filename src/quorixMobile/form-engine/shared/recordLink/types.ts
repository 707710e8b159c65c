import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'

/** The value of a record link. An empty one is stored as `{}`, "" or null. */
export interface BusinessInputValue {
  businessId: string
  businessName?: string
  instantRoute?: string
  menuId?: string
  /** The menu's name, when the dialog has several menus. */
  parentBusinessName?: string
}

export interface RecordLinkFilterField {
  /** The field of the linked menu's records. */
  key?: string
  /** A fixed text, or the model of the field whose value is wanted. */
  value?: string
  /** "1": a fixed text. "2": a field of the same form or row. "3": a field of the main form. */
  type?: string
  /** With it the field becomes a search condition, without it an exact value. */
  queryOperator?: string
}

export interface RecordLinkFilter {
  command?: string
  fields?: RecordLinkFilterField[]
  /** An empty source does not keep the picker closed. */
  relationNullCheck?: boolean
  /** The link is emptied when a source changes. */
  changeClear?: boolean
}

export interface FieldCopyRule {
  /** The source, in the linked record. */
  dynamicData?: { value?: string; type?: string }
  /** The target, in this form or row. */
  formData?: { value?: string; type?: string }
  /** For a target that is an inner business table: how records become its rows. */
  relationData?: object
}

export interface RecordLinkOptions {
  dialogId?: string
  /** By menu id. */
  filterData?: Record<string, RecordLinkFilter | undefined>
  /** One list, or one for each menu id. */
  dynamicData?: FieldCopyRule[] | Record<string, FieldCopyRule[] | undefined>
  /** The picker shows titles only. */
  isSelect?: boolean
  validatorRepeatCheck?: boolean
  validateRepeatMessage?: string
  /** A saved record takes the linked record's fields anew when it is edited. */
  editRefreshFlag?: boolean
}

/** What the opener of a picker asks of every record. */
export type LinkQuery = Pick<BusinessListQuery, 'command' | 'customSearchMap' | 'searchValueList'>
