import { columnsOf, isBound, isContainer, placeWidgets } from './definition'
import type { FormWidget } from './types'

type Hook = 'changeFun' | 'blurFun' | 'blurChangeFun'

const byModel = (widgets: FormWidget[]) => Object.fromEntries(widgets.map((widget) => [widget.model, widget]))

function hooksOf(widgets: FormWidget[], hook: Hook): Record<string, string | undefined> {
  const hooked = widgets.filter(({ options }) => options[hook] && options[`${hook}Check`])
  return Object.fromEntries(hooked.map(({ model, options }) => [model, options[hook]]))
}

/** A column may be a table in its turn. */
const withColumns = (widget: FormWidget): FormWidget[] => [widget, ...columnsOf(widget).flatMap(withColumns)]

/** The ways to find a widget of a definition. None of them changes while the form lives. */
export function indexWidgets(list: FormWidget[]) {
  const placed = placeWidgets(list)
  const widgets = placed.map(({ widget }) => widget)
  const fields = widgets.filter((widget) => !isContainer(widget))
  const columns = fields.flatMap(columnsOf).flatMap(withColumns)

  const modelFieldsMap = byModel(widgets)
  for (const table of [...fields, ...columns])
    for (const column of columnsOf(table)) modelFieldsMap[`${table.model}_${column.model}`] = column

  return {
    placed,
    /** With containers, without columns. */
    widgets,
    /** Without containers and columns. */
    fields,
    columns,
    /** These are members of the form. */
    maps: {
      modelFieldsMap,
      fieldsMap: Object.fromEntries(fields.map((widget) => [widget.key, widget])),
      buttonFields: byModel(fields.filter(({ type }) => type === 'button')),
      dataBindFields: fields.filter(isBound).map(({ model }) => model),
      blanks: [...fields, ...columns]
        .filter(({ type }) => type === 'blank')
        .map(({ model }) => ({ name: model })),
      changeFieldsMap: hooksOf(fields, 'changeFun'),
      blurFieldsMap: hooksOf(fields, 'blurFun'),
      blurChangeFieldsMap: hooksOf(fields, 'blurChangeFun'),
    },
  }
}
