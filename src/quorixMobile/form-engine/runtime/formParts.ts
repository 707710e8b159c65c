import { onScopeDispose, ref, shallowRef } from 'vue'
import { randomKey } from '../core/definition'
import { isReachable } from '../core/visibility'
import { createFollowUpRequests } from './followUpRequests'
import { listenToWidgets } from './formChannels'
import { createFormDisplay } from './formDisplay'
import { createFormFields } from './formFields'
import { createFormRequests } from './formRequests'
import { createFormScripts } from './formScripts'
import type { FormShell } from './formShell'
import { createFormState } from './formState'
import type { FormProps, SettledProps } from './formTypes'
import { createFormValues } from './formValues'
import type { LiveForm } from './liveTypes'
import { createPendingWork } from './pendingWork'
import { createShowField } from './showField'
import type { Field } from './types'

/**
 * Creates the parts of a form. They need the form object, but it is created from them. So each part gets the function
 * `form`, which returns the form object later.
 */
export function createFormParts(props: FormProps & SettledProps, shell: FormShell, form: () => LiveForm) {
  const state = createFormState(props)
  const valuesAndTexts = createFormValues(state, (place) => isReachable(place, form()))
  const scripts = createFormScripts(state, form)
  const channels = listenToWidgets(state, scripts, form, shell.emit)
  const pending = createPendingWork()
  let isAlive = true
  onScopeDispose(() => (isAlive = false))

  /** Called after each change of a field. */
  function noteChange(model: string, isInPlace: boolean) {
    valuesAndTexts.removeOutdatedText(model, isInPlace)
    channels.announce(model)
  }

  return {
    props,
    shell,
    state,
    valuesAndTexts,
    scripts,
    channels,
    pending,
    display: createFormDisplay(state),
    fields: createFormFields(state, form, noteChange),
    showField: createShowField(state.index.placed, form, shell.root),
    /** The requests for default values. A save waits for them. */
    presetRequests: createFollowUpRequests({ waitFor: pending.waitFor, isAlive: () => isAlive }),
    requests: createFormRequests(state, scripts, pending.waitFor),
    /** These members of the form object are explained in `Form` and `LiveForm`. */
    status: {
      formShow: ref(false),
      formKey: ref(randomKey()),
      formStyleKey: randomKey(),
      isTouched: ref(false),
      isSubmitting: ref(false),
      typedField: shallowRef<Field>(),
    },
  }
}

export type FormParts = ReturnType<typeof createFormParts>
