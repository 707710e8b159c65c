import { paramsWithWidgets } from '../core/pluginRequest'
import { createScopeFiller, type FieldFiller } from './fieldFiller'
import type { PluginRun } from './pluginEffects'
import { timeOfResults } from './requestTimes'

/**
 * Creates the functions with which the response to a plugin's request changes other fields. Call it when the request is
 * sent. The response then never replaces what the user enters from now on. But it always replaces what the response to the
 * `previous` request of this plugin has filled in.
 */
export function createPluginFiller(
  { field, plugin, causes }: PluginRun,
  previous?: FieldFiller,
): FieldFiller {
  const { scope } = field
  // The response counts as at least as new as the values that the request contains.
  const sources = paramsWithWidgets(plugin.requestParams, scope.fieldsMap).map(({ widget }) => ({
    scope,
    model: widget.model,
  }))
  return createScopeFiller(field, causes, timeOfResults(causes, { sources, newerThan: previous?.moment }))
}
