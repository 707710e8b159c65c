import type { BusinessDialogConfig } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { LinkQuery } from './types'

/**
 * The props of the record picker on the phone and on the desktop. A new picker is created each time it opens,
 * so later changes to these props have no effect.
 */
export interface PickerSettings {
  /** With "radio" (default), the user can select one record. With "checkbox", the user can select several. */
  checkType?: 'radio' | 'checkbox'
  dataSourceInfo: BusinessDialogConfig
  /**
   * The current value of the field that opens the picker. The record to which it links is selected at first.
   */
  currentBusinessInput?: unknown
  /** The ids of records that the user cannot select. */
  disableList?: string[]
  /** The query for the records in the first tab, which shows the first menu. */
  defQuery?: LinkQuery
  /**
   * Called when the user opens the tab of another menu. Returns the query for the records of this menu. Shows
   * a message and returns false if the tab cannot be opened.
   */
  beforeGetList?: (menuId: string) => LinkQuery | false
  /**
   * If true, the picker shows only the titles of the records. There are no details, and no filter form,
   * labels or statuses.
   */
  isSelect?: boolean
}
