import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import type {
  BusinessRecord,
  BusinessSaveRequest,
  BusinessSaveResult,
} from '@/quorixMobile/foundation/types/record'

/** The menu whose buttons are pressed. */
export interface MenuTarget {
  /** The record type. */
  readonly route: string
  readonly menuId: string
  readonly menuName: string
  /** The record under which a list stands. */
  readonly parentBusinessId?: string
  /** The add forms that it opens keep their buttons at the end of the form, not in a footer. */
  readonly bottomButtonLayout?: boolean
  /** Hears what an action has brought about, and reloads what shows it. */
  after?(outcome: Outcome): void
}

export type Outcome =
  | 'flowStarted'
  | 'flowAborted'
  | 'taskCreated'
  | 'approvalCreated'
  /** A comment, summary, notice, report or dispatch. */
  | 'feedbackAdded'
  | 'childAdded'
  /** A child record, added from the flow-steps component. */
  | 'flowStepAdded'
  | 'published'
  | 'reminded'
  /** A configured component has changed data: load everything again. */
  | 'componentChanged'

/** The record that a button acts on: the detail's, or a row of the list. */
export interface RecordTarget extends MenuTarget {
  readonly place: 'detail' | 'row'
  /** Read anew at every step of an action, so a getter may stand here. */
  readonly record: BusinessRecord
  /** The detail turns to edit mode; a row opens the detail in edit mode. */
  edit(): void
  /**
   * The request that starts the flow with what the form holds; nothing when the form is invalid and has said so.
   * A target without a form leaves this out, and the stored values are sent.
   */
  flowRequest?(button: BusinessButton): Promise<BusinessSaveRequest | undefined>
  /** Takes over the answer of a started flow. */
  take(answer: BusinessSaveResult): void
  /** Reads the record again. */
  reload(): unknown
}

/** A list may hold the records of another menu; a detail has settled its menu already. */
export const ownMenuId = ({ place, menuId, record }: RecordTarget) =>
  (place === 'row' && record.menuId) || menuId
