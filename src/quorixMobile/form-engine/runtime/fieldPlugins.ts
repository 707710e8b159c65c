// Plugins are calculations and requests that an administrator has added to a form. This file runs those that use the value
// of a field.
import { isCalculation, pluginsTriggeredBy } from '../core/pluginRequest'
import { ResponseContent, type FormPlugin } from '../core/types'
import { handleExpression } from './calculations'
import { handlePlugins } from './plugins'
import type { Causes, Field } from './types'

export function createFieldPlugins(field: Field) {
  const { widget, form } = field
  const all = () => pluginsTriggeredBy(widget, form.data.config.pluginList ?? [])
  const calculations = () => all().filter(isCalculation)
  const requests = () => all().filter((plugin) => !isCalculation(plugin))

  /**
   * `causes` says what has led to the new value, for example another plugin. It is empty if the user or a script has changed
   * the value.
   */
  function run(plugins: FormPlugin[], causes: Causes) {
    for (const plugin of plugins) {
      // Prevents an endless loop: this plugin has led to this change.
      if (causes.includes(plugin)) continue
      const runPlugin = isCalculation(plugin) ? handleExpression : handlePlugins
      // Other fields still contain what belongs to the previous value. This is also the case if a script or a response has
      // written the new value.
      void runPlugin({ field, plugin, causes: [...causes, plugin], areOldValuesWrong: true })
    }
  }

  return {
    /** Call it when the value has changed. */
    runAll: (causes: Causes) => run(all(), causes),
    calculate: (causes: Causes) => run(calculations(), causes),
    /** Call it if the value is the same, but a response is still missing, for example in a copied row. */
    repeatRequests: (causes: Causes) => run(requests(), causes),

    /**
     * Call it when the user has cancelled the editing of a table row ("取消"). All cells have their earlier values again, so
     * nothing is calculated or filled in. But other cells would still offer options for the cancelled value, for example the
     * products of another category. So these options are loaded again.
     */
    reloadOptionsOfOtherCells: () => {
      for (const plugin of requests()) {
        // A save no longer needs the response for the cancelled value.
        field.setFollowUpRequest(undefined, plugin)
        // Replaces a pending request for the cancelled value. (`runAtStart` in `plugins.ts` would not do that.) With
        // `areOldValuesWrong: false`, the response only changes the options, and never removes the restored value of a cell.
        if (plugin.remoteInfo?.methodType === ResponseContent.options)
          void handlePlugins({ field, plugin, causes: [plugin], areOldValuesWrong: false })
      }
    },
  }
}
