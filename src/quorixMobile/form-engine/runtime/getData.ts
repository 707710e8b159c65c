// What happens when a page reads the values of a form to save them.
import type { FormError } from '../core/types'
import type { FormParts } from './formParts'
import type { LiveField, LiveForm } from './liveTypes'
import type { Field } from './types'
import { findUserMistakes } from './userMistakes'

const outermost = (field: Field): Field => (field.scope.row ? outermost(field.scope.row.table) : field)

/** Creates the function `getData` of a form (see `ScriptForm`). */
export function createGetData(parts: FormParts, form: () => LiveForm) {
  const { pending, presetRequests, scripts, fields, showField, valuesAndTexts } = parts

  /**
   * Validates the given fields for a save. If omitted, validates all fields. If a table cell is invalid, the error contains
   * the label of the column, and the `model` of the table, so that the page can scroll to it.
   */
  async function findErrors(chosen?: readonly LiveField[]): Promise<FormError[]> {
    const isSave = true
    const paths = chosen?.map(({ path }) => path)
    const failures = await fields.validator.validate(paths, isSave)
    return failures.map(({ field, message }) => ({
      field: field.widget.name ?? '',
      message,
      model: outermost(field).widget.model,
    }))
  }

  async function refuse(errors: FormError[]) {
    if (!errors[0]) return
    await showField.revealUnlessTyping(errors[0].model)
    // eslint-disable-next-line @typescript-eslint/only-throw-error -- pages and scripts parse this text
    throw JSON.stringify(errors)
  }

  function repeatFailedRequests() {
    presetRequests.retry()
    // The script file may calculate a total or require a field.
    if (form().data.config.jsUrl) pending.waitFor(scripts.scriptFile.load())
    for (const field of fields.validator.fields()) {
      field.retryFollowUpRequests()
      // Without its list of options, a field would be saved without the texts of the selected options.
      field.links.retryOptions?.()
    }
  }

  /** Rejects without waiting for pending responses if there are errors that no response can correct. */
  async function refuseUserMistakes() {
    await pending.reactionsEnded()
    if (!pending.hasRequests()) return
    const mistakes = findUserMistakes(fields.validator.fields(), form().data)
    if (mistakes.length) await refuse(await findErrors(mistakes))
  }

  /**
   * Waits for pending responses, and then validates the values. Meanwhile, the user cannot change them, because taps on
   * the form are ignored (see `busy` of `FormCard`, and `aria-busy` of the form).
   */
  async function completeAndValidate() {
    // Links whose filter uses the typed text may now be cleared (see `clearLinkIfFilterChanges`).
    form().typedField = undefined
    repeatFailedRequests()
    await refuseUserMistakes()
    await pending.settled()
    const message = presetRequests.message()
    if (message) await refuse([{ field: '表单', message, model: '' }])
    await refuse(await findErrors())
    // A validator of the form's script file may have changed a value, and other fields may follow.
    await pending.settled()
  }

  return async function getData(validate = true) {
    await (validate ? completeAndValidate() : pending.settled())
    // The uploaded files no longer count as unsaved, because the caller now saves the record that contains
    // them. This is done before the save has succeeded: the server may have saved the record although its
    // response was lost.
    form().unsavedFileIds.clear()
    return valuesAndTexts.read({ keepsNull: !validate })
  }
}
