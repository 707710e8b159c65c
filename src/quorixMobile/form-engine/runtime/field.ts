import { onScopeDispose, shallowRef } from 'vue'
import { EventBus } from '@/quorixMobile/designers-code/eventBus'
import { isSubForm } from '../core/definition'
import { hasTopLabelsOnMobile } from '../core/layout'
import type { FormWidget } from '../core/types'
import { arrayValueTypes } from '../core/values'
import { createFieldChoices } from './fieldChoices'
import { linkField, type FieldLinks } from './fieldLinks'
import { createFieldLogic } from './fieldLogic'
import { createFieldValidation } from './fieldValidation'
import { createFieldValue } from './fieldValue'
import { onInputBlur, onInputBlurChange, onInputFocus } from './inputEvents'
import type { FieldPlace, LiveField } from './liveTypes'
import { isLockedIgnoringDisabled } from './lockedFields'
import { createLiveTable, type LiveTable } from './rows/liveTable'
import { writeValue } from './valueChanges'

/**
 * Creates the object for one form field or table cell. Its members are explained in `Field` and `LiveField`.
 * The field ends together with the effect scope in which it was created.
 */
export function createField(widget: FormWidget, place: FieldPlace): LiveField {
  const { form, scope, pagePosition } = place
  const { model, options, type } = widget
  const { row } = scope
  const path = () => (row ? `${row.table.path}.${row.index}.${model}` : model)
  const isAlive = shallowRef(true)
  let component: object | undefined

  // Passes the current path, although a table row can move later: the display text of the value was saved under this path.
  const choices = createFieldChoices(widget, place, path())
  const validation = createFieldValidation(widget, place, () => field)
  const { check, followUpRequests } = validation
  // Some field types have additional code (`loadLogic`). Example: a linked record fills other fields.
  const codeOfLogic = form.logicOf(type)
  const logic = codeOfLogic && createFieldLogic(codeOfLogic)
  const fieldValue = createFieldValue(widget, place, logic, () => field)
  /** These parts need the finished field, so they are created at the end. */
  const late = {} as { links: FieldLinks; table?: LiveTable }

  const field: LiveField = {
    form,
    scope,
    widget,
    pagePosition,
    get name() {
      return widget.name ?? ''
    },
    get options() {
      return widget.options
    },
    get path() {
      return path()
    },
    get isTop() {
      return hasTopLabelsOnMobile(form.data.config)
    },
    get isAlive() {
      return isAlive.value
    },
    get wasEnteredEarlier() {
      return row ? row.origin === 'enteredEarlier' : !!form.isRestored
    },
    get wasSavedBefore() {
      return row ? !!row.isStored : form.editFlag
    },

    // The value
    get value() {
      const value = fieldValue.stored()
      return arrayValueTypes.has(type) && !Array.isArray(value) ? [] : value
    },
    set: fieldValue.set,
    fill: fieldValue.fill,
    updateSilently: fieldValue.updateSilently,
    writeAndRepeatRequests: fieldValue.writeAndRepeatRequests,
    get isEnteredByUser() {
      return fieldValue.isEnteredByUser()
    },
    markAsEnteredByUser: fieldValue.markAsEnteredByUser,
    noteInnerChange: fieldValue.noteInnerChange,
    onValueChange: (listener) => logic?.listen(listener),

    // What the user can see and do
    get addorquery() {
      return options.isShowText ? 'query' : scope.addorquery
    },
    get isEditing() {
      return field.addorquery === 'add'
    },
    get canEdit() {
      return field.isEditing && !field.itemDisabled
    },
    get itemDisabled() {
      return !!options.disabled || field.itemBusDisabled
    },
    get itemBusDisabled() {
      return isLockedIgnoringDisabled(field)
    },
    get choices() {
      return choices.current()
    },
    get savedChoices() {
      return choices.saved()
    },
    setRemoteOptions: choices.replace,
    inputFocus: () => onInputFocus(field),
    inputBlur: () => onInputBlur(field),
    inputBlurChange: () => onInputBlurChange(field),
    click() {
      // `formChannels.ts` receives this event and runs the action.
      if (options.clickType) EventBus.publish(`button-click-${scope.containerKey}`, model, options.clickType)
    },

    // Validation
    check,
    get isRequired() {
      return validation.isRequired()
    },
    get isUploading() {
      return validation.isUploading()
    },
    refuseSaveUntil: validation.refuseSaveUntil,
    holdSave: (upload, message) => form.waitFor(validation.refuseSaveUntil(upload, message)),

    // Links to other fields
    get links() {
      return late.links
    },
    setAssignRelationData: (target, value, causes = []) => writeValue(scope, String(target), value, causes),
    setFollowUpRequest: (request, topic) => followUpRequests.want(request, topic),
    retryFollowUpRequests: () => followUpRequests.retry(),
    get isAwaiting() {
      return followUpRequests.isOpen()
    },

    // The parts that some fields have
    get table() {
      return late.table
    },
    get logic() {
      return logic?.state.value
    },
    get component() {
      return component
    },
    setComponent: (mounted) => void (component = mounted ?? undefined),
  }

  const leaveValidator = scope.validator.join(field)
  onScopeDispose(() => {
    isAlive.value = false
    const isFormStillOpen = leaveValidator()
    // If the form was closed during a save, the save must still fail if responses are missing. So it needs these requests.
    if (isFormStillOpen) followUpRequests.forgetAll()
  })
  late.links = linkField(field)
  if (isSubForm(widget)) late.table = createLiveTable(field, place, createField)
  logic?.start(field)
  return field
}
