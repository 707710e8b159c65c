/**
 * What has led to a change: widgets, plugins (calculations and requests that an administrator has
 * configured), and the time of the request (see `valueTimes.ts`). A plugin that is already in the list does
 * not run again. This prevents endless loops.
 */
export type Causes = readonly object[]

/** What a field type learns about a change of its value (see `onValueChange`). */
export interface ValueChange {
  /**
   * The previous value. If only something inside the value has changed, this is the same object as the new
   * value.
   */
  before: unknown
  /**
   * If you write another field because of this change, pass these causes on to `setAssignRelationData`, and
   * add your widget. This prevents endless loops.
   */
  causes: Causes
  /**
   * True if the user has cancelled the editing of a table row ("取消"). Do not fill other cells then, because their
   * earlier values are restored, too.
   */
  isUndone: boolean
  /**
   * True if the value has not changed, but the field must send its requests again. Example: the user copies a
   * row that is still waiting for a response. The copy must then send the same request.
   */
  mustRepeatRequests?: boolean
}
