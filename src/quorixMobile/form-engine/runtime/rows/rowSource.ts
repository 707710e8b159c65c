import { toRaw } from 'vue'
import { ownValue } from '@/common/ownNames'
import type { Row } from '../../core/rows'
import type { LiveField } from '../liveTypes'

/**
 * Where a table row comes from. Linked records and requests fill a row automatically when it is added. The origin decides
 * which of its values stay then.
 */
export type RowOrigin =
  /** The row was added to the open form. Its default values are replaced. All other values stay. */
  | 'new'
  /**
   * The page has opened the form with this row. Only empty cells are filled, with one exception: totals of other records are
   * replaced, because they may be outdated.
   */
  | 'given'
  /** The user has imported the row from a spreadsheet. Only empty cells are filled. */
  | 'spreadsheet'
  /** The row is a copy, or contains what the user has entered earlier. Nothing is filled, not even empty cells. */
  | 'enteredEarlier'

export interface RowSource {
  readonly origin: RowOrigin
  /** True if the row was loaded with an existing record, whatever its origin is. */
  readonly isStored?: boolean
}

/** Returns where the rows come from with which the form opens. */
export function sourceAtStart(table: LiveField): RowSource {
  const { form, widget } = table
  const isGivenByPage = !!ownValue(form.formValue, widget.model)
  return {
    origin: form.isImported || form.isRestored ? 'enteredEarlier' : isGivenByPage ? 'given' : 'new',
    isStored: table.wasSavedBefore,
  }
}

/**
 * The rows that the user has added to an open form, also from a spreadsheet, and copies of these rows. If the user then links a
 * record that fills the table, these rows stay, and all others are replaced.
 */
const addedRows = new WeakSet<Row>()

export const isAddedByUser = (row: Row) => addedRows.has(toRaw(row))

export const markAsAddedByUser = (row: Row) => void addedRows.add(toRaw(row))
