import type { BusinessDialogConfig } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { LinkQuery } from './types'

/**
 * The props of the record picker, for both platforms. They are read only once, because each opening creates a
 * new picker.
 */
export interface PickerSettings {
  /** "radio" (default): the user can pick one record. "checkbox": several. */
  checkType?: 'radio' | 'checkbox'
  dataSourceInfo: BusinessDialogConfig
  /** The field's current value. Its record is selected when the picker opens. */
  currentBusinessInput?: unknown
  /** The ids of records that the user cannot select. */
  disableList?: string[]
  /** The query for the records of the first menu. */
  defQuery?: LinkQuery
  /**
   * Returns the query for the records of another menu, when the user opens its tab. If it returns false, the
   * tab does not open, and the user has already got a message with the reason.
   */
  beforeGetList?: (menuId: string) => LinkQuery | false
  /**
   * If true, only the titles of the records are displayed, without details, filter form, labels and statuses.
   */
  isSelect?: boolean
}
