import { onMounted, watch } from 'vue'
import { randomKey } from '../core/definition'
import { withoutVerdictRule } from '../core/pluginResponses'
import { createFormObject } from './formObject'
import { createFormParts } from './formParts'
import { buildRules } from './formRules'
import type { FormShell } from './formShell'
import { useFormStyles } from './formStyles'
import type { FormProps, SettledProps } from './formTypes'
import { createGetData } from './getData'
import type { LiveForm } from './liveTypes'
import { loadPresets } from './presets'
import { createSubmitToServer } from './submit'

/** Creates a form and opens it. The form ends together with the component that calls this function. */
export function createForm(props: FormProps & SettledProps, shell: FormShell): LiveForm {
  const self = () => form
  const parts = createFormParts(props, shell, self)
  // The values of the fields are in `state.models`. `valuesAndTexts` reads and writes them for the page and for scripts.
  const { state, status, valuesAndTexts, display, scripts, fields } = parts

  /**
   * Prepares the values and the rules with which the form opens, and requests its default values. Call it before
   * `fields.createAll`: new fields may load values from a linked record. These must replace the default values, and a value
   * only replaces those that were requested earlier.
   */
  function setUp() {
    state.setUpValues()
    display.setUpVisibility()
    state.rules = buildRules(state.index.fields, form, scripts.scriptFile.load)
    if (form.isTrusted) loadPresets(state, { form, scope: fields.scope }, parts.presetRequests.want)
  }

  /**
   * Restores the values with which the form was opened. A list filter may have opened with the conditions of the last
   * search. It is reset to its default values instead (`toDefaults`).
   */
  function reset(toDefaults = false) {
    state.replaceValues(toDefaults ? state.defModels : state.resetModels)
    // The server may have rejected a value. The reset has replaced this value, so the server's message is
    // removed, too.
    for (const [key, rules] of Object.entries(state.rules)) state.rules[key] = withoutVerdictRule(rules)
    // The display texts from `setShowData` belong to the old values.
    valuesAndTexts.removeGivenTexts()
    // The value of an evaluation field decides whether a section of the form is visible.
    display.showEvaluatedSections()
    status.isTouched.value = false
    // Calls that still wait for the script file to load were made for the old values.
    scripts.scriptFile.cancelWaitingCalls()
    fields.createAll()
    // Vue then also creates all widgets again.
    status.formKey.value = randomKey()
  }

  function refresh() {
    setUp()
    reset()
  }

  /**
   * Takes the focus from the text field in which the user is typing. Only then is its text complete: an input method, for
   * example for Chinese, may hold letters that are not in the field yet.
   */
  function commitTyped() {
    const { activeElement } = document
    const isTextField = activeElement?.matches('input, textarea, [contenteditable]')
    if (isTextField && activeElement instanceof HTMLElement) activeElement.blur()
    status.typedField.value = undefined
  }

  const form = createFormObject(parts, {
    getData: createGetData(parts, self),
    submitForm: createSubmitToServer(self, status.isSubmitting),
    reset,
    refresh,
    commitTyped,
  })

  setUp()
  fields.createAll()

  // Removes the messages when the form becomes read-only, because the user can no longer correct anything.
  watch(
    () => props.addorquery,
    () => form.validator.clear(),
  )

  useFormStyles(form)

  // Renders the form only when the code of all its widgets has loaded. So all widgets appear together, in
  // page order, and the layout does not jump.
  const types = [...state.index.fields, ...state.index.columns].map(({ type }) => type)
  const loading = shell.loadWidgets(types)
  if (loading) void loading.then(() => (status.formShow.value = true))
  else status.formShow.value = true

  function onRendered() {
    scripts.scriptFile.callStartFunction(form.models, form)
    form.eventFunction.mounted?.()
  }

  onMounted(() => {
    void parts.requests.dataSources.loadDataSource()
    void scripts.scriptFile.load()
    if (form.formShow) onRendered()
    else watch(status.formShow, onRendered, { flush: 'post', once: true })
  })

  return form
}
