import { createPinia } from 'pinia'
import { createApp, type Component } from 'vue'
import { readFormErrors } from '@/quorixMobile/form-engine/core/errors'
import type { FormWidget, WidgetOptions } from '@/quorixMobile/form-engine/core/types'
import FmMobileForm from '@/quorixMobile/form-engine/mobile/FmMobileForm.vue'
import { mobileWidgets } from '@/quorixMobile/form-engine/mobile/registry'
import type { Form } from '@/quorixMobile/form-engine/runtime/formTypes'
import { forms, OPTIONS, type BenchField, type Contender, type FormName, type Kind } from './fields'

const options = OPTIONS.map((value) => ({ value }))
const inlineGroup = { options, selectType: '2', inline: true }

const DESIGNS: Record<Kind, [type: string, options?: WidgetOptions]> = {
  text: ['input'],
  textarea: ['textarea', { rows: 2 }],
  digit: ['input', { dataType: 'integer' }],
  stepper: ['number'],
  switch: ['switch'],
  radio: ['radio', inlineGroup],
  checkboxes: ['checkbox', inlineGroup],
  rate: ['rate'],
  pick: ['select', { options }],
  date: ['date', { type: 'date' }],
}

function widgetOf({ kind, name, label, start, isRequired }: BenchField): FormWidget {
  const [type, own] = DESIGNS[kind]
  return {
    type,
    key: name,
    model: name,
    name: label,
    options: { ...own, defaultValue: start, required: isRequired },
    rules: isRequired ? [{ required: true, message: '必须填写' }] : [],
  }
}

interface Engine {
  shell: Component
  widgets: typeof mobileWidgets
}

/**
 * Loads the code that the form engine needs for a form, and returns a function that mounts the form. Without
 * the second argument, the form for phones is used.
 */
export const prepareEngine = async (
  name: FormName,
  { shell, widgets }: Engine = { shell: FmMobileForm, widgets: mobileWidgets },
) => {
  const data = { list: forms[name].map(widgetOf), config: { labelWidth: 100 } }
  await widgets.loadWidgets(data.list.map(({ type }) => type))

  return (host: Element) => {
    const form = createApp(shell, { data }).use(createPinia()).mount(host) as unknown as Form
    return {
      read: (model: string) => form.models[model],
      validate: () =>
        form.getData().then(
          () => 0,
          (rejection) => readFormErrors(rejection).length,
        ),
    }
  }
}

const prepare: Contender = (name) => prepareEngine(name)
export default prepare
