import { isBlank } from '../../core/rules'
import type { LiveField } from '../liveTypes'
import { copyValueTimes } from '../valueTimes'
import type { LiveRow } from './liveRow'

/**
 * Returns true for a link that must not occur twice in the table. A link that the user cannot change may occur twice.
 * Otherwise an order line could not be split.
 */
function mustBeUnique({ widget, value, canEdit }: LiveField) {
  const { validatorRepeatCheck, isHide } = widget.options
  return validatorRepeatCheck && !isHide && canEdit && !isBlank(value)
}

/** Call it after a row was copied. So far, the copy only has the same values as the original. */
export function completeCopy(original: LiveRow, copy: LiveRow): void {
  // Clears unique links, with everything that they have filled. Otherwise a worker could be paid twice because the user
  // forgot to choose another one.
  const cleared = copy.cells.filter(mustBeUnique)
  for (const cell of cleared) cell.fill('')

  for (const [at, source] of original.cells.entries()) {
    const cell = copy.cells[at]
    if (!cell || cleared.includes(cell)) continue
    // A number that the user has entered must be within its limits in the copy, too.
    if (source.isEnteredByUser) cell.markAsEnteredByUser()
    // The original is still waiting for a response that fills other cells. So the copy sends the same request. The
    // response must not replace newer values, so the copy must know how new its values are.
    if (source.isAwaiting) {
      copyValueTimes(source.scope, cell.scope)
      cell.writeAndRepeatRequests(copy.data[cell.widget.model])
    }
  }
}
