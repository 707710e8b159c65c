import { shallowRef } from 'vue'
import { hasSameJson } from '@/common/clone'
import { fieldOfReactive, ownValue } from '@/common/ownNames'
import { labelledValues, withChosen } from '../core/storedChoices'
import type { ChoiceOption, FormValues, FormWidget } from '../core/types'
import type { FieldPlace } from './liveTypes'

/** `path` is the path of a table cell: "<table>.<row index>.<column>". */
const valueAtPath = (values: FormValues, path: string) =>
  path.split('.').reduce<unknown>((parent, name) => Object(parent)[name], values)

/**
 * Creates the options from which the user can choose in a field. `path` is the current path of the field. Later, another
 * table row may have this path.
 */
export function createFieldChoices(widget: FormWidget, { form, scope }: FieldPlace, path: string) {
  const { model, options } = widget
  const { row } = scope
  /** The options that were loaded for this row. The other rows may offer different ones. */
  const ofRow = row && shallowRef<ChoiceOption[]>()
  const valueAtStart = scope.models[model]
  /**
   * True if the form has opened with this value at this path. A copied or new row may have the path of an earlier row, but
   * must not show that row's text.
   */
  const wasSavedHere = !row || hasSameJson(valueAtPath(form.resetModels, path), valueAtStart)
  /** The display text that was saved with the value. */
  const textAtStart = wasSavedHere ? ownValue(form.storedTexts, path) : undefined

  function offered(): ChoiceOption[] {
    if (!options.remote) return (options.options as ChoiceOption[] | undefined) ?? []
    // While the options are loading, the desktop shows those in the form definition. The phone shows none.
    const designed = form.platform === 'pc' ? widget.remoteOptions : undefined
    return ofRow?.value ?? options.remoteOptions ?? designed ?? []
  }

  return {
    /** Returns the options that the user can select. */
    current(): ChoiceOption[] {
      if (form.isTrusted) return offered()
      // Most forms that are not trusted load no options (see `mayLoadLists`), and no script adds any. So the
      // options that are already selected are added here. Otherwise the field would look empty.
      const chosen = fieldOfReactive(scope.models, model)
      return withChosen(withChosen(offered(), valueAtStart, textAtStart), chosen)
    },

    /** Returns the options that were selected when the form opened. */
    saved: () => labelledValues(valueAtStart, textAtStart),

    /** Stores the options that the server has sent. */
    replace(this: void, list: ChoiceOption[]) {
      if (ofRow) ofRow.value = list
      else options.remoteOptions = list
    },
  }
}
