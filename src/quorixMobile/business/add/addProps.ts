import type {
  BusinessRecord,
  BusinessSaveResult,
  ChildRecordRow,
} from '@/quorixMobile/foundation/types/record'

/**
 * The item from which the new record is created, for example another record. `dataSource` is the type of this
 * item. All other keys of this object are also sent to the server.
 */
export interface RecordLink {
  businessId?: string
  dataSource?: string
}

/**
 * The add form loads its menu only once. To show the form of another menu, the component must be created
 * again.
 */
export interface AddProps {
  menuId?: string
  /**
   * The id of the parent record. The form is filled with values of the parent record. The user cannot change
   * the filled fields.
   */
  parentBusinessId?: string
  parentMenuId?: string
  /** The form starts with values that the server takes from this item. */
  assembleParams?: RecordLink
  /** The new record is linked to this item. */
  sourceParams?: RecordLink
  targetId?: string
  /** The identity of the person for whom the record is written. */
  identityId?: string
  /** The child records with which the form starts. */
  defChildList?: ChildRecordRow[]
  /** `AddSetting` explains this property and the next three. */
  templateType?: string
  styleAdd?: boolean
  bottomButtonLayout?: boolean
  endsAtSave?: boolean
  /** The tab that is opened first: "add", "list" or "dashboard". */
  defaultTab?: string
  /**
   * Called after the new record has been saved. In a form with tabs, it is only called after a normal save,
   * and not after the start of a flow or an approval.
   */
  handleFormSaveAfter?: (answer: BusinessSaveResult) => void
  /**
   * After a save, the form may be replaced with the detail of the new record. This function is called when
   * the user saves an edit there, or changes the record with another action.
   */
  handleDetailSaveAfter?: (saved: BusinessSaveResult | BusinessRecord) => void
  /**
   * Closes the page or popup that contains the form. The function gets a result after a save, and when the
   * user leaves the detail page of the new record. It gets no result when the user leaves the form.
   */
  cancel?: (result?: { refresh: '1' }) => void
}
