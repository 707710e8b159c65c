import type { FieldValues } from '@/quorixMobile/foundation/types/record'

/**
 * The properties of the components that show reports, tasks or flow steps. Some related menus show such a
 * component instead of records.
 */
export interface WorkProps {
  /**
   * The values of the form fields that the component uses. When one of them changes, the whole object is
   * replaced.
   */
  values?: FieldValues
  /** The person whose reports and tasks are displayed. */
  identityId?: string
  businessComponentName?: string
  businessId?: string
}
