import { clone } from '@/common/clone'
import { isRecord } from '@/common/json'
import type { Row } from './rows'

/**
 * Returns true if a save must delete the record of a row that the user has removed from an inner table. Returns false if
 * this record belongs to something else, for example to an order whose lines fill a delivery note.
 * `rowsAtStart` is the value of the table when the form was opened. `ownsRowsAtStart` is false if these rows belong to
 * something else. Example: a new delivery note opens with the lines of an order.
 */
export function mustDeleteRecord(
  { businessId, associationId }: Row,
  rowsAtStart: unknown,
  ownsRowsAtStart: boolean,
): boolean {
  // The row was never saved, so it has no record.
  if (!businessId) return false
  const wasThereAtStart =
    Array.isArray(rowsAtStart) &&
    rowsAtStart.some((other) => isRecord(other) && other.businessId === businessId)
  if (wasThereAtStart) return ownsRowsAtStart
  // The row was added to the open form. If the user has linked an order, its lines have two equal ids (see `Row`). If a
  // script has loaded the rows of this form, they have no `associationId`.
  return businessId !== associationId
}

/** Marks a row as deleted. It stays in the list, so that the server deletes its record when the form is saved. */
export const markDeleted = (rows: readonly Row[], row: Row): Row[] =>
  rows.map((other) => (other === row ? { ...clone(row), delFlag: '1' } : other))
