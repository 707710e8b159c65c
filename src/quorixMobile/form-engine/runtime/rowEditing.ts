// In a table row, the user can tap "修改" (edit), change values, and then tap "取消" (cancel). The row must then look as
// if the user had never edited it. But values that were requested before the editing must not be lost.
// `valueTimes.ts` explains the times (`moment`).

interface RowEditing {
  startedAt: number
  /**
   * The time of each value in the row, without the user's edits. If the user cancels, these times are
   * restored.
   */
  timesToRestore: Map<string, number>
  /**
   * Values that were requested before the user started to edit the row, but arrived during the editing. If
   * the user cancels, the row gets these values.
   */
  lateValues: Map<string, unknown>
  /** The requests that the editing has caused. If the user cancels, their responses are ignored. */
  requests: { isCancelled: boolean }[]
}

const rowEditings = new WeakMap<object, RowEditing>()

/**
 * Call it when the user starts to edit a row. `times` contains the time of each value in the row. If the user cancels,
 * call the returned function. It restores the times, and returns the values that the caller must write into the row.
 * If the user saves the row instead, there is nothing to call: the next editing replaces this one.
 */
export function startRowEditing(scope: object, startedAt: number, times: Map<string, number>) {
  const editing: RowEditing = {
    startedAt,
    timesToRestore: new Map(times),
    lateValues: new Map(),
    requests: [],
  }
  rowEditings.set(scope, editing)
  return (): ReadonlyMap<string, unknown> => {
    if (rowEditings.get(scope) === editing) rowEditings.delete(scope)
    for (const request of editing.requests) request.isCancelled = true
    times.clear()
    for (const [model, moment] of editing.timesToRestore) times.set(model, moment)
    return editing.lateValues
  }
}

/**
 * Call it when a request is sent. If the editing of the row has caused the request, and the user cancels the editing,
 * `isCancelled` becomes true. The response must then be ignored.
 */
export function noteRequestDuringEditing(scope: object, moment: number): { readonly isCancelled: boolean } {
  const request = { isCancelled: false }
  const editing = rowEditings.get(scope)
  if (editing && moment > editing.startedAt) editing.requests.push(request)
  return request
}

/**
 * Remembers a value that arrives while the user is editing the row, but was requested before the editing. If the user
 * cancels, the row gets this value.
 */
export function rememberLateValue(
  scope: object,
  { model, value, moment }: { model: string; value: unknown; moment: number },
) {
  const editing = rowEditings.get(scope)
  if (!editing || moment > editing.startedAt) return
  const hasNewerValue = (editing.timesToRestore.get(model) ?? 0) > moment
  if (hasNewerValue) return
  editing.timesToRestore.set(model, moment)
  editing.lateValues.set(model, value)
}
