// Shows at a field what the server says about its value, for example that a customer with this name already exists.
import { isRecord } from '@/common/json'
import { paramsWithWidgets } from '../core/pluginRequest'
import { withoutVerdictRule, withVerdict } from '../core/pluginResponses'
import type { PluginEffect, PluginRun } from './pluginEffects'

export function createVerdictEffect({ field, plugin }: PluginRun): PluginEffect {
  /**
   * Shows the server's message at the field that has sent the request. Removes the server's earlier messages from all
   * other fields in the request.
   */
  function show(verdict: unknown) {
    // All rows of a table share their rules. So the message about one row would appear in every row.
    if (field.scope.row) return
    if (!field.isAlive || !isRecord(verdict)) return
    const { rules } = field.form
    for (const { widget } of paramsWithWidgets(plugin.requestParams, field.scope.fieldsMap)) {
      const { model } = widget
      const isSender = model === field.widget.model
      rules[model] = isSender ? withVerdict(rules[model], verdict) : withoutVerdictRule(rules[model])
    }
  }

  /** Removes the message about the previous value. The new value is validated when the form is saved. */
  const removeMessages = () => show({ result: true })

  return {
    isRecordWrongWithoutResponse: () => false,
    takeResponse: show,
    takeRejection: removeMessages,
    takeMissingResponse: removeMessages,
  }
}
