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
  let lifetime: EffectScope | undefined
  onScopeDispose(() => {
    // Closes the validator first. The fields then stay in it, so that a save that is still waiting can validate them.
    validator.close()
    lifetime?.stop()
  })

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
    // `formChannels.ts` receives the value and stores it.
    write: (model, value) => EventBus.publish(`on-change-${containerKey}`, value, model),
  }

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
