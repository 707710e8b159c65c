import { fieldOfReactive } from '@/common/ownNames'
import { isTextField } from '../core/definition'
import type { LiveField } from './liveTypes'
import { isObject, writeValue } from './valueChanges'
import { protectFromOlderResponses } from './valueTimes'

/** Stores what the user has entered into a field. */
export function enterValue(field: LiveField, value: unknown): void {
  const { form, scope, widget } = field
  const { model } = widget
  const stored = () => fieldOfReactive(scope.models, model)
  const before = stored()

  // Scripts run as soon as the value is written. So everything that they may ask for must be noted before.
  if (!Object.is(value, before)) form.isTouched = true
  if (isTextField(widget)) form.typedField = field
  protectFromOlderResponses(field)

  // The same object is written again, too, because something inside it may have changed.
  if (isObject(value)) return writeValue(scope, model, value)
  if (Object.is(value, before)) return
  writeValue(scope, model, value)

  // If a script has rejected the text, the old value is stored again, but the input still shows the text. Vue only updates
  // the input if the value changes. So the text is stored now, and the old value again in the next update. `writeValue` would
  // pass the text to the script again, so it is not used here.
  const isRejected = Object.is(stored(), before)
  if (!isRejected) return
  scope.models[model] = value
  form.afterUpdate(() => field.isAlive && writeValue(scope, model, before))
}
