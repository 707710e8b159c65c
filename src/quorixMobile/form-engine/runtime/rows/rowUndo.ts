import { toRaw } from 'vue'
import { clone, hasSameJson } from '@/common/clone'
import { rememberTimesForUndo } from '../cancelledEditing'
import { UNDONE } from '../fieldLogic'
import type { LiveField, LiveScope } from '../liveTypes'
import { writeValue } from '../valueChanges'

/**
 * On the desktop, the user can edit a table row ("修改") and cancel this ("取消"). Call this function before the editing starts.
 * It returns a function that restores the values of all cells.
 */
export function rememberForUndo(scope: LiveScope, cells: readonly LiveField[]): () => void {
  const values = clone(toRaw(scope.models))
  const restoreTimes = rememberTimesForUndo(scope)
  // These cells are still waiting for responses that fill other cells. Example: the user has just chosen a product, and its
  // price is missing.
  const waitingCells = cells.filter(({ isAwaiting }) => isAwaiting)

  return () => {
    // From now on, responses to requests that were sent during the editing are ignored.
    restoreTimes()
    for (const cell of cells) {
      const { model } = cell.widget
      const value = clone(values[model])
      // Sends the request for the price again, because the price is also missing in the restored values.
      if (waitingCells.includes(cell)) cell.writeAndRepeatRequests(value)
      // `UNDONE` prevents the restored value from filling other cells. These are restored, too.
      else if (!hasSameJson(scope.models[model], value)) writeValue(scope, model, value, [UNDONE])
    }
  }
}
