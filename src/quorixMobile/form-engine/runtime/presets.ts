// Fills a new record with default values from the server, for example with the department of the user.
import { clone, hasSameJson } from '@/common/clone'
import { ifThere } from '@/common/http/sendOrConfirmDone'
import { isStored } from '../core/buildModel'
import type { FormWidget } from '../core/types'
import { createScopeFiller } from './fieldFiller'
import type { FollowUpRequests } from './followUpRequests'
import type { FormState } from './formState'
import { loadPresetValues } from './presetValues'
import type { Field } from './types'
import { writeValue } from './valueChanges'

/**
 * Requests the default values of a new record. They do not replace what the user enters before they arrive.
 * An existing record gets no default values, because they belong to the current user. For example, an empty
 * phone number must not be filled with the number of the user who opens the record. A search form gets none,
 * because a search starts without conditions.
 */
export function loadPresets(
  state: FormState,
  { form, scope }: Pick<Field, 'form' | 'scope'>,
  want: FollowUpRequests['want'],
): void {
  if (state.editFlag.value || state.props.designType === 'search') return
  // Writes the values, but never replaces what the user enters from now on. The form itself is their writer, and not a field,
  // because a reset replaces the fields, but must not stop the default values.
  const filler = createScopeFiller({
    form,
    scope,
    isAlive: true,
    setAssignRelationData: (model, value, causes) => writeValue(scope, model, value, causes),
  })
  /** The values that a reset of the form restores. If the form is set up again, `state` gets a new object. */
  const { resetModels } = state

  // `mayFill` returns false if the user has entered a value. But it does not notice what a script has written before the
  // user's first input, so the values are compared, too.
  const isUntouched = (model: string) =>
    filler.mayFill(model) && hasSameJson(state.models.value[model], resetModels[model])

  async function loadAndFill(widget: FormWidget) {
    // If the server refuses this request, the fields get no default values.
    const presets = (await ifThere(loadPresetValues(widget, state))) ?? {}
    // Setting up the form again also requests the default values again. This response is then no longer used.
    const wasFormSetUpAgain = state.resetModels !== resetModels
    if (wasFormSetUpAgain) return
    for (const [model, value] of Object.entries(presets)) {
      if (isUntouched(model)) filler.fill(model, clone(value))
      // From now on, a reset restores the default value, even if the user has already entered something else.
      resetModels[model] = value
    }
  }

  for (const widget of state.index.fields) {
    if (!widget.options.defValve || isStored(state.formValue, widget.model)) continue
    // A save waits for the default values, and repeats a failed request.
    want(
      {
        ask: () => loadAndFill(widget),
        // If the user has already chosen another person, a save needs neither the default nor the details for other fields.
        isStillNeeded: () => isUntouched(widget.model),
        // If the request fails several times, the record can be saved without the default values.
        giveUp: () => {},
      },
      widget,
    )
  }
}
