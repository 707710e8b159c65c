import type { FieldValues } from '@/quorixMobile/foundation/types/record'

/** What a host hands to whichever work component it shows. */
export interface WorkProps {
  /** The followed fields of the host's form; a new object whenever one of them has changed. */
  values?: FieldValues
  /** Whose reports and tasks are shown. */
  identityId?: string
  businessComponentName?: string
  businessId?: string
}
