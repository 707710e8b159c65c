import type { FormMode, FormWidget } from '../core/types'
import type { RowSource } from './rows/rowSource'
import type { Field } from './types'

/** The form or the table row that contains a field, with all its values. */
export interface FieldScope {
  readonly models: Record<string, unknown>
  /** The widgets by `key`: all fields of the form, or all columns of the table. */
  readonly fieldsMap: Record<string, FormWidget>
  /**
   * Each form and each table has its own event bus channels. The names of these channels end with this key.
   */
  readonly containerKey: string
  /**
   * Usually the mode of the form. Always "query" in a locked table. Always "add" in the form for editing a
   * single row (`rows/rowForm.ts`).
   */
  readonly addorquery: FormMode
  readonly row?: RowSource & {
    readonly table: Field
    /** The values that the row had from the start, without default values (see `wasGiven`). */
    readonly givenValues: Readonly<Record<string, unknown>>
    /**
     * The current position of the row. It changes when rows are moved. In the form for editing a single row,
     * it is -1.
     */
    readonly index: number
  }
  /**
   * Says what has caused the latest change of each field (see `Causes`). The keys are the names (`model`) of
   * the fields. An entry is deleted when its field reacts to the change.
   */
  readonly causesOfLatestChange: Map<string, Causes>
  /** Writes a value. The value is sent through the event bus channel for changes. */
  write(model: string, value: unknown): void
}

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
