// Offers other options in a field, for example the products of the category that the user has just chosen. They come from
// a request that an administrator has added to the form (a plugin).
import { keepOffered } from '../core/pluginResponses'
import type { ChoiceOption } from '../core/types'
import type { PluginEffect, PluginRun } from './pluginEffects'
import { createPluginFiller } from './pluginFiller'
import { optionsFrom, sendOptionsToWidget } from './remoteOptions'

export function createOptionsEffect(run: PluginRun): PluginEffect | undefined {
  // `areOldValuesWrong` is true if `field` has a new value. It is false if the form opens, or if the options are loaded again.
  const { field, plugin, areOldValuesWrong } = run
  const { scope } = field
  /** The field that offers the options. */
  const target = scope.fieldsMap[plugin.key ?? '']
  if (!target) return undefined
  /** If the new options lead to further changes, these causes make sure that they do not replace newer input. */
  const { causes } = createPluginFiller(run)

  /** Removes the value of the field, if it is not one of these options. */
  const removeOtherValue = (options: ChoiceOption[]) => {
    const value = scope.models[target.model]
    const kept = keepOffered(target, value, options)
    if (kept !== value) field.setAssignRelationData(target.model, kept, causes)
  }

  /** Removes the options that belong to the previous choice. When the user taps the field, they are loaded again. */
  const removeOptions = () => sendOptionsToWidget(scope, target, undefined)

  return {
    isRecordWrongWithoutResponse: () => areOldValuesWrong,
    takeResponse(data) {
      if (!field.isAlive) return
      const options = optionsFrom(Array.isArray(data) ? data : [], target)
      sendOptionsToWidget(scope, target, options, areOldValuesWrong ? causes : undefined)
      if (areOldValuesWrong) removeOtherValue(options)
    },
    takeRejection() {
      if (!field.isAlive || !areOldValuesWrong) return
      removeOptions()
      removeOtherValue([])
    },
    takeMissingResponse() {
      if (field.isAlive && areOldValuesWrong) removeOptions()
    },
  }
}
