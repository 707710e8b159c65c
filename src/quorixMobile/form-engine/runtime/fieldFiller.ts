// Writes the response to a request into fields, but never replaces what the user has entered since the request was sent.
// Read `valueTimes.ts` first: it explains the times of values.
import { ownValue } from '@/common/ownNames'
import { isBlank } from '../core/rules'
import { causesAt, timeOfResults } from './requestTimes'
import { createCancelledCheck } from './rows/rowUndo'
import type { Causes, Field } from './types'
import { entryTimesIn, valueTimesIn } from './valueTimes'

/**
 * Creates the functions with which a response or a calculation fills other fields of the same form or row.
 * Call it when the request is sent, not when the response arrives. Otherwise the response would overwrite
 * what the user has entered in between.
 * `earlier` are the causes of the request.
 */
export function createScopeFiller(
  field: Pick<Field, 'form' | 'scope' | 'isAlive' | 'setAssignRelationData'>,
  earlier: Causes = [],
  moment = timeOfResults(earlier),
) {
  const { form, scope } = field
  const times = valueTimesIn(scope)
  const enteredAt = entryTimesIn(scope)
  const causes = causesAt(moment, earlier)
  const isCancelled = createCancelledCheck(scope)
  const filled = new Set<string>()

  /** Returns false if the field has a newer value, which the response must not overwrite. */
  function mayFill(model: string) {
    const isNewer = (times.get(model) ?? 0) > moment
    if (!field.isAlive || isCancelled() || isNewer) return false
    // A value that the user has entered also stays if it has the same time as the request. This happens in a
    // copied row: the requests of the original row are sent again, with their old times.
    if (enteredAt.get(model) === moment) return false
    const isImported = !scope.row && form.isImported && !isBlank(ownValue(form.formValue, model))
    if (!isImported) return true
    // A value that was copied from another record stays until the user's first input. Only requests that were
    // sent after this input can replace it. (Without any input, `firstInputAt` is Infinity.)
    const firstInputAt = Math.min(...enteredAt.values())
    return moment >= firstInputAt
  }

  /** Writes a value from the response, unless the field has a newer value. */
  function fill(model: string, value: unknown) {
    if (!mayFill(model)) return
    filled.add(model)
    times.set(model, moment)
    field.setAssignRelationData(model, value, causes)
  }

  return {
    /** The time that each value gets when it is written (see `valueTimes.ts`). */
    moment,
    /**
     * Pass these causes on if the response leads to further changes. They contain the time of the request, so
     * that these changes do not overwrite newer values.
     */
    causes,
    mayFill,
    fill,
    /**
     * Returns true if `fill` has written into the field, and neither the user nor another response has changed it since. A
     * script may have changed the value, for example its format.
     */
    hasFilled: (model: string) => filled.has(model) && times.get(model) === moment,
    /**
     * Clears a field for which the response contains no value. Otherwise the field could still show a value of
     * the previously selected person or record.
     * A value that the user has entered stays, unless `keepsInput` is false.
     */
    empty(this: void, model: string, value: unknown, keepsInput = true) {
      const time = times.get(model)
      // Does not clear a field that the same response has just filled. Example: a linked record contains a
      // phone number, but no person. The details of the person are cleared, but the phone number must stay.
      if (time === moment) return
      const isEnteredByUser = time !== undefined && time === enteredAt.get(model)
      if (!keepsInput || !isEnteredByUser) fill(model, value)
    },
  }
}

export type FieldFiller = ReturnType<typeof createScopeFiller>
