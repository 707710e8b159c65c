// Short ways to write what the form designer stores. A widget's key is its model.
import type { DataSource } from '@/quorixMobile/designers-code/dataSource'
import type { FormRule, FormWidget, WidgetOptions } from '@/quorixMobile/form-engine/core/types'

type Design = WidgetOptions & Pick<FormWidget, 'rules' | 'events'>

const TYPED_INTO = ['input', 'textarea', 'quickreply', 'number', 'money']

/** A model begins with its widget's type: "input_name". */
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

/** A widget that only shows something, and is not saved. */
export const decoration = (model: string, options: WidgetOptions, name = '') =>
  field(model, name, { ...options, dataBind: false })

/** A titled grid with margins. */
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

/** On the desktop the card's fields stand in two columns. */
export function inHalves(grid: FormWidget): FormWidget {
  const list = grid.columns?.flatMap((column) => column.list) ?? []
  const middle = Math.ceil(list.length / 2)
  const columns = [list.slice(0, middle), list.slice(middle)].map((half) => ({ span: 12, list: half }))
  return { ...grid, options: { ...grid.options, gutter: 32 }, columns }
}

export const choices = (labels: Record<string, string>) => ({
  showLabel: true,
  options: Object.entries(labels).map(([value, label]) => ({ value, label })),
})

export const remoteChoices = (endpoint: string, value = 'id') => ({
  remote: true,
  remoteType: '1',
  props: { remoteUrl: `/forms/auth/${endpoint}`, value, label: 'name' },
})

export const ask = (endpoint: string, methodType: string) => ({
  requestUrl: `/forms/auth/${endpoint}`,
  requestTypeName: 'GET',
  methodType,
})

export const remark = (remindContent: string) => ({ remindFlag: '1', remindContent })

export const DAY = { type: 'date', format: 'yyyy-MM-dd', valueFormat: 'yyyy-MM-dd', placeholder: '请选择' }

export const MOBILE_NUMBER: FormRule = {
  pattern: '/^1\\d{10}$/',
  message: '须为 11 位手机号',
  trigger: 'blur',
}

export const SAVE: DataSource = { key: 'save', method: 'POST', url: '/forms/auth/submit', addToken: true }

/** Saves through `SAVE`, after which the form is read-only. */
export const submitButton = (buttonName: string) =>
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
