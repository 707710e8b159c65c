import type {
  BusinessRecord,
  BusinessSaveResult,
  ChildRecordRow,
} from '@/quorixMobile/foundation/types/record'

/** Names the item from which the new record is made. Further keys travel with it. */
export interface RecordLink {
  businessId?: string
  dataSource?: string
}

/** Read once: a form for another menu is created anew. */
export interface AddProps {
  menuId?: string
  /** Its values prefill and lock fields. */
  parentBusinessId?: string
  parentMenuId?: string
  /** Its assembled values prefill the form. */
  assembleParams?: RecordLink
  /** The new record is related to it. */
  sourceParams?: RecordLink
  targetId?: string
  /** The person for whom the record is noted. */
  identityId?: string
  /** Child records that the form starts with. */
  defChildList?: ChildRecordRow[]
  /** For these four see `AddSetting`. */
  templateType?: string
  styleAdd?: boolean
  bottomButtonLayout?: boolean
  endsAtSave?: boolean
  /** "add", "list" or "dashboard". */
  defaultTab?: string
  handleFormSaveAfter?: (answer: BusinessSaveResult) => void
  /** For the detail that replaces the form. */
  handleDetailSaveAfter?: (saved: BusinessSaveResult | BusinessRecord) => void
  /** Closes the host: with a result once a record was saved, with nothing otherwise. */
  cancel?: (result?: { refresh: '1' }) => void
}
