import { tableColumnsOf, isIncludedInValues, isContainer, flattenWidgets } from './definition'
import type { FormWidget } from './types'

type Hook = 'changeFun' | 'blurFun' | 'blurChangeFun'

const byModel = (widgets: FormWidget[]) => Object.fromEntries(widgets.map((widget) => [widget.model, widget]))

function hooksOf(widgets: FormWidget[], hook: Hook): Record<string, string | undefined> {
  const hooked = widgets.filter(({ options }) => options[hook] && options[`${hook}Check`])
  return Object.fromEntries(hooked.map(({ model, options }) => [model, options[hook]]))
}

/** Returns the widget and its columns. If a column is itself a table, its columns are included, too. */
const withColumns = (widget: FormWidget): FormWidget[] => [
  widget,
  ...tableColumnsOf(widget).flatMap(withColumns),
]

/**
 * Creates lists and maps, so that widgets are found quickly by key or name. These lists and maps do not
 * change while the form is open.
 */
export function indexWidgets(list: FormWidget[]) {
  const placed = flattenWidgets(list)
  const widgets = placed.map(({ widget }) => widget)
  const fields = widgets.filter((widget) => !isContainer(widget))
  const columns = fields.flatMap(tableColumnsOf).flatMap(withColumns)

  const modelFieldsMap = byModel(widgets)
  for (const table of [...fields, ...columns])
    for (const column of tableColumnsOf(table)) modelFieldsMap[`${table.model}_${column.model}`] = column

  return {
    placed,
    /** Includes containers, but not the columns of sub-forms. */
    widgets,
    /** Without containers, and without the columns of sub-forms. */
    fields,
    columns,
    /** The form object also gets a property for each entry of `maps`, with the same name. */
    maps: {
      modelFieldsMap,
      fieldsMap: Object.fromEntries(fields.map((widget) => [widget.key, widget])),
      buttonFields: byModel(fields.filter(({ type }) => type === 'button')),
      dataBindFields: fields.filter(isIncludedInValues).map(({ model }) => model),
      blanks: [...fields, ...columns]
        .filter(({ type }) => type === 'blank')
        .map(({ model }) => ({ name: model })),
      changeFieldsMap: hooksOf(fields, 'changeFun'),
      blurFieldsMap: hooksOf(fields, 'blurFun'),
      blurChangeFieldsMap: hooksOf(fields, 'blurChangeFun'),
    },
  }
}
