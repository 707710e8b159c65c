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
   * For add forms that a button of this view opens. If set, the buttons of the form are at its end. Otherwise
   * they are in a footer.
   */
  readonly bottomButtonLayout?: boolean
  /**
   * Called when an action has changed something. The view then reloads the parts that show the changed data.
   */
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
  /** A child record has been added in the component that shows the steps of the record's flow. */
  | 'flowStepAdded'
  | 'published'
  | 'reminded'
  /** A component that an administrator has configured has changed data. Everything must be reloaded. */
  | 'componentChanged'

/**
 * The record that a button acts on. `place` is "detail" on the record's own page. It is "row" if the record
 * is one of several, as in a list or on a style page.
 */
export interface RecordTarget extends MenuTarget {
  readonly place: 'detail' | 'row'
  /**
   * Actions read this property again at every step, so that they can use the latest record. It may be a
   * getter.
   */
  readonly record: BusinessRecord
  /** Loads the record again from the server. */
  reload(): unknown
}

/**
 * Returns the id of the record's own menu. A list may also contain records of other menus, so in a list the
 * `menuId` of the record is used. On a detail page, the `menuId` of the target is already right.
 */
export const recordMenuId = ({ place, menuId, record }: RecordTarget) =>
  (place === 'row' && record.menuId) || menuId
