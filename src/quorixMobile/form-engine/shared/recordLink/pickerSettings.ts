import type { BusinessDialogConfig } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { LinkQuery } from './types'

/** The properties of both platforms' pickers. They are read once: every opening builds a new picker. */
export interface PickerSettings {
  /** "radio", the default, picks one record; "checkbox" several. */
  checkType?: 'radio' | 'checkbox'
  dataSourceInfo: BusinessDialogConfig
  /** The field's value, which starts as the choice. */
  currentBusinessInput?: unknown
  /** Ids of records that cannot be ticked. */
  disableList?: string[]
  /** For the first menu. */
  defQuery?: LinkQuery
  /** The query for a further menu; false, once the user has been told why, keeps its tab closed. */
  beforeGetList?: (menuId: string) => LinkQuery | false
  /** Titles only: no detail lines, filter form, labels or statuses. */
  isSelect?: boolean
}
