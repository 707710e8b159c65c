import type { RecordTarget } from '@/quorixMobile/foundation/actions/recordTarget'
import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import type {
  BusinessRecord,
  BusinessSaveRequest,
  BusinessSaveResult,
} from '@/quorixMobile/foundation/types/record'

/**
 * The record whose button the user has pressed, on its detail page or in a list. The user can edit this
 * record and start its flow (its sequence of tasks).
 */
export interface EditableTarget extends RecordTarget {
  /**
   * On a detail page, switches to edit mode. In a row, opens the detail page in edit mode. `button` is the button
   * that the user has pressed.
   */
  edit(button: BusinessButton): void
  /**
   * Reads the form on a detail page before a flow is started. Returns a function that creates the request
   * from the newest version of the record. If the form is invalid, shows an error message and returns
   * undefined.
   * In a list, this function is missing, because a list has no form. The flow is then started with the stored
   * values.
   */
  readFlowForm?(
    button: BusinessButton,
  ): Promise<((newest: BusinessRecord) => BusinessSaveRequest) | undefined>
  /** Updates the record with the server's response to a save or to the start of a flow. */
  showSaved(answer: BusinessSaveResult): void
}
