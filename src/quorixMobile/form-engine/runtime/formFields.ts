import { effectScope, onScopeDispose, type EffectScope } from 'vue'
import { EventBus } from '@/quorixMobile/designers-code/eventBus'
import { isContainer } from '../core/definition'
import type { FormWidget } from '../core/types'
import { needsValidation } from '../core/visibility'
import { createField } from './field'
import type { FormState } from './formState'
import type { LiveField, LiveForm, LiveScope } from './liveTypes'
import { createValidator } from './validator'
import { forgetValueTimes } from './valueTimes'

/** Creates the fields of a form. They also work while they are not rendered. */
export function createFormFields(
  { index, models, containerKey }: FormState,
  form: () => LiveForm,
  noteChange: LiveScope['noteChange'],
) {
  const validator = createValidator()
  const fields = new Map<FormWidget, LiveField>()

  /** What all fields of the form share. */
  const scope: LiveScope = {
    get models() {
      return models.value
    },
    get addorquery() {
      return form().addorquery
    },
    fieldsMap: index.maps.fieldsMap,
    containerKey,
    validator,
    causesOfLatestChange: new Map(),
    noteChange,
    // `formChannels.ts` receives this event, stores the value in `models` and tells the page. It stops when the form is
    // closed, so that late responses cannot change the values of a save that is still waiting.
    write: (model, value) => EventBus.publish(`on-change-${containerKey}`, value, model),
  }

  /** The effect scope of all fields. When it stops, the fields end. */
  let lifetime: EffectScope | undefined
  onScopeDispose(() => {
    // The user may close the form while a save waits for a response. The save then still validates all fields. So the
    // validator must be closed before the fields end: otherwise they would leave it.
    validator.close()
    lifetime?.stop()
  })

  /**
   * Creates all fields, and ends the previous ones. The new fields do not react to the values that the form has now. So call
   * it after the values were replaced.
   */
  function createAll() {
    lifetime?.stop()
    scope.causesOfLatestChange.clear()
    forgetValueTimes(scope)
    lifetime = effectScope(true)
    lifetime.run(() =>
      index.placed.forEach((place, pagePosition) => {
        if (isContainer(place.widget)) return
        const mustBeValidated = () => needsValidation(place, form())
        fields.set(
          place.widget,
          createField(place.widget, { form: form(), scope, pagePosition, mustBeValidated }),
        )
      }),
    )
  }

  async function validateField(model: string): Promise<true> {
    const [failure] = await validator.validate([model])
    if (failure) throw new Error(failure.message)
    return true
  }

  return {
    scope,
    createAll,
    validator,
    validateField,
    validateData: async (paths: readonly string[]) =>
      !paths.length || !(await validator.validate(paths)).length,
    fieldOf: (widget: FormWidget) => fields.get(widget),
  }
}
