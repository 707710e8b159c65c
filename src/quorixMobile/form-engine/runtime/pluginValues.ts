// Fills other fields, for example the phone number of the customer that the user has just chosen. The values come from a
// request that an administrator has added to the form (a plugin).
//
// If the user chooses another customer, the old value of such a field is replaced, cleared or kept:
//
// | the old value                                  | the response has values | it has none | a rejection |
// | ---------------------------------------------- | ----------------------- | ----------- | ----------- |
// | comes from an earlier response of this plugin  | replaced                | cleared     | cleared     |
// | was typed by the user                          | replaced                | kept        | kept        |
// | is another one, for example from the record    | replaced                | kept        | cleared     |
//
// A response without values can mean, for example, that a product has no special price. The usual price must then stay.
// What the user enters after the request was sent is always kept.
import { clone } from '@/common/clone'
import { isRecord } from '@/common/json'
import { paramsWithWidgets } from '../core/pluginRequest'
import { clearedValueOf } from '../core/pluginResponses'
import { isBlank } from '../core/rules'
import type { FieldFiller } from './fieldFiller'
import type { PluginEffect, PluginRun } from './pluginEffects'
import { createPluginFiller } from './pluginFiller'
import { createPluginStore } from './pluginStore'
import { fillableAtStart } from './wasGiven'

/**
 * A filler writes one response into the fields, but never replaces what the user has entered since the request was sent. It
 * also knows which fields still contain its values. So each plugin keeps the fillers of all its requests, the newest first.
 */
const fillersOf = createPluginStore((): FieldFiller[] => [])

export function createValuesEffect(run: PluginRun): PluginEffect {
  const { field, plugin, areOldValuesWrong } = run
  const { scope } = field
  /** The fields that the response fills. */
  const targets = paramsWithWidgets(plugin.responseParams, scope.fieldsMap)

  const fillers = fillersOf(field, plugin)
  const earlierFillers = [...fillers]
  /** The filler of the newest response whose values are still in the form. The new response always replaces them. */
  const previousFiller = earlierFillers.find((one) =>
    targets.some(({ widget }) => one.hasFilled(widget.model)),
  )
  const filler = createPluginFiller(run, previousFiller)
  fillers.unshift(filler)

  /**
   * Returns the fields that may get a value from the response. If nothing was chosen, some keep their value, unless the
   * administrator has set `editUpdate`.
   */
  const fillable = () => (areOldValuesWrong || plugin.editUpdate ? targets : fillableAtStart(field, targets))

  function fillFields(record: Record<string, unknown>) {
    for (const { widget, argName } of fillable()) {
      // If the response has no value for this field, the field is cleared. After a choice, its value is also cleared in the
      // record. Otherwise the field becomes undefined. This is not sent, so the record keeps its old value.
      const noValue = areOldValuesWrong ? clearedValueOf(widget) : undefined
      filler.fill(widget.model, clone(record[argName]) ?? noValue)
    }
  }

  function clearEarlierValues() {
    for (const { widget } of targets) {
      const { model } = widget
      const isFromPlugin = earlierFillers.some((one) => one.hasFilled(model))
      // `fill` would also note the time of this request. The slow response to an older request, for example with the usual
      // price, could then no longer fill the field.
      if (isFromPlugin && filler.mayFill(model))
        field.setAssignRelationData(model, clearedValueOf(widget), filler.causes)
    }
  }

  return {
    /**
     * Returns true after a choice, and if a new record opens with a value in this field. A stored record already has its
     * values. Table rows are left out, because a copied row repeats such a request as if the user had chosen something. The
     * response would then replace an agreed price.
     */
    isRecordWrongWithoutResponse() {
      const isInNewRecord = !isBlank(field.value) && !field.wasSavedBefore && !scope.row
      if (!areOldValuesWrong && !isInNewRecord) return false
      return fillable().some(({ widget }) => filler.mayFill(widget.model))
    },
    takeResponse(data) {
      if (isRecord(data)) fillFields(data)
      else if (areOldValuesWrong) clearEarlierValues()
    },
    takeRejection() {
      if (!areOldValuesWrong) return
      for (const { widget } of targets) filler.empty(widget.model, clearedValueOf(widget))
    },
  }
}
