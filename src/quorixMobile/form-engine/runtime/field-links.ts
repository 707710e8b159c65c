import { clearedValueOf } from '../core/plugin-answers'
import { isCalculation, pluginsTriggeredBy } from '../core/plugin-request'
import type { RelationQueryConfig } from '../core/relation-request'
import type { FormPlugin } from '../core/types'
import { handleExpression, handlePlugins } from './plugins'
import { bindRelationQuery } from './relation-query'
import { followRemoteOptions } from './remote-options'
import type { Causes, Field, FieldLinks } from './types'

const pluginsOf = (field: Field) => field.form.data.config.pluginList ?? []

function sendStartRequests(field: Field) {
  const { widget, form } = field
  const ownPlugin = (type: string) =>
    pluginsOf(field).find(({ key, pluginType }) => key === widget.key && pluginType === type)
  const start = (plugin: FormPlugin) => handlePlugins({ field, plugin, causes: [plugin], isStart: true })

  const opening = ownPlugin('3')
  if (widget.options.remote) {
    const handelGetRemoteOptions = followRemoteOptions(field)
    if (opening && form.platform === 'mobile' && field.scope.models[widget.model]) start(opening)
    const supplier = ownPlugin('2')
    if (supplier) start(supplier)
    else handelGetRemoteOptions()
  }
  if (opening?.editUpdate && form.platform === 'pc') start(opening)
}

function handelPlugin(field: Field, earlier: Causes) {
  for (const plugin of pluginsTriggeredBy(field.widget, pluginsOf(field))) {
    if (earlier.includes(plugin)) continue
    const run = isCalculation(plugin) ? handleExpression : handlePlugins
    run({ field, plugin, causes: [...earlier, plugin] })
  }
}

/** A single remote choice copies fields of its option into other fields. */
function assignRelationFields(field: Field, earlier: Causes) {
  const { widget, value } = field
  const { remote, multiple, relationFieldsCheck, relationFields } = widget.options
  const isSingleChoice = widget.type === 'radio' || (widget.type === 'select' && !multiple)
  if (!isSingleChoice || !remote || !relationFieldsCheck || earlier.includes(widget)) return
  const chosen = value ? field.choices.find((option) => option.value === value) : undefined
  if (value && !chosen) return

  const neighbours = Object.values(field.scope.fieldsMap)
  for (const { model, fieldName } of relationFields ?? []) {
    const copied = chosen
      ? chosen[fieldName]
      : clearedValueOf(neighbours.find((other) => other.model === model))
    field.setAssignRelationData(model, copied, [...earlier, widget])
  }
}

/** Ties a field to the other fields and to the server. Call it inside the field's effect scope. */
export function linkField(field: Field): FieldLinks {
  const { isRelQuery, rely } = field.widget.options
  sendStartRequests(field)
  if (isRelQuery) bindRelationQuery(field, rely as RelationQueryConfig | undefined)
  return {
    handelPlugin: (causes) => handelPlugin(field, causes),
    assignRelationFields: (causes) => assignRelationFields(field, causes),
  }
}
