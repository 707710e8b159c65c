// On the desktop, the user can edit a table row ("修改") and cancel that ("取消"). The row then gets its earlier values again.
// Responses to requests that were sent during the editing must not change them.
import { valueTimesIn } from './valueTimes'

/** For each row: the latest editing. */
const editings = new WeakMap<object, { isCancelled: boolean }>()

/**
 * Call it when the user starts to edit a row. If the user cancels, call the returned function. It also restores how new the
 * values are (see `valueTimes.ts`).
 */
export function rememberTimesForUndo(scope: object): () => void {
  const times = valueTimesIn(scope)
  const earlier = new Map(times)
  const editing = { isCancelled: false }
  editings.set(scope, editing)
  return () => {
    editing.isCancelled = true
    editings.delete(scope)
    // Changes the map itself, because the fillers of pending requests use it.
    times.clear()
    for (const [model, moment] of earlier) times.set(model, moment)
  }
}

/**
 * Call it when a request is sent. The returned function returns true if the user was editing the row at that time, and has
 * cancelled the editing since.
 */
export function createCancelledCheck(scope: object): () => boolean {
  const editing = editings.get(scope)
  return () => !!editing?.isCancelled
}
