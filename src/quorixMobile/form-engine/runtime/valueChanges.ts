import { toRaw, watch } from 'vue'
import { fieldOfReactive } from '@/common/ownNames'
import { isSubForm } from '../core/definition'
import { isBlank } from '../core/rules'
import type { Causes, Field, FieldScope } from './types'
import { noteScriptedValue } from './valueTimes'

/**
 * Who has changed the value of a field:
 * - `user`: the user has entered the value (`set`).
 * - `form`: another field, a calculation or a response has filled it in, or the user has cancelled the editing of a
 *   table row. Only these changes have `causes`.
 * - `script`: everything else. This is usually a script, but also a call of `setData` or `fill`. A table also
 *   gets `script` if something in its rows has changed, because only the changed cell knows who did it.
 */
type ChangedBy = 'user' | 'form' | 'script'

export interface NoticedChange {
  changedBy: ChangedBy
  causes: Causes
  /** The previous value. If `isInPlace`, this is the same object as the new value. */
  before: unknown
  /** True if only something inside the value has changed. */
  isInPlace: boolean
}

/**
 * Writes a value into a field of a form or table row. If the form does this automatically, set `causes`. They
 * are stored in `scope.causesOfLatestChange` before the value is written. `watchValue` then finds them there, and removes
 * them.
 */
export function writeValue(scope: FieldScope, model: string, value: unknown, causes: Causes = []) {
  const isNew = !Object.is(toRaw(scope.models[model]), toRaw(value))
  if (isNew && causes.length) scope.causesOfLatestChange.set(model, causes)
  else if (isNew) scope.causesOfLatestChange.delete(model)
  scope.write(model, value)
}

export const isObject = (value: unknown) => typeof value === 'object' && value !== null

/**
 * Prepares a value for a comparison, so that "10.40" equals 10.4, and an empty value equals 0. Scripts often
 * change only the format of a number. This must not count as a new value.
 */
const tidied = (value: unknown) => (isBlank(value) ? 0 : isObject(value) ? value : Number(value))

/**
 * Calls `onChange` whenever the value of a field has changed, no matter who has changed it. Call this function
 * in the effect scope of the field.
 */
export function watchValue(
  field: Pick<Field, 'scope' | 'widget'>,
  onChange: (change: NoticedChange) => void,
) {
  const { scope, widget } = field
  const { model } = widget
  const stored = () => fieldOfReactive(scope.models, model)
  /** The value when `notice` last ran. At the beginning, the value with which the field was created. */
  let lastSeen = toRaw(scope.models[model])
  /** The value that was written with `updateSilently`. `onChange` is not called for it. */
  let silentValue: object | undefined
  /** The value that the user has just entered. Undefined again after `notice` has seen it. */
  let entered: { value: unknown } | undefined

  function whoHasChanged(value: unknown, causes: Causes): ChangedBy {
    if (causes.length) return 'form'
    return entered && Object.is(entered.value, toRaw(value)) ? 'user' : 'script'
  }

  function notice(value: unknown, before: unknown) {
    const isInPlace = Object.is(value, before)
    lastSeen = toRaw(value)
    const isSilent = silentValue && silentValue === lastSeen
    silentValue = undefined
    // Because of `deep`, Vue also reports a text that was changed and is now the same again.
    const isUnchanged = isInPlace && !isObject(value)
    if (isSilent || isUnchanged) return

    const causes = scope.causesOfLatestChange.get(model) ?? []
    const changedBy = whoHasChanged(value, causes)
    // These notes are only about this change. The next one must not find them.
    scope.causesOfLatestChange.delete(model)
    entered = undefined

    const isNewValue = !isInPlace && tidied(value) !== tidied(before)
    if (changedBy === 'script' && isNewValue) noteScriptedValue(field)
    onChange({ changedBy, causes, before, isInPlace })
  }

  // Each field watches only its own value. So typing is as fast in a form with 500 fields as in one with 5.
  // For the same reason, a table watches only its list of rows, and the cells report their changes to the
  // table.
  watch(stored, notice, { deep: isSubForm(widget) ? 1 : true })

  return {
    /** Call it after the user has entered a value. `changedBy` of this change is then `user`, not `script`. */
    markAsUsersChange: () => void (entered = { value: toRaw(stored()) }),
    /** Call it after a change deep inside the value, which the watcher does not notice. */
    noteInnerChange: () => notice(stored(), stored()),
    /** Writes a value that differs from the previous one only in a detail. `onChange` is not called for it. */
    updateSilently(value: object) {
      const current = toRaw(stored())
      const hasUnnoticedChange = !Object.is(current, lastSeen) && current !== silentValue
      // If the current value is a change that was not noticed yet, `onChange` must be called for the new value.
      // Otherwise this change would be missed.
      if (!hasUnnoticedChange) silentValue = toRaw(value)
      scope.models[model] = value
    },
  }
}
