import type { BusinessRecord } from '../types/record'

/** The menu that a pressed button belongs to. */
export interface MenuTarget {
  /** The record type: the `instantRoute` of the menu. */
  readonly route: string
  readonly menuId: string
  readonly menuName: string
  /** The parent record, if the list shows the child records of one record. */
  readonly parentBusinessId?: string
  /**
   * If set, the add forms that are opened from here have their buttons at the end of the form instead of in a
   * footer.
   */
  readonly bottomButtonLayout?: boolean
  /** Called when an action has changed something. The view then reloads the parts that show it. */
  after?(outcome: Outcome): void
}

export type Outcome =
  | 'flowStarted'
  | 'flowAborted'
  | 'taskCreated'
  | 'approvalCreated'
  /** The user has returned from the shell's chat about the record. */
  | 'chatVisited'
  /** The user has returned from the shell's task detail, where anything about a task may have changed. */
  | 'taskVisited'
  /**
   * The user has returned from the record's data view or guide, where the record can be edited and child
   * records can be added.
   */
  | 'viewVisited'
  /** A comment, summary, notice, report or dispatch has been added. */
  | 'feedbackAdded'
  | 'childAdded'
  /** A child record has been added in the flow-steps component. */
  | 'flowStepAdded'
  | 'published'
  | 'reminded'
  /** A component that an administrator has configured has changed data. Everything must be reloaded. */
  | 'componentChanged'

/**
 * The record that a button acts on. Its `place` is "detail" on the record's own page, and "row" if it is one
 * of several records, as in a list or on a style page.
 */
export interface RecordTarget extends MenuTarget {
  readonly place: 'detail' | 'row'
  /** Actions read this property again at every step. So it may be a getter that returns the latest record. */
  readonly record: BusinessRecord
  /** Loads the record again from the server. */
  reload(): unknown
}

/**
 * Returns the id of the record's own menu. A list may contain records of another menu, so the record's
 * `menuId` is used there. On a detail page, the target already has the right menu.
 */
export const recordMenuId = ({ place, menuId, record }: RecordTarget) =>
  (place === 'row' && record.menuId) || menuId
