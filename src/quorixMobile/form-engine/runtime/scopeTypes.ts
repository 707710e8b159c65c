import type { FormMode, FormWidget } from '../core/types'
import type { Causes } from './changeTypes'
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
