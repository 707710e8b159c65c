// What happens when an input gets or loses the focus. When a focused input is removed from the page, the browser still
// sends these events. They are then ignored, because the field is no longer alive.
import { fieldOfReactive } from '@/common/ownNames'
import { EventBus } from '@/quorixMobile/designers-code/eventBus'
import type { LiveField } from './liveTypes'
import { runEventScript } from './reactToChange'

/** Tells the page and the script file that the user has left the field. They only learn this about fields outside tables. */
function announce(channel: 'on-blur-' | 'on-blur-change-', { scope, widget: { model } }: LiveField) {
  const value = fieldOfReactive(scope.models, model)
  if (!scope.row) EventBus.publish(channel + scope.containerKey, value, model)
}

export function onInputFocus(field: LiveField): void {
  if (!field.scope.row) runEventScript(field, 'onFocus')
}

export function onInputBlur(field: LiveField): void {
  const { form, scope, check } = field
  if (!field.isAlive) return
  if (form.typedField === field) form.typedField = undefined
  announce('on-blur-', field)
  // On the phone, the rules for "blur" usually wait until the form is saved. The rules for "change" run here, too.
  // Otherwise the user would only see during the save that a required field was left empty, or that an SMS code is wrong.
  if (form.platform === 'pc') check.runOnBlur()
  else check.runOnChange()
  if (!scope.row) runEventScript(field, 'onBlur')
}

/** Call it when a text input loses the focus and its text has changed. */
export function onInputBlurChange(field: LiveField): void {
  if (!field.isAlive) return
  announce('on-blur-change-', field)
  field.links.handelPlugin([])
  field.scope.validator.runOthers(field)
}
