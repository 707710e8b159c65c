// Helper functions for the sample forms. They create fields in the format in which the form designer stores
// them. The `key` of a field is always the same as its `model`.
import type { DataSource } from '@/quorixMobile/designers-code/dataSource'
import type { FormRule, FormWidget, WidgetOptions } from '@/quorixMobile/form-engine/core/types'

type Design = WidgetOptions & Pick<FormWidget, 'rules' | 'events'>

const TYPED_INTO = ['input', 'textarea', 'quickreply', 'number', 'money']

/** Creates a field. The model must begin with the type of the widget, as in "input_name". */
export function field(model: string, name: string, design: Design = {}): FormWidget {
  const { rules = [], events, ...options } = design
  const type = model.replace(/_.*/, '')
  const message = TYPED_INTO.includes(type) ? '必须填写' : '必须选择'
  return {
    type,
    key: model,
    model,
    name,
    options: { defaultValue: '', ...options },
    rules: options.required ? [{ required: true, message }, ...rules] : rules,
    events,
  }
}

/** Creates a widget that only displays something. Its value is not saved. */
export const decoration = (model: string, options: WidgetOptions, name = ''): FormWidget =>
  field(model, name, { ...options, dataBind: false })

/** Creates a grid with margins, and with a title if it has a name. */
export const card = (
  model: string,
  name: string,
  list: FormWidget[],
  options?: WidgetOptions,
): FormWidget => ({
  type: 'grid',
  key: model,
  model,
  name,
  options: {
    showtitle: Boolean(name),
    mobileMarginTop: 12,
    mobileMarginLeft: 12,
    mobileMarginRight: 12,
    ...options,
  },
  columns: [{ span: 24, list }],
})

/** Distributes the fields of a card over two columns, which the desktop form shows side by side. */
export function inTwoColumns(grid: FormWidget): FormWidget {
  const list = grid.columns?.flatMap((column) => column.list) ?? []
  const middle = Math.ceil(list.length / 2)
  const columns = [list.slice(0, middle), list.slice(middle)].map((half) => ({ span: 12, list: half }))
  return { ...grid, options: { ...grid.options, gutter: 32 }, columns }
}

/**
 * Returns the options of a field with fixed choices. The keys of `labels` are the stored values, and its
 * values are the texts that the user sees.
 */
export const choiceOptions = (labels: Record<string, string>) => ({
  showLabel: true,
  options: Object.entries(labels).map(([value, label]) => ({ value, label })),
})

/**
 * Returns the options of a field whose choices are loaded from an endpoint. `valueProperty` names the
 * property that is stored.
 */
export const remoteChoiceOptions = (endpoint: string, valueProperty = 'id') => ({
  remote: true,
  remoteType: '1',
  props: { remoteUrl: `/forms/auth/${endpoint}`, value: valueProperty, label: 'name' },
})

/**
 * Creates the settings of a request that a form field sends. `responseUse` says what the response is used
 * for: "1" checks the value, "2" provides the choices, and "3" fills other fields.
 */
export const fieldRequest = (endpoint: string, responseUse: string) => ({
  requestUrl: `/forms/auth/${endpoint}`,
  requestTypeName: 'GET',
  methodType: responseUse,
})

/** Returns the options for a hint that is always shown below the field. */
export const hintOptions = (remindContent: string) => ({ remindFlag: '1', remindContent })

export const DAY = { type: 'date', format: 'yyyy-MM-dd', valueFormat: 'yyyy-MM-dd', placeholder: '请选择' }

export const MOBILE_NUMBER: FormRule = {
  pattern: '/^1\\d{10}$/',
  message: '须为 11 位手机号',
  trigger: 'blur',
}

/** The data source to which the sample forms send their values. */
export const SAVE: DataSource = { key: 'save', method: 'POST', url: '/forms/auth/submit', addToken: true }

/** Creates a button that saves the form through `SAVE`. Afterwards the form is read-only. */
export const submitButton = (buttonName: string): FormWidget =>
  decoration('button_submit', {
    buttonName,
    type: 'primary',
    width: '100%',
    marginTop: 10,
    backgroundColor: 'transparent',
    clickType: 'submit',
    submitDataSource: SAVE.key,
    submitAter: ['1'],
    isShowAdd: true,
  })
