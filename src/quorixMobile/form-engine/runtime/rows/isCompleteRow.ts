import { isBlank } from '../../core/rules'
import { isShownColumn } from '../../core/tables'
import type { LiveField } from '../liveTypes'
import type { LiveRow } from './liveRow'

/** A cell with the number 0 counts as empty, because many columns start with 0. */
const isEmpty = ({ value, choices }: LiveField) =>
  isBlank(value) || (String(value) === '0' && !choices.length)

/**
 * Returns true if the user has nothing to enter in a new row, because its default values are already right. If the row has
 * required cells, only these must be filled.
 */
export function isCompleteRow(table: LiveField, { cells }: LiveRow): boolean {
  const inputs = cells.filter((cell) => cell.canEdit && isShownColumn(table.widget, cell.widget, 'add'))
  const required = inputs.filter((cell) => cell.isRequired)
  const needed = required.length ? required : inputs
  return needed.length > 0 && !needed.some(isEmpty)
}
