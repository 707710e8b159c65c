// On the desktop, the user can edit a table row ("修改") and cancel this ("取消"). The row then gets its earlier values again.
// Responses to requests that were sent during the editing must not change them.
import { toRaw } from 'vue'
import { clone, hasSameJson } from '@/common/clone'
import { UNDONE } from '../fieldLogic'
import type { LiveField, LiveScope } from '../liveTypes'
import { writeValue } from '../valueChanges'
import { valueTimesIn } from '../valueTimes'

/** For each row: the latest editing. */
const editings = new WeakMap<object, { isCancelled: boolean }>()

/**
 * Call it when a request is sent. The returned function returns true if the user was editing the row at that time, and has
 * cancelled the editing since.
 */
export function createCancelledCheck(scope: object): () => boolean {
  const editing = editings.get(scope)
  return () => !!editing?.isCancelled
}

/** Call it when the user starts to edit a row. The returned function restores the values of all cells. */
export function rememberForUndo(scope: LiveScope, cells: readonly LiveField[]): () => void {
  const values = clone(toRaw(scope.models))
  const times = valueTimesIn(scope)
  const earlierTimes = new Map(times)
  const editing = { isCancelled: false }
  editings.set(scope, editing)
  // These cells are still waiting for responses that fill other cells. Example: the user has just chosen a product, and its
  // price is missing.
  const waitingCells = cells.filter(({ isAwaiting }) => isAwaiting)

  return () => {
    editing.isCancelled = true
    editings.delete(scope)
    // Changes the map itself, because the fillers of pending requests use it.
    times.clear()
    for (const [model, moment] of earlierTimes) times.set(model, moment)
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
