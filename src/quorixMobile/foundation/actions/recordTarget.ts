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
   * Only for the form with which the user adds a record. If true, its buttons are at the end of the form, and
   * not in a footer.
   */
  readonly bottomButtonLayout?: boolean
  /**
   * Called when an action has changed something. The view then reloads the parts that show the changed data.
   */
  reloadAfter?(outcome: Outcome): void
}

/** What an action has changed, or may have changed. */
export type Outcome =
  /** The flow of the record (its sequence of tasks) has been started or withdrawn. */
  | 'flowChanged'
  /** Tasks or approvals of the record may have been created, edited or completed. */
  | 'tasksMayHaveChanged'
  /** The user has returned from the shell's chat about the record. */
  | 'chatVisited'
  /** A comment, summary, notice, report or dispatch has been added. */
  | 'feedbackAdded'
  | 'published'
  | 'reminded'
  /** Child records may have been added, linked, edited or removed. */
  | 'childrenMayHaveChanged'
  /**
   * Anything about the record may have changed, and also other records of its list. For example, the user has returned
   * from a page where records can be edited, or has used a component that an administrator has configured.
   */
  | 'recordMayHaveChanged'

/**
 * The record that a button acts on. `place` is "detail" on the record's own page. It is "row" if the record
 * is one of several, as in a list or on a style page.
 */
export interface RecordTarget extends MenuTarget {
  readonly place: 'detail' | 'row'
  /**
   * The record. An action must read this property every time it needs the record, and must not keep a copy.
   * The view can define the property as a getter that returns the latest version.
   */
  readonly record: BusinessRecord
  /** Loads the record again from the server, but not its related data. To reload that data, call `reloadAfter`. */
  reload(): unknown
}

/**
 * Returns the id of the menu to which the record belongs. In a list, this is the `menuId` of the record,
 * because a list may contain records of several menus. On a detail page, it is the `menuId` of the target.
 */
export const recordMenuId = ({ place, menuId, record }: RecordTarget): string =>
  (place === 'row' && record.menuId) || menuId
